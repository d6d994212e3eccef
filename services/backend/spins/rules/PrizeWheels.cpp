/*
 * Plays two bonuses in which a single wedge decides the prize. The first chooses a wheel by the
 * size of the bet, and its wedge pays multiples of the bet, starts free spins or shows a jackpot
 * that was settled earlier. The second has one wheel and pays multiples of the bet only. Both keep
 * the index of the wedge in a record of the spin, so that the reply shows the wedge that was
 * played.
 */
#include <algorithm>
#include <ranges>

#include "services/backend/spins/rules/BetPrize.h"
#include "services/backend/spins/rules/FreeSpins.h"
#include "services/backend/spins/rules/SymbolBonus.h"

// Bonuses with a wheel that is spun once.
namespace Services {
namespace {

struct HelmRecord : RuleRecord {
    int tier = 0, wedge = 0;
    std::string_view jackpot;

    void Write(const SpinResult&, boost::json::object& reply) const override {
        reply["weightedTieredBonusResult"] = {{"tierIndex", tier}, {"rewardIndex", wedge}};
        if (!jackpot.empty()) reply["jackpotResult"] = {{"key", jackpot}};
    }
};

// The type in the setup decides which fields are filled. The others keep their empty defaults, by
// which PlayBonus tells the kinds of wedge apart. An unknown type fills none, so it fails the
// check at the end.
struct HelmPrize {
    HelmPrize(const RuleSetup& entry, const std::string& triggerType) {
        const std::string type = entry.Text("$type");
        if (type == "WeightedJackpotBonus") {
            jackpot = entry.Text("key");
        } else if (type == "WeightedMultipliedBetBonus") {
            bets = entry.Number("totalBetMultiplier");
        } else if (type == "WeightedFreeSpinBonusWithRetrigger") {
            spins = entry.Number("spinCount");
            spun = &entry.ModelIn("mathModelIdToSpin");
            if (entry.Has("retriggerSpinCount"))
                retrigger.emplace(*spun, triggerType, entry.Number("retriggerSymbolCount"),
                                  entry.Number("retriggerSpinCount"));
        }
        Require(!jackpot.empty() || bets > 0 || (spins > 0 && spins <= SpinRun::kMostSpins),
                "a wedge without a prize");
    }

    std::string jackpot;
    int bets = 0, spins = 0;
    const MathModel* spun = nullptr;
    std::optional<AddedSpins> retrigger;
};

// A wheel with free spins, multiples of the bet, and the jackpots, which were drawn before the reels. Higher
// bets may spin another wheel.
class HelmRule : public SymbolBonus {
public:
    explicit HelmRule(const RuleSetup& setup)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), setup.Number("symbolCount")) {
        for (const auto& tier : setup["bonusTiers"].as_array())
            _tiers.push_back({MemberOr<Coins>(tier.as_object(), "minimumTotalBet", 0),
                              {tier.at("bonuses"), [&](const boost::json::object& entry) {
                                   return HelmPrize({entry, setup.model, setup.machine}, TriggerType());
                               }}});
        // Under less_equal two equal neighbours count as unsorted, so the bets must strictly rise:
        // 0, 500, 500 is refused.
        Require(!_tiers.empty() && _tiers[0].lowestBet == 0 &&
                    std::ranges::is_sorted(_tiers, std::ranges::less_equal(), &Tier::lowestBet),
                "the wheels are listed by their bets, from 0");
        // A share of 0 keeps the draw off the jackpot wedges, so that they are reached by their
        // key.
        for (const auto& [bet, prizes] : _tiers)
            for (int index = 0; index < prizes.Size(); ++index)
                Require(prizes[index].jackpot.empty() || prizes.Share(index) == 0,
                        "a jackpot is not drawn by the wheel");
    }

    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        // Finds the last wheel whose lowest bet is not above the bet. With wheels from 0, 500 and
        // 2000, a bet of 500 leads upper_bound to 2000, and the step back to 500. The 0 of the
        // first wheel ensures that there is one to step back to.
        const auto tier = std::ranges::upper_bound(_tiers, spin.bet, {}, &Tier::lowestBet) - 1;
        const auto& prizes = tier->prizes;
        const std::string& jackpot = play.given.jackpot;
        const int wedge = jackpot.empty()
                              ? play.DrawIndex(prizes, "weightedTieredBonusIndex")
                              : int(std::ranges::find(prizes.Values(), jackpot, &HelmPrize::jackpot) -
                                    prizes.Values().begin());
        // A key that is not on this wheel makes find answer the end, so `wedge` equals Size() and
        // has to be tested before it is used as an index. Without a jackpot, the wedge must have
        // an empty key.
        Require(wedge < prizes.Size() && prizes[wedge].jackpot == jackpot,
                "the wheel shows a jackpot only if that is won");

        const HelmPrize& prize = prizes[wedge];
        auto& record = spin.records.Keep<HelmRecord>();
        record.tier = int(tier - _tiers.begin());
        record.wedge = wedge;
        record.jackpot = prize.jackpot;
        if (prize.bets > 0) PayBetPrize(spin, prize.bets, play);
        // Only wedges with free spins set `spun`. A jackpot wedge is recorded above, but this
        // method pays nothing for it.
        if (!prize.spun) return;
        SpinRun& run = BeginFreeSpins(spin, *prize.spun, {count, prize.spins, 1, TriggerType()}, play);
        if (prize.retrigger) run.Join(*prize.retrigger);
        play.Finish(run);
    }

    std::string_view Name() const override { return "Wheel"; }
    bool ShowsJackpots() const override {
        return std::ranges::any_of(_tiers[0].prizes.Values(),
                                   [](const HelmPrize& prize) { return !prize.jackpot.empty(); });
    }
    // The first wheel is left out, since its 0 is where all bets start and not a step: wheels from
    // 0, 500 and 2000 give 500 and 2000.
    std::vector<Coins> BetSteps() const override {
        std::vector<Coins> bets;
        for (const Tier& tier : _tiers | std::views::drop(1)) bets.push_back(tier.lowestBet);
        return bets;
    }

private:
    struct Tier {
        Coins lowestBet;
        Weighted<HelmPrize> prizes;
    };
    std::vector<Tier> _tiers;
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
    // The wedges count in bets already, so their mean needs no conversion. The number of trigger
    // symbols does not change the prize.
    std::optional<double> Worth(int /*count*/) const override { return _wedges.Mean(); }

private:
    Weighted<int> _wedges;
};
const RuleFor<CompassRule> compassRule("VedozOvAzazovEvaluation");

}  // namespace
}  // namespace Services
