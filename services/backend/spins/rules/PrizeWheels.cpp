#include <algorithm>

#include "services/backend/spins/rules/BetPrize.h"
#include "services/backend/spins/rules/FreeSpins.h"
#include "services/backend/spins/rules/SymbolBonus.h"

// Bonuses with a wheel that is spun once.
namespace Services {
namespace {

struct HelmRecord : RuleRecord {
    int wedge = 0;
    std::string_view jackpot;

    void Write(const SpinResult&, boost::json::object& reply) const override {
        reply["weightedTieredBonusResult"] = {{"tierIndex", 0}, {"rewardIndex", wedge}};
        if (!jackpot.empty()) reply["jackpotResult"] = {{"key", jackpot}};
    }
};

// A wheel with free spins, multiples of the bet, and the personal jackpots, which were drawn before the
// reels.
class HelmRule : public SymbolBonus {
public:
    explicit HelmRule(const RuleSetup& setup)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), setup.Number("symbolCount")),
          _prizes(setup["bonusTiers"].at(0).at("bonuses"), [&](const boost::json::object& entry) {
              return Prize({entry, setup.model, setup.machine});
          }) {
        Require(setup["bonusTiers"].as_array().size() == 1, "the wheel has one tier");
        for (int index = 0; index < _prizes.Size(); ++index)
            Require(_prizes[index].jackpot.empty() || _prizes.Share(index) == 0,
                    "a jackpot is not drawn by the wheel");
    }

    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        const std::string& jackpot = play.given.jackpot;
        const auto& prizes = _prizes.Values();
        const int wedge = jackpot.empty()
                              ? play.DrawIndex(_prizes, "weightedTieredBonusIndex")
                              : int(std::ranges::find(prizes, jackpot, &Prize::jackpot) - prizes.begin());
        Require(wedge < _prizes.Size() && _prizes[wedge].jackpot == jackpot,
                "the wheel shows a jackpot only if that is won");

        const Prize& prize = _prizes[wedge];
        auto& record = spin.records.Keep<HelmRecord>();
        record.wedge = wedge;
        record.jackpot = prize.jackpot;
        if (prize.bets > 0) PayBetPrize(spin, prize.bets, play);
        if (prize.spun)
            play.Finish(BeginFreeSpins(spin, *prize.spun, {count, prize.spins, 1, TriggerType()}, play));
    }

    std::string_view Name() const override { return "Wheel"; }
    bool ShowsJackpots() const override {
        return std::ranges::any_of(_prizes.Values(),
                                   [](const Prize& prize) { return !prize.jackpot.empty(); });
    }

private:
    struct Prize {
        explicit Prize(const RuleSetup& entry) {
            const std::string type = entry.Text("$type");
            if (type == "WeightedJackpotBonus") {
                jackpot = entry.Text("key");
            } else if (type == "WeightedMultipliedBetBonus") {
                bets = entry.Number("totalBetMultiplier");
            } else if (type == "WeightedFreeSpinBonusWithRetrigger") {
                spins = entry.Number("spinCount");
                spun = &FreeSpinModel(entry);
            }
            Require(!jackpot.empty() || bets > 0 || (spins > 0 && spins <= SpinRun::kMostSpins),
                    "a wedge without a prize");
        }

        std::string jackpot;
        int bets = 0, spins = 0;
        const MathModel* spun = nullptr;
    };

    Weighted<Prize> _prizes;
};
const RuleFor<HelmRule> helmRule("WeightedTieredBonusEvaluation");

struct CompassRecord : RuleRecord {
    int wedge = 0;
    Coins payout = 0;

    void Write(const SpinResult&, boost::json::object& reply) const override {
        reply["vedozOvAzazovResult"] = {{"prizeIndex", wedge}, {"totalPayout", payout}};
    }
};

// A wheel whose wedges are multiples of the bet.
class CompassRule : public SymbolBonus {
public:
    explicit CompassRule(const RuleSetup& setup)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), setup.Number("triggerSymbolCount")),
          _wedges(WeightedNumbers(setup["payouts"], "payout")) {
        Require(std::ranges::min(_wedges.Values()) > 0, "a wedge without a prize");
    }

    void PlayBonus(SpinResult& spin, int /*count*/, Play& play) const override {
        auto& record = spin.records.Keep<CompassRecord>();
        record.wedge = play.DrawIndex(_wedges, "vedozOvAzazovBonusIndex");
        record.payout = _wedges[record.wedge] * spin.bet;
        spin.Pay(record.payout);
        play.Note(spin, "Wedge", _wedges[record.wedge]);
    }

    std::string_view Name() const override { return "Wheel"; }
    std::optional<double> Worth(int /*count*/) const override { return _wedges.Mean(); }

private:
    Weighted<int> _wedges;
};
const RuleFor<CompassRule> compassRule("VedozOvAzazovEvaluation");

}  // namespace
}  // namespace Services
