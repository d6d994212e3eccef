/*
 * Plays free spins on several boats at once, where marks drawn after a round can bring in another
 * boat for the next. PlayBonus puts the spins of all boats into one run, round after round, and
 * WildSterns joins that run to make reels wild. The two share the number of boats through
 * BoatsAfloat in the state of the run, so it must be set before the spins of a round are played.
 * FleetRecord notes the boats and marks of each round, by which Write divides the run into rounds
 * again. The mean win is calculated from the chances of each total of marks.
 */
#include <numeric>

#include "services/backend/spins/SpinReply.h"
#include "services/backend/spins/Worth.h"
#include "services/backend/spins/rules/FreeSpins.h"
#include "services/backend/spins/rules/StackedReels.h"
#include "services/backend/spins/rules/SymbolBonus.h"

namespace Services {
namespace {

// The client has marks for so many boats, each of which is a machine of its own.
constexpr int kMostBoats = 4, kMostFleetRounds = SpinRun::kMostSpins / kMostBoats, kMostMarksARound = 5;

// A spin on each boat. These spins follow each other in the run.
struct FleetRound {
    int boats = 0, marks = 0;
    // True if the marks of this round reach a threshold. The boat itself sails from the next round
    // on, if there is one.
    bool freesBoat = false;
};

struct FleetRecord : RuleRecord {
    FreeSpinAward award;
    // Both pointers are borrowed, the thresholds from the rule, so their owners must outlive the
    // record.
    const std::vector<int>* thresholds = nullptr;
    const SpinRun* run = nullptr;
    std::array<FleetRound, kMostFleetRounds> rounds{};

    void Write(const SpinResult&, boost::json::object& reply) const override {
        boost::json::array written;
        // Neither counter starts again with a round. With 1, 1 and 2 boats, the third round takes
        // spins 2 and 3 of the run.
        int played = 0, collected = 0;
        for (const FleetRound& round : std::span(rounds).first(award.spins)) {
            boost::json::array spins;
            Coins payout = 0;
            for (int boat = 0; boat < round.boats; ++boat) {
                const SpinResult& spin = run->spins[played++];
                spins.push_back(SpinReply(spin));
                payout += spin.totalPayout;
            }
            written.push_back({{"observedCollectionSymbols", round.marks},
                               {"cumulativeCollectionSymbols", collected += round.marks},
                               {"machineActivated", round.freesBoat},
                               {"totalPayout", payout},
                               {"spinResults", std::move(spins)}});
        }
        reply["zandrelBonusResult"] = {
            {"symbolType", award.symbolType},
            {"symbolCount", award.count},
            {"totalPayout", run->totalPayout},
            {"multiplier", 1},
            {"zandrelBonusSpins", std::move(written)},
            {"collectionSymbolsToActivateMachines", boost::json::value_from(*thresholds)}};
    }
};

// PlayBonus sets this before each round, and WildSterns reads it for each window.
struct BoatsAfloat : RuleRecord {
    int count = 0;
};

// With n boats, the last n - 1 reels of each boat are wild. The client puts no marks on them.
class WildSterns : public Rule {
public:
    explicit WildSterns(const MathModel& model) : _wild(model.SymbolNamed("WILD")), _reels(model.Reels()) {
        std::iota(_reels.begin(), _reels.end(), 0);
    }

    void OnWindow(SpinResult& spin, Play&) const override {
        if (const auto reels = ReelsFor(spin.run->state.Find<BoatsAfloat>()->count); !reels.empty())
            StackReels(spin, reels, _wild);
    }

    // The mean win of one spin on one boat. Wild strips stand in for the reels that OnWindow would
    // cover, and each reel set counts by its share.
    double BoatWorth(const MathModel& model, int boats) const {
        double worth = 0;
        for (const ReelSet& set : model.reelSets) {
            ReelSet stacked = set;
            for (const int reel : ReelsFor(boats)) std::ranges::fill(stacked.strips[reel], _wild);
            worth += ShareOf(model, set) * *SpinWorth(model, stacked);
        }
        return worth;
    }

private:
    // With 5 reels and 3 boats these are reels 3 and 4, and with one boat there are none. The
    // number of boats must be at least 1.
    std::span<const int> ReelsFor(int boats) const { return std::span(_reels).last(boats - 1); }

    Symbol _wild;
    std::vector<int> _reels;
};

// Free spins on several boats at once. The marks that they collect add further boats, from the next spin on.
class FleetRule : public SymbolBonus {
public:
    // The awards are read first because the base class needs their lowest count.
    explicit FleetRule(const RuleSetup& setup) : FleetRule(setup, FreeSpinAwards(setup["zandrelBonuses"])) {}

    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        auto& record = spin.records.Keep<FleetRecord>();
        record.award = _awards.For(count, TriggerType());
        record.thresholds = &_thresholds;
        // The run begins without spins, since their number depends on the boats of each round.
        SpinRun& run = play.BeginRun(spin, Name(), _boat, 0);
        record.run = &run;
        run.Join(_sterns);
        // One pool is drawn for the whole bonus, not one for each round.
        const auto& pool = _pools[play.DrawIndex(_pools, "zandrelWatermarkPoolIndex")];

