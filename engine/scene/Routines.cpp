/*
 * Runs the routines of components from pause to pause. A started routine runs at once up to its
 * first pause, then waits in one of four queues: for the next frame, the end of the frame, game
 * time or real time. The steps of a frame take out what is due, sort it and advance it, and what
 * pauses again is queued again. The host's list and the queues share ownership, so a stopped
 * routine stays in its queue, flagged, until its turn comes.
 */
#include "engine/scene/Routines.h"

#include "engine/object/Clock.h"
#include "engine/object/Log.h"

namespace Engine {

bool RoutineHandle::IsRunning() const {
    const auto hosted = _hosted.lock();
    return hosted && !hosted->stopped;
}
void RoutineHandle::Stop() {
    if (const auto hosted = _hosted.lock()) Routines::Stop(*hosted);
}

struct HasEnded {
    // A handle whose routine is long gone counts as ended too, so waiting for it is over at the
    // next check.
    bool operator()() const { return !routine.IsRunning(); }
    RoutineHandle routine;
};
WaitAwaiter operator co_await(const RoutineHandle& routine) { return Until(HasEnded{routine}); }

static std::string Named(const Component* host) {
    return host ? NameOf(typeid(*host)) + " on " + host->Host().Path() : "a component that has gone";
}

Routines::Hosted Routines::Start(Component& host, Routine routine) {
    auto hosted = std::make_shared<RoutineHandle::Hosted>(std::move(routine), host, ++_started);
    hosted->index = host._routines.size();
    host._routines.push_back(hosted);
    Advance(hosted);
    return hosted;
}

// A routine may well cause its own end. For example, a bonus reports its win from a routine, and is then
// switched off by a listener.
void Routines::Stop(RoutineHandle::Hosted& hosted) {
    if (std::exchange(hosted.stopped, true)) return;
    // `Forget` drops the host's reference, which may be the last one; this copy keeps `hosted`
    // alive until the end of the call.
    const std::shared_ptr<RoutineHandle::Hosted> keep = hosted.host->_routines[hosted.index];
    Forget(hosted);
    // A routine that stops itself is still executing here, so its deletion is left to `Advance`,
    // after it has paused.
    if (!hosted.run->IsRunning()) hosted.run.reset();
}

// Fills the gap with the last sibling instead of shifting the rest: when index 1 of 4 leaves, the
// one at index 3 moves to 1. The order of the siblings is therefore not kept.
void Routines::Forget(RoutineHandle::Hosted& hosted) {
    auto& siblings = hosted.host->_routines;
    siblings.back()->index = hosted.index;
    std::swap(siblings[hosted.index], siblings.back());
    siblings.pop_back();
    hosted.host = nullptr;
}

void Routines::Advance(const Hosted& hosted) {
    bool goesOn = false;
    try {
        goesOn = hosted->run->Advance();
    } catch (...) {
        LogCurrentException("a routine of " + Named(hosted->host));
    }
    if (hosted->stopped) return hosted->run.reset();
    if (!goesOn) return Stop(*hosted);

    const Wait& wait = hosted->run->CurrentWait();
    hosted->since = Time().number;
    const bool isShort = wait.seconds <= kTimeRounding;  // a wait of no time still takes a frame
    switch (isShort && wait.kind != Wait::kEndOfFrame ? Wait::kNextFrame : wait.kind) {
        case Wait::kEndOfFrame: _endOfFrame.push_back(hosted); break;
        case Wait::kSeconds: _sleepers.push({Time().game + wait.seconds, hosted}); break;
        case Wait::kRealSeconds: _realSleepers.push({Time().real + wait.seconds, hosted}); break;
        default: _next.push_back(hosted);
    }
}

void Routines::Wake(Sleepers& sleepers, double now, std::vector<Hosted>& due) {
    // A pause of 0.5 s that began at 2.0 is due once the clock shows 2.5, give or take the
    // rounding.
    for (; !sleepers.empty() && sleepers.top().wake <= now + kTimeRounding; sleepers.pop())
        if (!sleepers.top().hosted->stopped) due.push_back(sleepers.top().hosted);
}

void Routines::StepFrame() {
    std::vector<Hosted> due = std::exchange(_next, {});
    // A routine that paused during frame 7, before this step, stays in `_next` until frame 8.
    const auto isNew = [](const Hosted& hosted) { return hosted->since == Time().number; };
    const auto started = std::ranges::stable_partition(due, std::not_fn(isNew));  // in this frame
    _next.assign(started.begin(), started.end());
    due.erase(started.begin(), started.end());
    Wake(_sleepers, Time().game, due);
    Wake(_realSleepers, Time().real, due);
    Step(std::move(due));
}

void Routines::StepEndOfFrame() { Step(std::exchange(_endOfFrame, {})); }

void Routines::Step(std::vector<Hosted> due) {
    // What waits for another routine comes last, the innermost first, so it goes on in the frame in which
    // that one ends.
    std::ranges::sort(due, {}, [](const Hosted& hosted) {
        // `run` may be null, because stopped routines are still in the list. `~` reverses the
        // order and puts the waiting ones behind the others: 3 and 5 become 2^64-4 and 2^64-6, so
        // 5 goes before 3.
        const bool waits = hosted->run && hosted->run->CurrentWait().until.target<HasEnded>();
        return waits ? ~hosted->sequence : hosted->sequence;
    });
    for (const Hosted& hosted : due) {
        if (hosted->stopped) continue;
        // The condition is moved out while it is called, because it may end its own routine.
        std::function<bool()> until = std::exchange(hosted->run->CurrentWait().until, nullptr);
        bool isOver = true;
        if (until) try {
                isOver = until();
            } catch (...) {
                LogCurrentException("the condition of a routine of " + Named(hosted->host));
                Stop(*hosted);
                continue;
            }
        if (hosted->stopped) continue;
        if (isOver) {
            Advance(hosted);
        } else {
            // `since` keeps its old frame, so the next `StepFrame` asks the condition again.
            hosted->run->CurrentWait().until = std::move(until);
            _next.push_back(hosted);
        }
    }
}

}  // namespace Engine
