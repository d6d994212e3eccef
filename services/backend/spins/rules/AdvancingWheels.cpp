/*
 * Plays and values a bonus on a row of prize wheels. Each wheel draws a tier, then a whole
 * sequence of stops from that tier, and then an amount for each stop that has one. The sequence's
 * last stop either leads to the next wheel or collects. PlayBonus gathers payouts and multipliers
 * in the record, which also writes the reply, while WorthFrom follows the same path with means
 * instead of draws. The checks at construction are what let both run without bounds checks of
 * their own.
 */
#include <algorithm>
#include <span>

#include "services/backend/spins/rules/SymbolBonus.h"

namespace Services {
namespace {

// The order matters: prizes up to kBigPrize are paid in line bets, those below kAdvancePrize have
// a value and a pool, and those from kAdvancePrize on leave the wheel. The numbers are also
// indices into kWheelPrizeNames and the pools.
enum WheelPrize { kSmallPrize, kBigPrize, kMultiplierPrize, kAdvancePrize, kCollectPrize, kWheelPrizes };
constexpr struct {
    std::string_view name, pool, type;
} kWheelPrizeNames[kWheelPrizes] = {{"SMALL", "small", "payout"},
                                    {"BIG", "big", "payout"},
                                    {"MULTIPLIER", "multiplier", "multiplier"},
                                    {"ADVANCE", "advance", "advance"},
                                    {"COLLECT", "collect", "collect"}};
constexpr int kMostWheelSpins = 48;  // of all wheels together

using WheelTrack = std::vector<WheelPrize>;  // the prizes on which a wheel stops, in order

WheelTrack ReadWheelPrizes(const boost::json::value& names) {
    WheelTrack prizes;
    for (const auto& name : names.as_array()) {
        const auto* known = std::ranges::find(kWheelPrizeNames, std::string_view(name.as_string()),
                                              [](const auto& names) { return names.name; });
        // An unknown name gives the end of the table, which must be refused before its distance is
        // taken as a prize.
        Require(known != std::end(kWheelPrizeNames), "an unknown prize name");
        prizes.push_back(WheelPrize(known - kWheelPrizeNames));
    }
    return prizes;
}

// One wheel as configured: its weighted tiers of stop sequences, and a pool of amounts for each
// kind of valued prize among its slots. Pools of prizes that the wheel lacks stay unfilled, and
// Check keeps sequences from asking for them.
struct AdvancingWheel {
    AdvancingWheel(const boost::json::value& details, bool isLast)
        : tiers(details.at("weightedTrackTiers"), [](const boost::json::object& tier) {
              return Weighted<WheelTrack>(tier.at("value"), [](const boost::json::object& track) {
                  return ReadWheelPrizes(track.at("value"));
              });
          }) {
        const WheelTrack slots = ReadWheelPrizes(details.at("wheelDefinition"));
        for (const WheelPrize prize : {kSmallPrize, kBigPrize, kMultiplierPrize}) {
            if (std::ranges::count(slots, prize) == 0) continue;
            pools[prize] =
                WeightedNumbers(details.at("prizePool").at(kWheelPrizeNames[prize].pool).at("weightedPrizes"),
                                prize == kMultiplierPrize ? "value" : "payout");
            // Amounts of at least 1 also matter to WorthFrom: a sum of multipliers is then either
            // 0, when there are none, or at least 1.
            Require(std::ranges::min(pools[prize].Values()) > 0, "a prize of nothing");
        }
        for (const auto& tier : tiers.Values())
            for (const WheelTrack& track : tier.Values()) Check(track, slots, isLast);
    }

    // Accepts a sequence only if its first exit is also its last stop, which also refuses an empty
    // one. On the last wheel that exit must be COLLECT, so neither playing nor WorthFrom can run
    // past the row.
    void Check(const WheelTrack& track, const WheelTrack& slots, bool isLast) {
        const auto end = std::ranges::find_if(track, [](WheelPrize prize) { return prize >= kAdvancePrize; });
        Require(track.end() - end == 1 && !(isLast && *end == kAdvancePrize),
                "a sequence ends with its only way out, on the last wheel with COLLECT");
        for (const WheelPrize prize : track) {
            // Each payout stop uses up a slot of its own, while other prizes need just one slot
            // however often they occur. SMALL, SMALL, ADVANCE needs two SMALL slots and one
            // ADVANCE slot.
            const auto needed = prize <= kBigPrize ? std::ranges::count(track, prize) : 1;
            Require(needed <= std::ranges::count(slots, prize),
                    "a sequence needs slots that its wheel lacks");
        }
        mostSpins = std::max(mostSpins, int(track.size()));
    }

    Weighted<Weighted<WheelTrack>> tiers;
    std::array<Weighted<int>, kAdvancePrize> pools;  // payouts are line bets
    int mostSpins = 0;
};

struct AdvancingWheelsRecord : RuleRecord {
    struct Stop {
        WheelPrize prize;
        Coins value;
    };
    std::array<Stop, kMostWheelSpins> stops{};
    int spins = 0;
    Coins payouts = 0, multipliers = 0;

    // Without any multiplier the payouts count once instead of being lost to a factor of 0.
    Coins Multiplier() const { return std::max<Coins>(1, multipliers); }

