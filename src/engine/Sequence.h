#pragma once
/// Timed sequences: functions that wait and go on later, each step inside a frame.
///
///     Sequence Panel::openSlowly() {
///         co_await seconds(0.2);
///         object().show();
///     }
///
/// Parameters are taken by value, and no sequence is a capturing lambda: its frame outlives the call. Keep each
/// `co_await` a statement of its own.

#include "engine/Ref.h"

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

class Component;
struct SequenceRun;

/// What a sequence waits for.
struct Wait {
    enum class For { NextFrame, EndOfFrame, GameTime, RealTime, Condition };

    For what = For::NextFrame;
    double seconds = 0;
    std::function<bool()> condition;

    bool await_ready() const { return false; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> waiting) {
        suspend(*waiting.promise().run, waiting);
    }
    void await_resume() const {}

private:
    void suspend(SequenceRun& run, std::coroutine_handle<> waiting);
};

inline Wait nextFrame() { return {}; }
inline Wait endOfFrame() { return {Wait::For::EndOfFrame, 0, {}}; } ///< after drawing, before anything is destroyed
inline Wait seconds(double game) { return {Wait::For::GameTime, game, {}}; } ///< at least one frame, also for 0
inline Wait realSeconds(double real) { return {Wait::For::RealTime, real, {}}; }
inline Wait until(std::function<bool()> condition) { return {Wait::For::Condition, 0, std::move(condition)}; }

/// The body of a timed sequence. Given to `Component::run`, or awaited by another sequence.
class [[nodiscard]] Sequence {
public:
    struct promise_type {
        SequenceRun* run = nullptr;
        std::coroutine_handle<> awaitedBy;
        std::exception_ptr failure;

        Sequence get_return_object() { return Sequence(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        struct BackToCaller {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> ended) noexcept;
            void await_resume() noexcept {}
        };
        BackToCaller final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { failure = std::current_exception(); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    Sequence(Sequence&& other) noexcept : body_(std::exchange(other.body_, {})) {}
    Sequence& operator=(Sequence&& other) noexcept {
        std::swap(body_, other.body_);
        return *this;
    }
    ~Sequence() {
        if (body_) body_.destroy();
    }

    bool await_ready() const { return false; }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> caller);
    void await_resume() const {
        if (body_.promise().failure) std::rethrow_exception(body_.promise().failure);
    }

private:
    friend class Sequences;
    explicit Sequence(Handle body) : body_(body) {}
    Handle body_;
};

/// One started sequence with all that it awaits.
struct SequenceRun {
    Component* owner;
    Sequence body;
    std::coroutine_handle<> next; ///< what goes on when the wait is over
    Wait wait;
    double due = 0;
    std::int64_t since = 0; ///< the frame in which the wait began
    bool running = false;
    bool stopped = false;

    /// Nothing goes on after this. What the sequence held is let go at once, or when its running step has ended.
    void stop();
};

/// Steps every running sequence and delayed call of the world.
class Sequences {
public:
    void start(Component& owner, Sequence body);
    void stop(Component& owner);
    void callLater(Component& owner, double seconds, std::function<void()> call);

    void step();       ///< the frame's turn
    void endOfFrame(); ///< those that wait for the frame's end

private:
    struct DelayedCall {
        Ref<Component> owner;
        double due;
        std::int64_t since;
        std::function<void()> call;
    };

    void resume(SequenceRun& run);
    bool isDue(const SequenceRun& run) const;
    void runCalls(); ///< those due, the earliest first
    void clearEnded();

    std::vector<std::unique_ptr<SequenceRun>> runs_;
    std::vector<DelayedCall> calls_, dueCalls_;
};
