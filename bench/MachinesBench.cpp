// Visits every machine. No feature may make the frames slow, and a machine has to release its memory when the
// player leaves it.
#include "bench/Compare.h"
#include "bench/Evening.h"
#include "engine/object/Clock.h"
#include "services/backend/LocalBackend.h"
#include "tests/support/PlayableMachines.h"

namespace {

// The game's own work for a frame, in microseconds. Returns the lower value of two spins, because the first
// one also loads what the outcome shows.
double WorkOfAFrame(Bench::Evening& evening, const std::string& outcome) {
    const auto play = [&] {
        Slots::LocalServices::Instance().Backend().SetOutcome(outcome);
        const auto first = Engine::Time().number;
        const double milliseconds = Bench::OwnMilliseconds([&] { evening.Spin(); });
        return 1000 * milliseconds / double(Engine::Time().number - first);
    };
    return std::min(play(), play());
}

struct Visit {
    double plain = 0, heaviest = 0, megabytes = 0;
    std::string heaviestOutcome;
};

// Plays all named outcomes of the machine.
Visit PayVisit(Bench::Evening& evening, const std::string& machine) {
    Visit visit;
    evening.Enter(machine);
    for (const std::string& outcome : NamedOutcomes(machine)) {
        const double work = WorkOfAFrame(evening, outcome);
        if (outcome == "Win") {
            visit.plain = work;
        } else if (work > visit.heaviest) {
            visit.heaviest = work;
            visit.heaviestOutcome = outcome;
        }
    }
    visit.megabytes = evening.MegabytesInUse();
    evening.Leave();
    return visit;
}

// Uses a separate process for each machine, so that no other machine was loaded before.
double MegabytesAfterOneVisit(const std::string& machine) {
    int channel[2];
    double megabytes = 0;
    if (pipe(channel) != 0) return megabytes;
    if (fork() == 0) {
        {
            Bench::Evening evening(kAllMachinesOpen);
            megabytes = PayVisit(evening, machine).megabytes;
        }
        _exit(write(channel[1], &megabytes, sizeof megabytes) < 0);
    }
    close(channel[1]);
    if (read(channel[0], &megabytes, sizeof megabytes) <= 0) Bench::isWithinLimits = false;
    close(channel[0]);
    return megabytes;
}

}  // namespace

int main(int count, char** arguments) {
    std::pair<double, std::string> largest;
    for (const std::string& machine : PlayableMachines())
        largest = std::max(largest, {MegabytesAfterOneVisit(machine), machine});

    Bench::Evening evening(kAllMachinesOpen);
    for (const std::string& machine : PlayableMachines()) {
        const Visit visit = PayVisit(evening, machine);
        const std::string what = machine + ": a frame of " + visit.heaviestOutcome + " / of a plain spin";
        Bench::Hold(what.c_str(), 3, visit.heaviest, visit.plain, "us");
    }
    const std::string what = "memory after a visit to every machine / one to " + largest.second;
    Bench::Hold(what.c_str(), 1.15, PayVisit(evening, largest.second).megabytes, largest.first, "MB");
    return Bench::Result(count, arguments);
}