    void Write(const SpinResult&, boost::json::object& reply) const override {
        boost::json::array wheels, prizes;
        for (const auto& [prize, value] : std::span(stops).first(spins)) {
            boost::json::object entry = {{"prizeName", kWheelPrizeNames[prize].name},
                                         {"prizeType", kWheelPrizeNames[prize].type}};
            if (prize < kAdvancePrize) entry["value"] = value;
            prizes.push_back(std::move(entry));
            // An exit closes the list of its wheel, and the exchange leaves an empty list for the
            // next. SMALL, ADVANCE, BIG, COLLECT becomes two lists of two prizes.
            if (prize >= kAdvancePrize) wheels.push_back(std::exchange(prizes, {}));
        }
        reply["advancingWheelBonusResult"] = {{"totalPayout", payouts * Multiplier()},
                                              {"totalBasePayout", payouts},
                                              {"totalMultiplier", Multiplier()},
                                              {"awardedPrizes", std::move(wheels)}};
    }
};

// A row of wheels. Each is spun until it leads to the next or ends the bonus; the sum of all payouts is
// multiplied by the sum of all multipliers.
class AdvancingWheelsRule : public SymbolBonus {
public:
    explicit AdvancingWheelsRule(const RuleSetup& setup)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), setup.Number("triggerSymbolCount")) {
        Require(setup.IsBaseGame() && !setup.model.betInterval, "the wheels need a paid spin on lines");
        const auto& wheels = setup["wheelDetails"].as_array();
        int mostSpins = 0;
        // Adds up the longest sequence of each wheel, as if all were played. Wheels with at most
        // 5, 6 and 4 stops need 15 places, and the limit of 48 keeps PlayBonus within the fixed
        // array of stops.
        for (const auto& details : wheels)
            mostSpins += _wheels.emplace_back(details, &details == &wheels.back()).mostSpins;
        Require(mostSpins > 0 && mostSpins <= kMostWheelSpins, "no wheel, or too many spins");
    }

    void PlayBonus(SpinResult& spin, int, Play& play) const override {
        auto& record = spin.records.Keep<AdvancingWheelsRecord>();
        for (std::size_t index = 0; index < _wheels.size(); ++index) {
            const AdvancingWheel& wheel = _wheels[index];
            const WheelTrack& track =
                Draw(Draw(wheel.tiers, index, "tierIndex", play), index, "sequenceIndex", play);
            for (const WheelPrize prize : track) {
                Coins value = prize < kAdvancePrize ? wheel.pools[prize].Draw(play.chance) : 0;
                // Payouts turn into coins here, but multipliers stay plain factors. With a line
                // bet of 5, a SMALL of 10 and a BIG of 20 add 50 and 100 coins; multipliers of 2
                // and 3 then make it 150 * 5 = 750.
                if (prize <= kBigPrize) value *= spin.LineBet();
                (prize == kMultiplierPrize ? record.multipliers : record.payouts) += value;
                record.stops[record.spins++] = {prize, value};
            }
            play.Note(spin, "WheelsSpun", double(index + 1));
            if (track.back() == kCollectPrize) break;
        }
        // Paid once after the last wheel, since a later multiplier also raises the payouts of
        // earlier wheels.
        spin.Pay(record.payouts * record.Multiplier());
        play.Note(spin, "WheelMultiplier", double(record.multipliers));
    }

    std::string_view Name() const override { return "Wheels"; }
    // WorthFrom counts in line bets, so the division turns its result into whole bets.
    std::optional<double> Worth(int) const override { return WorthFrom(0, 0, 0) / Model().LineBets(); }

private:
    // Draws a value, unless a debug spin has fixed it for this wheel.
    template <class Value>
    static const Value& Draw(const Weighted<Value>& table, std::size_t wheel, const char* member,
                             Play& play) {
        const auto* forced = play.Forced("advancingWheelConfigurations");
        const auto* settled = forced && forced->is_array() ? forced->get_array().if_contains(wheel) : nullptr;
        const auto* index =
            settled && settled->is_object() ? GivenMember(settled->get_object(), member) : nullptr;
        // Tier and sequence are looked up separately, so a debug spin may fix one and leave the
        // other to chance. The amounts from the pools are drawn in either case.
        if (!index) return table.Draw(play.chance);
        Require(index->is_int64() && index->get_int64() >= 0 && index->get_int64() < table.Size(),
                fmt::format("{} names no entry", member));
        return table[int(index->get_int64())];
    }

    // Within a given sequence of stops, payouts and multipliers are independent, so their means can be
    // multiplied.
    double WorthFrom(std::size_t index, double payouts, double multipliers) const {
        // Carries the mean sums gathered so far into each possible sequence and goes on to the
        // next wheel after ADVANCE. Taking the maximum of a mean is exact here: along a fixed path
        // the multipliers are either absent or sum to at least 1, so the maximum changes nothing
        // but an empty sum.
        const AdvancingWheel& wheel = _wheels[index];
        return wheel.tiers.Mean([&](const Weighted<WheelTrack>& tier) {
            return tier.Mean([&](const WheelTrack& track) {
                double paid = payouts, times = multipliers;
                for (const WheelPrize prize : track)
                    if (prize < kAdvancePrize)
                        (prize == kMultiplierPrize ? times : paid) += wheel.pools[prize].Mean();
                return track.back() == kAdvancePrize ? WorthFrom(index + 1, paid, times)
                                                     : paid * std::max(1.0, times);
            });
        });
    }

    std::vector<AdvancingWheel> _wheels;
};
const RuleFor<AdvancingWheelsRule> advancingWheelsRule("AdvancingWheelBonusEvaluation");

}  // namespace
}  // namespace Services
