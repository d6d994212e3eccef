/*
 * Offers free spins in two kinds of choice: spins against a multiplier, or spins against the
 * symbol that replaces a placeholder. Both rules read the choices in the order of the list, so one
 * index stands for the same choice in the awards, the symbols and the reply. To play a choice,
 * they begin a run, let a rule of their own join it and finish it with bonuses switched off. The
 * number of spins is therefore fixed, and the mean win is a plain product.
 */
#include "services/backend/spins/Worth.h"
#include "services/backend/spins/rules/FreeSpins.h"

// Free spins between which the player chooses. They have no retriggers, which would favour the choice with
// most spins.
namespace Services {
namespace {

// Both rules call this while they initialise their members, so a list with fewer than two choices
// is refused before an award is read.
const MathModel& ModelOfChosenSpins(const RuleSetup& setup) {
    Require(setup["choices"].as_array().size() >= 2, "there is nothing to choose from");
    return setup.ModelIn("mathModelIdToSpin");
}

FreeSpinAward ChosenAward(const boost::json::value& choice, int index) {
    // Missing spins read as 0 and are refused below, while a missing multiplier means 1. The
    // symbol type stays empty, so the reply leaves it out.
    const FreeSpinAward award{.spins = MemberOr(choice.as_object(), "spinsAwarded", 0),
                              .multiplier = MemberOr(choice.as_object(), "multiplier", 1),
                              .bonusIndex = index};
    Require(award.spins > 0 && award.spins <= SpinRun::kMostSpins, "a choice of too few or too many spins");
    Require(award.multiplier >= 1, "a multiplier below 1");
    return award;
}

// Bonuses must be off before the run is finished. Otherwise the model could add spins, and
// ChosenSpinsWorth would be wrong.
void FinishChosenSpins(SpinRun& run, Play& play) {
    run.playsBonuses = false;
    play.Finish(run);
}

// A mean win of 0.5 for one spin, with 10 spins and a multiplier of 3, gives 15. If the worth of
// one spin is unknown, so is that of the choice.
std::optional<double> ChosenSpinsWorth(const FreeSpinAward& award, std::optional<double> each) {
    return each ? std::optional(*each * award.spins * award.multiplier) : std::nullopt;
}

// ---- Many spins with a low multiplier, or few with a high one ----

// Tells the client which multiplier to show. The wins already include it.
struct ChosenMultiplierRecord : RuleRecord {
    int multiplier = 1;

    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        reply["multiplierResult"] = {{"multiplier", multiplier}, {"payout", spin.LinesPayout()}};
    }
};

class ChosenMultiplier : public Rule {
public:
    void AfterLines(SpinResult& spin, Play&) const override {
        // BeginFreeSpins has set the multiplier of the run from the award. This rule needs a run,
        // so it may only join one.
        spin.records.Keep<ChosenMultiplierRecord>().multiplier = spin.run->multiplier;
    }
};

class FreeSpinChoiceRule : public Rule {
public:
    explicit FreeSpinChoiceRule(const RuleSetup& setup) : _spun(ModelOfChosenSpins(setup)) {
        // The size before the award is added is its index.
        for (const auto& choice : setup["choices"].as_array())
            _awards.push_back(ChosenAward(choice, int(_awards.size())));
    }

    void PlayBonus(SpinResult& spin, int index, Play& play) const override {
        SpinRun& run = BeginFreeSpins(spin, _spun, _awards[index], play);
        run.Join(_multiplier);
        FinishChosenSpins(run, play);
    }

    std::string_view Name() const override { return "FreeSpins"; }
    int Choices() const override { return int(_awards.size()); }
    std::optional<double> Worth(int index) const override {
        return ChosenSpinsWorth(_awards[index], SpinWorth(_spun));
    }

private:
    const MathModel& _spun;
    std::vector<FreeSpinAward> _awards;
    ChosenMultiplier _multiplier;
};
const RuleFor<FreeSpinChoiceRule> freeSpinChoiceRule("FreeSpinChoiceEvaluation");

// ---- A symbol in the place of one that stands on all strips ----

// Puts the chosen symbol in place of a placeholder in each free spin. The client does the same by itself, so
// the reply does not have to say it.
class ChosenSymbol : public Rule {
public:
    ChosenSymbol(const RuleSetup& setup, const MathModel& spun, const boost::json::object& choice)
        : _spun(spun),
          _placeholder(spun.SymbolNamed(setup.Text("symbolToReplace"))),
          _symbol(spun.SymbolNamed(choice.at("symbol").as_string())) {
        Require(spun.ordinary.Has(_symbol) && _symbol != _placeholder, "only ordinary symbols are chosen");
        const int base = MemberOr(choice, "baseReelWeight", 0);
        const int feature = MemberOr(choice, "featureReelWeight", 0);
        // A missing weight counts as 0. One of the two sets may be left out in this way, but not
        // both, or there would be nothing to draw.
        Require(base > 0 || feature > 0, "a choice without reels");
        _sets.Add(&spun.ReelSetNamed(setup.Text("baseReelSetName")), base);
        _sets.Add(&spun.ReelSetNamed(setup.Text("featureReelSetName")), feature);
    }

    // The set has to be known before the stops, which are positions on its strips.
    void BeforeStops(SpinResult& spin, Play& play) const override { spin.reelSet = _sets.Draw(play.chance); }
    // Changes the window and leaves the strips as they are, with the placeholder on them.
    void OnWindow(SpinResult& spin, Play&) const override {
        spin.Cover(spin.CellsWith(SymbolSet::Of(_placeholder)), _symbol);
    }

    // Replaces the placeholder on the strips rather than in the window, which leads to the same
    // windows and lets SpinWorth do the work. Shares of 0.75 and 0.25 with worths of 0.4 and 0.8
    // give 0.5. One set without a worth leaves the whole without one.
    std::optional<double> EachSpinWorth() const {
        double sum = 0;
        for (int index = 0; index < _sets.Size(); ++index) {
            const auto worth = SpinWorth(_spun, _sets[index]->With(_placeholder, _symbol));
            if (!worth) return std::nullopt;
            sum += _sets.Share(index) * *worth;
        }
        return sum;
    }

private:
    const MathModel& _spun;
    Symbol _placeholder, _symbol;
    Weighted<const ReelSet*> _sets;
};

class SymbolChoiceRule : public Rule {
public:
    explicit SymbolChoiceRule(const RuleSetup& setup) : _spun(ModelOfChosenSpins(setup)) {
        // Both lists grow together, since PlayBonus and Worth use one index for the two.
        for (const auto& choice : setup["choices"].as_array()) {
            _awards.push_back(ChosenAward(choice, int(_awards.size())));
            _symbols.emplace_back(setup, _spun, choice.as_object());
        }
    }

    void PlayBonus(SpinResult& spin, int index, Play& play) const override {
        SpinRun& run = BeginFreeSpins(spin, _spun, _awards[index], play);
        run.Join(_symbols[index]);
        FinishChosenSpins(run, play);
    }

    std::string_view Name() const override { return "FreeSpins"; }
    int Choices() const override { return int(_awards.size()); }
    std::optional<double> Worth(int index) const override {
        return ChosenSpinsWorth(_awards[index], _symbols[index].EachSpinWorth());
    }

private:
    const MathModel& _spun;
    std::vector<FreeSpinAward> _awards;
    std::vector<ChosenSymbol> _symbols;
};
const RuleFor<SymbolChoiceRule> symbolChoiceRule("FreeSpinSymbolReplacementChoiceEvaluation");

}  // namespace
}  // namespace Services
