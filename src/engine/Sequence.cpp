#include "engine/Sequence.h"

#include "engine/World.h"

#include <algorithm>
#include <iterator>

void Wait::suspend(SequenceRun& run, std::coroutine_handle<> waiting) {
    const Clock& clock = world().clock;
    run.next = waiting;
    run.since = clock.frame();
    run.due = seconds + (what == For::RealTime ? clock.realTime() : clock.time()) - TimeTolerance;
    run.wait = std::move(*this);
}

std::coroutine_handle<>
Sequence::promise_type::BackToCaller::await_suspend(std::coroutine_handle<promise_type> ended) noexcept {
    promise_type& promise = ended.promise();
    if (!promise.awaitedBy) return std::noop_coroutine();
    return promise.awaitedBy;
}

std::coroutine_handle<> Sequence::await_suspend(std::coroutine_handle<promise_type> caller) {
    body_.promise().run = caller.promise().run;
    body_.promise().awaitedBy = caller;
    return body_;
}

void Sequences::start(Component& owner, Sequence body) {
    if (!owner.object().isActive()) return;
    const Sequence::Handle first = body.body_;
    runs_.push_back(std::make_unique<SequenceRun>(SequenceRun{&owner, std::move(body), first, {}}));
    SequenceRun& run = *runs_.back();
    first.promise().run = &run;
    ++owner.sequences_;
    resume(run);
}

void Sequences::resume(SequenceRun& run) {
    run.running = true;
    run.next.resume();
    run.running = false;
    if (const Sequence::Handle body = run.body.body_; body.done()) {
        if (body.promise().failure)
            guarded(run.owner, "sequence", [&] { std::rethrow_exception(body.promise().failure); });
        if (!run.stopped) --run.owner->sequences_;
        run.stopped = true;
    }
    if (run.stopped) run.stop();
}

void SequenceRun::stop() {
    stopped = true;
    if (!running) const Sequence letGo = std::move(body);
}

void Sequences::stop(Component& owner) {
    owner.sequences_ = 0;
    for (std::size_t i = 0, count = runs_.size(); i < count; ++i)
        if (runs_[i]->owner == &owner) runs_[i]->stop();
}

void Sequences::callLater(Component& owner, double seconds, std::function<void()> call) {
    const Clock& clock = world().clock;
    calls_.push_back({&owner, clock.time() + seconds - TimeTolerance, clock.frame(), std::move(call)});
}

bool Sequences::isDue(const SequenceRun& run) const {
    const Clock& clock = world().clock;
    if (run.since == clock.frame()) return false;
    switch (run.wait.what) {
    case Wait::For::NextFrame: return true;
    case Wait::For::EndOfFrame: return false;
    case Wait::For::GameTime: return clock.time() >= run.due;
    case Wait::For::RealTime: return clock.realTime() >= run.due;
    case Wait::For::Condition: return run.wait.condition();
    }
    return false;
}

void Sequences::step() {
    // What starts during the step waits for the next frame by itself.
    for (std::size_t i = 0, count = runs_.size(); i < count; ++i) {
        SequenceRun& run = *runs_[i];
        if (run.stopped) continue;
        bool due = false;
        run.running = true; // a condition may look at what the sequence holds, and stop it
        guarded(run.owner, "sequence's condition", [&] { due = isDue(run); });
        run.running = false;
        if (due && !run.stopped) resume(run);
    }
    runCalls();
    clearEnded();
}

void Sequences::runCalls() {
    const Clock& clock = world().clock;
    const auto first = std::stable_partition(calls_.begin(), calls_.end(), [&](const DelayedCall& one) {
        return one.since == clock.frame() || clock.time() < one.due;
    });
    dueCalls_.assign(std::move_iterator(first), std::move_iterator(calls_.end()));
    calls_.erase(first, calls_.end());
    std::ranges::stable_sort(dueCalls_, [](const DelayedCall& a, const DelayedCall& b) { return a.due < b.due; });
    for (const DelayedCall& one : dueCalls_)
        if (one.owner) guarded(one.owner.get(), "delayed call", one.call);
    dueCalls_.clear();
    std::erase_if(calls_, [](const DelayedCall& one) { return !one.owner; });
}

void Sequences::endOfFrame() {
    for (std::size_t i = 0, count = runs_.size(); i < count; ++i) {
        SequenceRun& run = *runs_[i];
        if (!run.stopped && run.wait.what == Wait::For::EndOfFrame) resume(run);
    }
    clearEnded();
}

void Sequences::clearEnded() {
    std::erase_if(runs_, [](const auto& run) { return run->stopped && !run->running; });
}
