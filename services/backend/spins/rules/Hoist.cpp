#include "services/backend/spins/SlotMachine.h"
#include "services/backend/spins/SpinReply.h"
#include "services/backend/spins/rules/ExpandingWilds.h"

namespace Services {
namespace {

// Kept with each spin that shows a wild.
struct HoistRecord : RuleRecord {
    bool arrowUp = false;
    const SpinRun* ride = nullptr;  // the ride that the spin has started

    void Write(const SpinResult&, boost::json::object& reply) const override {
        auto& result = reply["dozuzozuvResult"].emplace_object();
        result["arrowUp"] = arrowUp;
        if (!ride) return;
        result["dozuzozuvBonusSpins"] = SpinsReply(*ride);
        result["totalPayout"] = ride->totalPayout;
    }
};

// Draws whether a wild reel shows an arrow. A debug spin may ask for a number of arrows in a row; this is the
// `nth`.
bool DrawsHoistArrow(const SpinResult& spin, const Odds& odds, int nth, Play& play) {
    if (const auto* forced = play.Forced("dozuzozuvBonusForceArrows"))
        if (nth <= forced->to_number<int>() && odds.chance > 0) return true;
    const CellSet wilds = spin.CellsWith(spin.model->wilds);
    for (int reel = 0; reel < spin.model->Reels(); ++reel)
        if (!wilds.OnReel(reel).IsEmpty() && odds.Happens(play.chance)) return true;
    return false;
}

// The rule for the spins on one floor above the ground.
class HoistFloor : public Rule {
public:
    HoistFloor(const RuleSetup& setup, const MathModel& base)
        : reels(base.ReelSetNamed(setup.Text("reelSetName"))),
          arrow(setup["arrowChancePerWildStack"]),
          _multiplier(setup.Number("wildMultiplier")),
          _expanding(base) {
        Require(reels.weight == 0, "a paid spin would land on the strips of a floor");
        Require(_multiplier >= 1, "a multiplier below 1");
        for (int reel = 0; reel < base.Reels(); ++reel) {
            Require(base.MostOnShow(reels, reel, base.specials) == 0, "a floor cannot present a scatter");
            Require(HasStopWithoutWild(base, reel), "a ride would never end");
        }
    }

    // A ride that has reached the limit of spins sinks to the ground.
    void BeforeStops(SpinResult& spin, Play& play) const override {
        constexpr int kLongRide = 50;
        if (spin.number + 1 < kLongRide) return;
        for (int reel = 0; reel < spin.model->Reels(); ++reel) {
            do spin.Hold(reel, play.DrawStop(reels, reel));
            while (ShowsWild(*spin.model, reel, *spin.heldStops[reel]));
        }
    }

    void OnWindow(SpinResult& spin, Play& play) const override { _expanding.OnWindow(spin, play); }

    // The arrow is written in place of the multiplier.
    void AfterLines(SpinResult& spin, Play& play) const override {
        const CellSet wilds = spin.CellsWith(spin.model->wilds);
        if (wilds.IsEmpty()) return;
        auto& record = spin.records.Keep<HoistRecord>();
        record.arrowUp = DrawsHoistArrow(spin, arrow, spin.number + 2, play);
        play.Note(spin, record.arrowUp ? "Climbs" : "Stays");
        if (record.arrowUp) return;
        for (PaylineWin& win : spin.wins) {
            CellSet plain = win.cells;
            plain.Remove(wilds);
            if (plain == win.cells) continue;
            win.compoundPayout *= _multiplier;
            play.Note(spin, "Multiplier", _multiplier);
        }
    }

    const ReelSet& reels;
    const Odds arrow;

private:
    bool ShowsWild(const MathModel& model, int reel, int stop) const {
        for (int row = 0; row < model.heights[reel]; ++row)
            if (model.wilds.Has(reels.At(reel, stop, row))) return true;
        return false;
    }
    bool HasStopWithoutWild(const MathModel& model, int reel) const {
        const auto shares = reels.StopShares(reel);
        for (int stop = 0; stop < std::ssize(shares); ++stop)
            if (shares[stop] > 0 && !ShowsWild(model, reel, stop)) return true;
        return false;
    }

    int _multiplier;
    ExpandingWilds _expanding;
};

// Wilds expand and may show an arrow, which starts a ride through several floors. An arrow leads a floor up,
// a wild without one stays, and a spin without a wild leads down. The reel sets of the floors are those of
// the base game, also in free spins.
class HoistRule : public Rule {
public:
    explicit HoistRule(const RuleSetup& setup)
        : _base(setup.machine.Base()), _arrow(setup["arrowChancePerWildStack"]), _expanding(setup.model) {
        for (const ReelSet& set : setup.model.reelSets) ExpandingWilds::RequireStacks(setup.model, set);
        for (const auto& floor : setup["floors"].as_array())
            _floors.emplace_back(RuleSetup{floor.as_object(), setup.model, setup.machine}, _base);
        Require(!_floors.empty() && _floors.back().arrow.chance == 0, "no arrow leads beyond the top floor");
    }

    void OnWindow(SpinResult& spin, Play& play) const override { _expanding.OnWindow(spin, play); }

    // There is no ride beside a scatter win or another bonus, because the client would lose one of them.
    void AfterLines(SpinResult& spin, Play& play) const override {
        if (spin.CellsWith(spin.model->wilds).IsEmpty()) return;
        auto& record = spin.records.Keep<HoistRecord>();
        record.arrowUp = !spin.scatter && spin.bonuses.empty() && DrawsHoistArrow(spin, _arrow, 1, play);
        if (record.arrowUp) spin.WinBonus(*this, 0);
    }

    void PlayBonus(SpinResult& spin, int, Play& play) const override {
        SpinRun& ride = play.BeginRun(spin, Name(), _base, 0);
        ride.playsBonuses = false;
        spin.records.Keep<HoistRecord>().ride = &ride;
        play.Note(spin, "RideWithoutLines", spin.wins.empty());
        for (int floor = 0; floor >= 0;) {
            ride.reelSet = &_floors[floor].reels;
            ride.ownRules.Clear();
            ride.Join(_floors[floor]);
            ++ride.total;
            const auto* record = play.SpinOnce(ride).records.Find<HoistRecord>();
            floor += !record ? -1 : record->arrowUp;
        }
    }

    std::string_view Name() const override { return "Ride"; }

private:
    const MathModel& _base;
    Odds _arrow;
    ExpandingWilds _expanding;
    std::vector<HoistFloor> _floors;  // the floors above the ground, from the lowest
};
const RuleFor<HoistRule> hoistRule("DozuzozuvEvaluation");

}  // namespace
}  // namespace Services
