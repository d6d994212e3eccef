#pragma once

#include <memory>
#include <queue>
#include <vector>

#include "engine/scene/Component.h"

namespace Engine {

// A routine with the component that it belongs to.
struct RoutineHandle::Hosted {
    Hosted(Routine routine, Component& owner, std::uint64_t number)
        : run(std::make_unique<RoutineRun>(std::move(routine))), host(&owner), sequence(number) {}

    // Freed once it has ended; one that runs right now is freed when it comes to its next wait.
    std::unique_ptr<RoutineRun> run;
    Component* host;
    std::uint64_t sequence;   // routines are stepped in the order in which they were started
    std::size_t index = 0;    // among those of its host
    std::uint64_t since = 0;  // the frame in which its wait began: it goes on in a later one
    bool stopped = false;
};

// Steps all routines. One that sleeps costs nothing until its time has come.
class Routines {
public:
    using Hosted = std::shared_ptr<RoutineHandle::Hosted>;

    std::shared_ptr<RoutineHandle::Hosted> Start(Component& host, Routine routine);
    static void Stop(RoutineHandle::Hosted& hosted);

    void StepFrame();
    void StepEndOfFrame();
    std::size_t Count() const;  // of those that wait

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

    std::vector<Hosted> _next, _endOfFrame;  // `_next` also holds those that wait for a condition
    Sleepers _sleepers, _realSleepers;
    std::uint64_t _started = 0;
};

}  // namespace Engine
