/*
 * Awards, plays and values free spins, for the rules here and for other bonuses that use them.
 * BeginFreeSpins opens a run and keeps its record for the reply, after which the caller lets rules
 * join and must finish the run. A bonus won inside a run goes to Retrigger instead, which
 * lengthens that run. For the mean win, RetriggerChances tells what one free spin adds,
 * ChancesToReach derives from it how likely each spin is to be played, and FreeSpinsWorth adds
 * these up.
 */
#include "services/backend/spins/rules/FreeSpins.h"

#include <algorithm>

#include "services/backend/spins/SpinReply.h"
#include "services/backend/spins/Wins.h"
#include "services/backend/spins/Worth.h"
#include "services/backend/spins/rules/SpinMultiplier.h"
#include "services/backend/spins/rules/SymbolBonus.h"

namespace Services {
namespace {

struct FreeSpinsRecord : RuleRecord {
    FreeSpinAward award;
    const SpinRun* run = nullptr;  // null for a retrigger

    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        auto& result = reply["freeSpinBonusResult"].emplace_object();
        if (!award.symbolType.empty()) result["symbolType"] = award.symbolType;
        result[spin.model->cascades ? "cascadeCount" : "symbolCount"] = award.count;
        result["multiplier"] = award.multiplier;
        if (award.bonusIndex) result["bonusIndex"] = *award.bonusIndex;
        // A retrigger has no run of its own, so it reports neither a total nor spins. Those belong
        // to the run that it lengthens.
        if (run) {
            result["totalPayout"] = run->totalPayout;
            result["spinResults"] = SpinsReply(*run);
        } else {
            result["retrigger"] = true;
        }
        result["spinsAwarded"] = award.spins;
    }
};

// Free spins for scatters. In the model of the free spins themselves, this rule adds the retriggers.
class FreeSpinsRule : public SymbolBonus {
public:
    explicit FreeSpinsRule(const RuleSetup& setup)
        : FreeSpinsRule(setup, FreeSpinAwards(setup["freeSpinBonuses"])) {}

    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        const FreeSpinAward award = Award(count);
        // A spin inside a run lengthens that run and does not begin another within it.
        if (spin.run) return Retrigger(spin, award, play);
        SpinRun& run = BeginFreeSpins(spin, _spun, award, play);
        if (_multiplier) run.Join(*_multiplier);
        play.Finish(run);
    }

    std::string_view Name() const override { return "FreeSpins"; }
    std::optional<double> Worth(int count) const override {
        const FreeSpinAward award = Award(count);
        // The multiplier of the award and that of the steps apply together, so they are
        // multiplied.
        return FreeSpinsWorth(_spun, award.spins, [&](int number) {
            return award.multiplier * (_multiplier ? _multiplier->Mean(number) : 1);
        });
    }
    FreeSpinAward Award(int count) const { return _awards.For(count, TriggerType()); }

private:
    FreeSpinsRule(const RuleSetup& setup, const FreeSpinAwards& awards)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), awards.Fewest()),
          _awards(awards),
          _spun(setup.ModelIn("mathModelIdToSpin")),
          _multiplier(SpinMultiplier::OfFreeSpins(setup)) {}

    FreeSpinAwards _awards;
    const MathModel& _spun;
    std::optional<SpinMultiplier> _multiplier;
};
const RuleFor<FreeSpinsRule> freeSpinsRule("FreeSpinsEvaluation");

// Free spins for a number of cascades.
class CascadeFreeSpinsRule : public Rule {
public:
    explicit CascadeFreeSpinsRule(const RuleSetup& setup)
        : _awards(setup["bonuses"], "cascades"), _spun(setup.ModelIn("mathModelIdToSpin")) {
        // A missing count reads as 0, which spins without a cascade would reach as well.
        Require(setup.model.cascades && _awards.Fewest() > 0, "it needs cascades");
    }

    void Trigger(SpinResult& spin, Play&) const override {
        // The bonus is won under its number of spins, not of cascades, so PlayBonus has to look up
        // the award by the cascades again.
        if (spin.cascades.Size() >= _awards.Fewest())
            spin.WinBonus(*this, _awards.For(spin.cascades.Size()).spins);
    }
    void PlayBonus(SpinResult& spin, int /*spins*/, Play& play) const override {
        const FreeSpinAward award = _awards.For(spin.cascades.Size());
        if (spin.run) return Retrigger(spin, award, play);
        play.Finish(BeginFreeSpins(spin, _spun, award, play));
    }
    std::string_view Name() const override { return "FreeSpins"; }

private:
    FreeSpinAwards _awards;
    const MathModel& _spun;
};
const RuleFor<CascadeFreeSpinsRule> cascadeFreeSpinsRule("FreeSpinsCascadeEvaluation");

// The chance of each number of spins that one free spin adds.
std::optional<std::map<int, double>> RetriggerChances(const MathModel& model) {
    const auto& bonuses = model.rules[Stage::PlayBonus];
    // All of the chance starts at no added spins, and each award takes its part from there, so the
    // sum stays 1. Awards of 10 spins with 0.01 and 15 with 0.002 leave 0.988 for none.
    std::map<int, double> added = {{0, 1.0}};
    if (bonuses.empty()) return added;
    // Only a single bonus of this very kind can be calculated. The cast gives null for another
    // rule.
    const auto* rule = dynamic_cast<const FreeSpinsRule*>(bonuses[0]);
    if (!rule || bonuses.size() > 1) return std::nullopt;
    for (const ReelSet& set : model.reelSets) {
        const auto chances = rule->Chances(set);
        if (!chances) return std::nullopt;
        for (int count = 0; count < std::ssize(*chances); ++count) {
            const double chance = ShareOf(model, set) * (*chances)[count];
            // Also keeps Award from being asked about counts without a chance, for which there may
            // be no award.
            if (chance == 0) continue;
            added[rule->Award(count).spins] += chance;
            added[0] -= chance;
        }
    }
    return added;
}

}  // namespace

