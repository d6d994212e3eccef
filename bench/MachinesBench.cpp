// A visit to every machine: no feature makes its frames heavy, and a machine that is left takes its memory
// with it.
#include "bench/Compare.h"
#include "bench/Evening.h"
#include "engine/object/Clock.h"
#include "services/backend/LocalBackend.h"
#include "tests/support/PlayableMachines.h"

namespace {

// Microseconds of the game's own work. The lesser of two plays: the first loads what the outcome shows.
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

// Plays all its named outcomes.
Visit PayVisit(Bench::Evening& evening, const std::string& machine) {
    Visit visit;
    evening.Enter(machine);
    for (const std::string& outcome : NamedOutcomes(machine)) {
        const double work = WorkOfAFrame(evening, outcome);
        if (outcome == "Win") visit.plain = work;
        if (work > visit.heaviest) visit.heaviestOutcome = outcome;
        visit.heaviest = std::max(visit.heaviest, work);
    }
    visit.megabytes = evening.MegabytesInUse();
    evening.Leave();
    return visit;
}

// Each machine has a process of its own, which has seen no other.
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
