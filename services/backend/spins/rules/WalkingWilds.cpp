#include "services/backend/spins/SpinReply.h"
#include "services/backend/spins/rules/FreeSpins.h"
#include "services/backend/spins/rules/SymbolBonus.h"

// A column of wilds begins on the last reel, and moves one reel to the left with each spin of a bonus. The
// client moves it by itself, and counts the spins that a new column adds, so the replies don't name its
// place.
namespace Services {
namespace {

struct WalksRecord : RuleRecord {
    const SpinRun *walk = nullptr, *freeSpins = nullptr;

    // The list is left out if it is empty, because even an empty one would start the bonus.
    void Write(const SpinResult&, boost::json::object& reply) const override {
        auto& result = reply["walkingWildResult"].emplace_object();
        Coins total = 0;
        const auto write = [&](const SpinRun* run, const char* spins, const char* payout) {
            if (!run) return;
            result[spins] = SpinsReply(*run);
            result[payout] = run->totalPayout;
            total += run->totalPayout;
        };
        write(walk, "bonusSpins", "bonusPayout");
        write(freeSpins, "freeSpins", "freeSpinPayout");
        result["totalPayout"] = total;
    }
};

bool LandsAColumn(const SpinResult& spin, Symbol wild) {
    const int last = spin.model->Reels() - 1;
    return spin.model->CellsWith(spin.landed, SymbolSet::Of(wild)).OnReel(last) ==
           spin.model->WholeReel(last);
}

// The model of a bonus, and the columns in its spins.
class WalkingColumns : public Rule {
public:
    WalkingColumns(const RuleSetup& setup, std::string_view modelMember, bool areFreeSpins)
        : _model(setup.ModelIn(modelMember)), _wild(_model.SymbolNamed("WILD")), _areFreeSpins(areFreeSpins) {
        Require(setup.IsBaseGame() && setup.Text("wildSymbolName") == "WILD",
                "only the base game has it, and the client walks \"WILD\"");
        Require(_model.heights == setup.model.heights, "its spins are played on the same reels");
    }

    SpinRun& Begin(SpinResult& spin, std::string_view name, Play& play) const {
        SpinRun& run = play.BeginRun(spin, name, _model, _model.Reels() - !_areFreeSpins);
        run.playsBonuses = false;
        run.takesGivenStops = true;
        run.state.Keep<Columns>().reels = 1u << (_model.Reels() - 1);
        run.Join(*this);
        return run;
    }

    void OnWindow(SpinResult& spin, Play& play) const override {
        unsigned& reels = spin.run->state.Keep<Columns>().reels;
        const int last = _model.Reels() - 1;
        const bool standsStill = _areFreeSpins && spin.number == 0;
        if (!standsStill) reels >>= 1;
        if (_areFreeSpins && !standsStill && LandsAColumn(spin, _wild)) {
            reels |= 1u << last;
            const int added = spin.run->AddSpins(last - spin.run->SpinsLeft());
            play.Note(spin, added > 0 ? "Retrigger" : "NoMoreSpins");
        }
        for (int reel = 0; reel <= last; ++reel)
            if (reels >> reel & 1) spin.Cover(_model.WholeReel(reel), _wild);
        play.Note(spin, "Columns", std::popcount(reels));
    }

private:
    struct Columns : RuleRecord {
        unsigned reels = 0;  // a bit for each reel with a column
    };

    const MathModel& _model;
    Symbol _wild;
    bool _areFreeSpins;
};

// If the last reel lands all wild, it starts to walk at once.
class WildWalkRule : public Rule {
public:
    explicit WildWalkRule(const RuleSetup& setup)
        : _columns(setup, "bonusMathModelName", false), _wild(setup.SymbolIn("wildSymbolName")) {}

    void Trigger(SpinResult& spin, Play&) const override {
        if (LandsAColumn(spin, _wild)) spin.WinBonus(*this, 0);
    }
    void PlayBonus(SpinResult& spin, int, Play& play) const override {
        SpinRun& run = _columns.Begin(spin, Name(), play);
        spin.records.Keep<WalksRecord>().walk = &run;
        play.Finish(run);
    }
    std::string_view Name() const override { return "Walk"; }

private:
    WalkingColumns _columns;
    Symbol _wild;
};
const RuleFor<WildWalkRule> wildWalkRule("WalkingWildBonusEvaluation", "bonusMathModelName");

// Free spins that are won by scatters and begin with a column. Each further column adds enough spins to cross
// all reels.
class WalkingFreeSpinsRule : public SymbolBonus {
public:
    explicit WalkingFreeSpinsRule(const RuleSetup& setup)
        : SymbolBonus(setup, setup.Text("freeSpinTriggerSymbolType"),
                      setup.Number("freeSpinTriggerSymbolCount")),
          _columns(setup, "freeSpinMathModelName", true),
          _mostSpins(setup.Number("maxFreeSpins")) {
        Require(_mostSpins >= setup.model.Reels() && _mostSpins <= SpinRun::kMostSpins,
                "a limit of too few or too many spins");
    }

    void PlayBonus(SpinResult& spin, int, Play& play) const override {
        SpinRun& run = _columns.Begin(spin, Name(), play);
        run.limit = _mostSpins;
        spin.records.Keep<WalksRecord>().freeSpins = &run;
        play.Finish(run);
    }
    std::string_view Name() const override { return "FreeSpins"; }

private:
    WalkingColumns _columns;
    int _mostSpins;
};
const RuleFor<WalkingFreeSpinsRule> walkingFreeSpinsRule("WalkingWildBonusEvaluation",
                                                         "freeSpinMathModelName");

}  // namespace
}  // namespace Services