FreeSpinAwards::FreeSpinAwards(const boost::json::value& list, const char* count) {
    for (const auto& value : list.as_array()) {
        const auto& award = value.as_object();
        _awards.push_back({MemberOr(award, count, 0), MemberOr(award, "spinsAwarded", 0),
                           MemberOr(award, "multiplier", 1)});
        Require(_awards.back().spins > 0 && _awards.back().spins <= SpinRun::kMostSpins,
                "an award of too few or too many spins");
    }
    Require(!_awards.empty(), "no award");
    // Fewest takes the first award and For searches by halves, so both need the list in rising
    // order and not empty.
    std::ranges::sort(_awards, {}, &FreeSpinAward::count);
}

FreeSpinAward FreeSpinAwards::For(int count, std::string_view symbolType) const {
    // Steps back from the first award that needs more. With awards for 3, 4 and 5 symbols, a count
    // of 4 finds the second and 7 the third. A count of 2 would step back before the first, so
    // callers must have reached the lowest.
    const auto& award = *std::prev(std::ranges::upper_bound(_awards, count, {}, &FreeSpinAward::count));
    return {count, award.spins, award.multiplier, symbolType};
}

SpinRun& BeginFreeSpins(SpinResult& spin, const MathModel& model, const FreeSpinAward& award, Play& play) {
    SpinRun& run = play.BeginRun(spin, "FreeSpins", model, award.spins);
    run.multiplier = award.multiplier;
    run.takesGivenStops = true;
    // The record must exist before the run is finished only in so far as the caller gets nothing
    // but the run back. It points to the run, so the reply shows the spins played later.
    auto& record = spin.records.Keep<FreeSpinsRecord>();
    record.award = award;
    record.run = &run;
    return run;
}

void Retrigger(SpinResult& freeSpin, const FreeSpinAward& award, Play& play) {
    // The run may take fewer spins than awarded. If it takes none, there is no record, and the
    // reply shows no retrigger.
    const int added = freeSpin.run->AddSpins(award.spins);
    if (added == 0) return;
    auto& record = freeSpin.records.Keep<FreeSpinsRecord>();
    // Adds to what the record already has, so two retriggers of 10 and 5 on one spin show 15. The
    // multiplier is that of the run, whatever the award says.
    record.award = {award.count, record.award.spins + added, freeSpin.run->multiplier, award.symbolType};
    play.Note(freeSpin, "Retrigger");
}

AddedSpins::AddedSpins(const MathModel& spun, std::string symbolType, int fewest, int added)
    : _type(std::move(symbolType)), _symbols(spun.SymbolsOfType(_type)), _fewest(fewest), _added(added) {
    Require(fewest > 0 && added > 0, "a retrigger needs a symbol to start it, and spins to add");
}

void AddedSpins::Trigger(SpinResult& spin, Play&) const {
    const int count = spin.CellsWith(_symbols).Count();
    if (count < _fewest) return;
    spin.WinBonus(*this, count);
    // CountScatters fits only if the symbols counted here are exactly the scatters of the model.
    if (_symbols.bits == spin.model->scatters.bits)
        spin.scatter = CountScatters(spin);  // to be shown as a win
}

void AddedSpins::PlayBonus(SpinResult& spin, int count, Play& play) const {
    // The award holds a view of _type and not a copy, so this rule must outlive the record.
    Retrigger(spin, {.count = count, .spins = _added, .symbolType = _type}, play);
}

// Spin number n, counted from 0, is played if more than n spins have been awarded by then. With 2
// spins, and 1 more added with a chance of 0.1, the first two have a chance of 1 and the third 1 -
// 0.9 * 0.9 = 0.19.
std::optional<std::vector<double>> ChancesToReach(const MathModel& model, int spins) {
    const auto added = RetriggerChances(model);
    if (!added) return std::nullopt;
    constexpr int kLimit = SpinRun::kMostSpins;
    std::vector<double> reached;
    std::vector<double> totals(kLimit + 1);  // the chance of each number of spins awarded so far
    totals[std::min(spins, kLimit)] = 1;
    for (int played = 0; played < kLimit; ++played) {
        std::vector<double> next(kLimit + 1);
        double goesOn = 0;
        // Totals that are already played out are skipped, so a run that has ended does not come
        // back.
        for (int total = played + 1; total <= kLimit; ++total) {
            goesOn += totals[total];
            // Whatever exceeds the limit is counted at the limit, so no chance is lost.
            for (const auto& [more, chance] : *added)
                next[std::min(total + more, kLimit)] += totals[total] * chance;
        }
        reached.push_back(goesOn);
        totals = std::move(next);
    }
    return reached;
}

std::optional<double> FreeSpinsWorth(const MathModel& model, int spins,
                                     const std::function<double(int)>& multiplier) {
    const auto each = SpinWorth(model);
    const auto reached = ChancesToReach(model, spins);
    if (!each || !reached) return std::nullopt;
    // The spins share one mean win, so it is enough to add up their chances, each times its
    // multiplier, and multiply once at the end. Without a function the multiplier is 1.
    double sum = 0;
    for (int number = 0; number < std::ssize(*reached); ++number)
        sum += (*reached)[number] * (multiplier ? multiplier(number) : 1);
    return sum * *each;
}

}  // namespace Services
