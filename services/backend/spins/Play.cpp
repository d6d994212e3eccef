/*
 * Plays a spin from the choice of its reel set to its last bonus. `SpinReels` prepares a paid spin
 * and `SpinOnce` a further one; both hand it to `PlayStages`, which lets the rules act around the
 * landing of the reels and the payment of the window. `PlayBonuses` comes afterwards and may begin
 * runs, whose spins take the same path again. Wins climb from each spin to its run and to the spin
 * that started the run, while notes go to one map shared by all.
 */
#include "services/backend/spins/Play.h"

#include <algorithm>
#include <ranges>

#include "services/backend/spins/Rule.h"
#include "services/backend/spins/Wins.h"

namespace Services {
namespace {

constexpr int kMaxCascades = 50;  // on badly written strips every window could pay, for ever

// Rules of the run act before those of the model. A spin outside a run gets all rules of its
// model; one in a run that does not play bonuses gets the list without them.
template <class Act>
void EachRule(const SpinResult& spin, Stage stage, Act act) {
    if (spin.run)
        for (const Rule* rule : spin.run->ownRules[stage]) act(*rule);
    const bool all = !spin.run || spin.run->playsBonuses;
    for (const Rule* rule : (all ? spin.model->rules : spin.model->rulesWithoutBonuses)[stage]) act(*rule);
}

}  // namespace

void Play::SpinReels(SpinResult& spin, const MathModel& model, Coins bet, const ReelSet* set) {
    spin.Begin(model, bet, nullptr);
    if (!set && !given.reelSet.empty()) set = &model.ReelSetNamed(given.reelSet);
    // Stops are positions on particular strips, so given stops without a named set use the first
    // set rather than a drawn one.
    spin.reelSet = set ? set : given.stops.empty() ? &DrawReelSet(model) : &model.reelSets[0];
    PlayStages(spin, given.stops);
}

void Play::PlayBonuses(SpinResult& spin) {
    // Uses an index, because a bonus may add another.
    for (std::size_t index = 0; index < spin.bonuses.size(); ++index) {
        // The pair is copied, so that it stays valid if the list grows while the bonus is played.
        const auto [rule, kind] = spin.bonuses[index];
        if (_notes) {
            Note(spin, "Bonus", double(index + 1));
            Note(spin, rule->Name());
        }
        rule->PlayBonus(spin, kind, *this);
    }
    // Has to follow the bonuses, because "Total" includes the wins of their runs.
    if (_notes) NoteWins(spin);
}

SpinRun& Play::BeginRun(SpinResult& starter, std::string_view name, const MathModel& model, int spins) {
    SpinRun& run = starter.runs.Add();
    run.name = name;
    run.starter = &starter;
    run.model = &model;
    // Null means that `SpinOnce` chooses a set for each spin; a rule that sets one here fixes it
    // for the run.
    run.reelSet = nullptr;
    run.ownRules.Clear();
    run.playsBonuses = true;
    run.takesGivenStops = false;
    run.total = spins;
    run.limit = SpinRun::kMostSpins;
    run.multiplier = 1;
    run.state.Clear();
    run.spins.Clear();
    run.totalPayout = 0;
    return run;
}

void Play::Finish(SpinRun& run) {
    while (run.SpinsLeft() > 0) SpinOnce(run);
}

SpinResult& Play::SpinOnce(SpinRun& run) {
    const MathModel& model = *run.model;
    SpinResult& spin = run.spins.Add();
    spin.Begin(model, run.starter->bet, &run);

    // With two listed entries, spin numbers 0 and 1 take them and number 2 is drawn. An empty
    // entry is drawn too. `kNothingGiven` lends an empty list that outlives the reference.
    const bool isListed = run.takesGivenStops && spin.number < std::ssize(given.freeSpinStops);
    const auto& stops = isListed ? given.freeSpinStops[spin.number] : kNothingGiven.stops;
    spin.reelSet = run.reelSet;
    if (!spin.reelSet && !stops.empty()) spin.reelSet = model.FindReelSet(given.freeSpinReelSet);
    if (!spin.reelSet) spin.reelSet = stops.empty() ? &DrawReelSet(model) : &model.reelSets[0];
    PlayStages(spin, stops);
    PlayBonuses(spin);

    // `PlayBonuses` must have finished by now, so that wins of a nested run are already in this
    // spin's total. They then pass through each starter up to the paid spin.
    run.totalPayout += spin.totalPayout;
    run.starter->totalPayout += spin.totalPayout;
    // Noted after every spin; as the highest amount is kept, the full length of the run remains.
    Note(*run.starter, run.name, run.spins.Size());
    return spin;
}

const ReelSet& Play::DrawReelSet(const MathModel& model) {
    if (model.reelSets.size() == 1) return model.reelSets[0];
    return model.reelSets[chance.DrawWeighted(model.reelSets | std::views::transform(&ReelSet::weight))];
}

int Play::DrawStop(const ReelSet& set, int reel) {
    return set.stopWeights.empty() ? chance.Below(int(set.strips[reel].size()))
                                   : chance.DrawWeighted(set.stopWeights[reel]);
}

std::optional<int> Play::ForcedIndex(std::string_view member, int entries) const {
    const auto* forced = Forced(member);
    if (!forced) return std::nullopt;
    boost::system::error_code error;
    const int index = forced->to_number<int>(error);
    // A value that is not a whole number sets `error` instead of throwing, so it ends in the same
    // message as an index out of range.
    Require(!error && index >= 0 && index < entries, fmt::format("{} names no entry", member));
    return index;
}

void Play::PlayStages(SpinResult& spin, const std::vector<int>& givenStops) {
    const MathModel& model = *spin.model;
    // Comes before everything else, since these rules may hold reels or change the set whose
    // strips the given stops are checked against.
    EachRule(spin, Stage::BeforeStops, [&](const Rule& rule) { rule.BeforeStops(spin, *this); });

    if (!givenStops.empty()) {
        Require(std::ssize(givenStops) == model.Reels(), "one stop for each reel of " + model.id);
        for (int reel = 0; reel < model.Reels(); ++reel) {
            Require(givenStops[reel] >= 0 && givenStops[reel] < std::ssize(spin.reelSet->strips[reel]),
                    "a stop beyond the strip of " + spin.reelSet->name);
            // A stop held by a rule takes precedence over the given one.
            if (!spin.heldStops[reel]) spin.Hold(reel, givenStops[reel]);
        }
    }
    for (int reel = 0, reels = model.Reels(); reel < reels; ++reel)
        spin.Land(reel, spin.heldStops[reel] ? *spin.heldStops[reel] : DrawStop(*spin.reelSet, reel));
    EachRule(spin, Stage::OnWindow, [&](const Rule& rule) { rule.OnWindow(spin, *this); });

    if (model.cascades)
        Cascade(spin);
    else
        PayWindow(spin, spin.window, spin.wins);
    // A scatter win of 0 leaves `spin.scatter` unset.
    if (!model.scatters.IsEmpty())
        if (const ScatterWin scatter = CountScatters(spin); scatter.payout > 0) spin.scatter = scatter;

    EachRule(spin, Stage::Trigger, [&](const Rule& rule) { rule.Trigger(spin, *this); });
    EachRule(spin, Stage::AfterLines, [&](const Rule& rule) { rule.AfterLines(spin, *this); });
    // Added only after the last stage, so that wins multiplied by rules count in full. Wins of
    // bonuses are added later by `SpinOnce`.
    spin.totalPayout += spin.LinesPayout() + (spin.scatter ? spin.scatter->payout : 0);
}

// Works on copies of the window and stops, so the spin keeps those on which it landed. However the
// loop ends, `spin.wins` is empty and the wins stand in the steps. After the last permitted step
// the refilled window is not paid.
void Play::Cascade(SpinResult& spin) {
    Window window = spin.window;
    Stops tops = spin.stops;
    while (spin.cascades.Size() < kMaxCascades) {
        PayWindow(spin, window, spin.wins);
        if (spin.wins.empty()) return;
        CascadeStep& step = spin.cascades.Add();
        step.wins = spin.wins;
        spin.wins.clear();

        // Holds the window by reference, so cells that a rule fills are there when `Refill` runs.
        // The refill has to wait for the rules, since they may also change which cells are gone.
        Clearing clearing{window, {}};
        for (const auto& win : step.wins) clearing.gone.Add(win.cells);
        EachRule(spin, Stage::OnCleared, [&](const Rule& rule) { rule.OnCleared(spin, clearing, *this); });
        Refill(*spin.model, *spin.reelSet, clearing.gone, tops, window);
        step.after = window;
    }
}

void Play::NoteWins(const SpinResult& spin) {
    const MathModel& model = *spin.model;
    Note(spin, "Win", spin.LinesPayout() > 0);
    // In bets: a payout of 250 on a bet of 100 is noted as 2.5.
    Note(spin, "Total", double(spin.totalPayout) / double(spin.bet));
    Note(spin, "Cascades", spin.cascades.Size());
    Note(spin, "ScattersWithLines", spin.scatter && spin.scatter->payout > 0 && spin.LinesPayout() > 0);
    for (const auto& win : spin.wins) {
        SymbolSet shown;
        for (const Cell cell : win.cells) shown.Add(spin.window[cell.reel][cell.row]);
        Note(spin, "FromTheRight", win.fromRight);
        Note(spin, "MixedBars", std::popcount(shown.bits & model.bars.bits) > 1);
        // Needs at least two different symbols, all of them wilds; a win of a single kind of wild
        // is not mixed.
        Note(spin, "MixedWilds", std::popcount(shown.bits) > 1 && (shown.bits & ~model.wilds.bits) == 0);
    }
}

void Play::KeepNote(const SpinResult& spin, std::string_view what, double amount) {
    std::string name(what);
    // Walks outwards and puts each run's name in front, so "Retrigger" in a run "FreeSpins"
    // becomes "FreeSpins.Retrigger". A paid spin has no run and keeps the plain name.
    for (const SpinRun* run = spin.run; run; run = run->starter->run)
        name = fmt::format("{}.{}", run->name, name);
    double& noted = (*_notes)[name];
    noted = std::max(noted, amount);
}

}  // namespace Services
