#pragma once
#include <stdexcept>
#include <string>

/// Thrown by an operation that is declared but not written yet, so that nobody takes it for done.
struct ToCome : std::logic_error {
    explicit ToCome(const std::string& operation) : std::logic_error(operation + " is still to come") {}
};
