/*
 * Finds seeds whose play fulfils given wishes, by trying seeds from 1 upwards and keeping the
 * match with the least happenings. Outcomes that fix part of the spin are searched one by one,
 * since their spins begin differently; the others share one pass, in which a seed is played once
 * and held against each wish.
 */
#include "services/backend/spins/measure/Finding.h"

#include <fmt/ranges.h>

#include "services/backend/spins/measure/Sample.h"

namespace Services {
namespace {

constexpr std::uint64_t kSeedsToChooseFrom = 30'000;

struct Search {
    Wish wish;
    // 0 means that none is found yet, which is why the search begins with seed 1.
    std::uint64_t seed = 0;
    std::size_t happenings = 0;
};

bool SettlesAnything(const GivenSpin& spin) {
    return !spin.reelSet.empty() || !spin.stops.empty() || !spin.freeSpinStops.empty() ||
           !spin.forced.empty() || !spin.jackpot.empty();
}

// Searches seeds for outcomes that all begin with the same given spin.
void SearchSeeds(const SlotMachine& machine, GivenSpin given, const std::vector<Search*>& searches,
                 std::uint64_t fewestSeeds, std::uint64_t mostSeeds) {
    SpinResult result;
    const auto isOpen = [&] { return std::ranges::count(searches, 0u, &Search::seed) > 0; };
    // Up to `fewestSeeds` the search goes on even if no wish is open, to find quieter seeds. After
    // that it ends once each wish has a seed.
    for (std::uint64_t seed = 1; seed <= mostSeeds && (seed <= fewestSeeds || isOpen()); ++seed) {
        given.seed = seed;
        const SpinNotes notes = NotesOf(machine, given, result);
        const std::size_t happenings = notes.size() + FurtherSpins(result);
        for (Search* search : searches) {
            // An equal count does not replace a seed, so the lowest of the quietest seeds is kept.
            if ((search->seed != 0 && happenings >= search->happenings) || !search->wish.IsMetBy(notes))
                continue;
            search->seed = seed;
            search->happenings = happenings;
        }
    }
}

}  // namespace

SpinNotes NotesOf(const SlotMachine& machine, const GivenSpin& given, SpinResult& result) {
    SpinNotes notes;
    // This one source runs on from the spin into the choice, so the seed settles both.
    Chance chance(given.seed.value_or(1));
    GivenSpin unseeded = given;
    unseeded.seed.reset();
    machine.Spin(machine.Base().LineBets(), unseeded, chance, result, &notes);
    if (result.opensChoice) {
        SpinResult chosen;
        machine.Continue(result.bet, 0, chance, chosen, &notes);
    }
    return notes;
}

std::vector<std::uint64_t> FindSeeds(const SlotMachine& machine, std::uint64_t mostSeeds) {
    // A deque, since `open` points to its elements while more are added.
    std::deque<Search> searches;
    std::vector<Search*> open;
    for (const Outcome& outcome : machine.Outcomes()) {
        Search& search = searches.emplace_back(Search{Wish(outcome.when)});
        if (SettlesAnything(outcome.spin))
            SearchSeeds(machine, outcome.spin, {&search}, 20, mostSeeds / 100);
        else
            open.push_back(&search);
    }
    if (!open.empty()) SearchSeeds(machine, {}, open, kSeedsToChooseFrom, mostSeeds);

    std::vector<std::uint64_t> seeds;
    std::vector<std::string> missing;
    for (const Outcome& outcome : machine.Outcomes()) {
        // `searches` has the order of the outcomes, and the size before the push is the index.
        seeds.push_back(searches[seeds.size()].seed);
        if (seeds.back() == 0) missing.push_back(fmt::format("{} ({})", outcome.name, outcome.when));
    }
    if (!missing.empty()) throw std::runtime_error(fmt::format("no seed gives {}", fmt::join(missing, ", ")));
    return seeds;
}

}  // namespace Services
