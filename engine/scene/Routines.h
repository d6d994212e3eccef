#pragma once

#include <memory>
#include <queue>
#include <vector>

#include "engine/scene/Component.h"

namespace Engine {

// A running routine, and the component that it belongs to.
struct RoutineHandle::Hosted {
    Hosted(Routine routine, Component& owner, std::uint64_t number)
        : run(std::make_unique<RoutineRun>(std::move(routine))), host(&owner), sequence(number) {}

    // Deleted when the routine ends. A routine that is stopped from inside is deleted at its next pause.
    std::unique_ptr<RoutineRun> run;
    Component* host;
    std::uint64_t sequence;   // routines are stepped as they were started, those that wait for others last
    std::size_t index = 0;    // among the routines of its host
    std::uint64_t since = 0;  // the frame in which its pause began; it goes on in a later one
    bool stopped = false;
};

// Steps all routines. A routine that waits for a time costs nothing until then.
class Routines {
public:
    using Hosted = std::shared_ptr<RoutineHandle::Hosted>;

    std::shared_ptr<RoutineHandle::Hosted> Start(Component& host, Routine routine);
    static void Stop(RoutineHandle::Hosted& hosted);

    void StepFrame();
    void StepEndOfFrame();

private:
    struct Sleeper {
        double wake;
        Hosted hosted;
        bool operator>(const Sleeper& other) const {
            return wake != other.wake ? wake > other.wake : hosted->sequence > other.hosted->sequence;
        }
    };
    using Sleepers = std::priority_queue<Sleeper, std::vector<Sleeper>, std::greater<>>;

    void Advance(const Hosted& hosted);
    static void Forget(RoutineHandle::Hosted& hosted);
    static void Wake(Sleepers& sleepers, double now, std::vector<Hosted>& due);
    void Step(std::vector<Hosted> due);

    std::vector<Hosted> _next, _endOfFrame;  // `_next` also has the routines that wait for a condition
    Sleepers _sleepers, _realSleepers;
    std::uint64_t _started = 0;
};

}  // namespace Engine