        int collected = 0;
        for (FleetRound& round : std::span(record.rounds).first(record.award.spins)) {
            // The state must be set before Finish, as the wild reels of these spins depend on it.
            round.boats = run.state.Keep<BoatsAfloat>().count = BoatsAt(collected);
            run.AddSpins(round.boats);
            play.Finish(run);
            // Marks are drawn after the spins of the round, so they cannot change the boats of
            // this round.
            round.marks = Counted(collected, pool[play.chance.Below(int(pool.size()))]);
            round.freesBoat = BoatsAt(collected += round.marks) > round.boats;
        }
        // An award has at least one spin, which FreeSpinAwards checks, so there is a last round.
        const FleetRound& last = record.rounds[record.award.spins - 1];
        play.Note(spin, "Boats", last.boats);
        play.Note(spin, "UnlockOnLastSpin", last.freesBoat);
    }

    std::string_view Name() const override { return "Fleet"; }
    std::optional<double> Worth(int count) const override {
        // BoatWorth uses the value of SpinWorth without a check, so a model that has none is
        // turned away here.
        if (!SpinWorth(_boat)) return std::nullopt;
        return _pools.Mean([&](const auto& pool) { return WorthWith(pool, _awards.For(count).spins); });
    }

private:
    FleetRule(const RuleSetup& setup, const FreeSpinAwards& awards)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), awards.Fewest()),
          _awards(awards),
          _boat(setup.ModelIn("mathModelIdToSpin")),
          _sterns(_boat),
          _firstBoats(setup.Number("startingActiveMachines")),
          _thresholds(boost::json::value_to<std::vector<int>>(setup["requiredObservedWatermarks"])),
          _pools(setup["zandrelWatermarkPool"], [](const boost::json::object& pool) {
              return boost::json::value_to<std::vector<int>>(pool.at("values"));
          }) {
        Require(setup.IsBaseGame(), "only a paid spin can start it");
        Require(_boat.scatters.IsEmpty() && !_boat.paylines.empty() && !_boat.cascades,
                "only lines are booked");
        // Each threshold adds one boat, so this sum is the highest number of boats. The rounds are
        // limited on the assumption that it is at most kMostBoats, and ReelsFor needs enough reels
        // for it.
        Require(
            _firstBoats > 0 && _firstBoats + std::ssize(_thresholds) <= std::min(kMostBoats, _boat.Reels()),
            "too few or too many machines");
        // Finds a pair that does not rise. BoatsAt(0) also refuses a first threshold of 0, which
        // would add a boat before the first mark.
        Require(std::ranges::adjacent_find(_thresholds, std::greater_equal()) == _thresholds.end() &&
                    BoatsAt(0) == _firstBoats,
                "each machine needs more marks than the one before");
        // The record has room for so many rounds, and its reply states a multiplier of 1.
        for (const auto& award : setup["zandrelBonuses"].as_array())
            Require(award.at("spinsAwarded").to_number<int>() <= kMostFleetRounds &&
                        MemberOr(award.as_object(), "multiplier", 1) == 1,
                    "an award of too many spins, or with a multiplier");
        for (const auto& pool : _pools.Values())
            Require(
                !pool.empty() && std::ranges::min(pool) >= 0 && std::ranges::max(pool) <= kMostMarksARound,
                "a spin with too few or too many marks");
    }

    // Counts the thresholds reached. With one boat at first and thresholds of 5 and 12, 4 marks
    // give 1 boat, 5 give 2 and 12 give 3.
    int BoatsAt(int collected) const {
        return _firstBoats + int(std::ranges::upper_bound(_thresholds, collected) - _thresholds.begin());
    }
    // Counts no more marks than the next boat needs, so that its panel reaches 0 exactly, and none after the
    // last boat.
    int Counted(int collected, int drawn) const {
        // With 4 marks collected, a next threshold of 5 and 3 drawn, just 1 is counted.
        const auto next = std::ranges::upper_bound(_thresholds, collected);
        return next == _thresholds.end() ? 0 : std::min(drawn, *next - collected);
    }

    // Goes through the rounds with the chance of each total of marks, and adds the worth of the
    // boats that such a total has afloat. From a total of 0, a pool of 0, 1, 1 and 2 leads to 0, 1
    // and 2 with chances of 0.25, 0.5 and 0.25, if no threshold cuts them.
    double WorthWith(const std::vector<int>& pool, int spins) const {
        double worth = 0;
        std::map<int, double> chances = {{0, 1.0}};  // of the marks collected so far
        while (spins-- > 0)
            for (const auto [collected, chance] : std::exchange(chances, {})) {
                worth += chance * BoatsAt(collected) * _sterns.BoatWorth(_boat, BoatsAt(collected));
                for (const int drawn : pool)
                    chances[collected + Counted(collected, drawn)] += chance / double(pool.size());
            }
        return worth;
    }

    FreeSpinAwards _awards;
    const MathModel& _boat;
    WildSterns _sterns;
    int _firstBoats;
    std::vector<int> _thresholds;
    Weighted<std::vector<int>> _pools;
};
const RuleFor<FleetRule> fleetRule("ZandrelEvaluation");

}  // namespace
}  // namespace Services
