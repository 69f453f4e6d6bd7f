#pragma once
/// What is often asked of a list, in one word.

#include <algorithm>
#include <functional>

/// Whether a list has an element of this value, or one whose projection has it: `contains(presses, key, &Press::key)`.
template <class List, class T, class Projection = std::identity>
bool contains(const List& list, const T& value, Projection projection = {}) {
    return std::ranges::find(list, value, projection) != std::ranges::end(list);
}

/// Adds a value to the end of a list that doesn't have it yet.
template <class List, class T>
void addOnce(List& list, T&& value) {
    if (!contains(list, value)) list.push_back(std::forward<T>(value));
}
