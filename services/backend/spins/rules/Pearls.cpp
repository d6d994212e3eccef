#include <algorithm>

#include "services/backend/spins/Rule.h"
#include "services/backend/spins/SpinReply.h"
#include "services/backend/spins/Wins.h"

namespace Services {
namespace {

struct PearlsRecord : RuleRecord {
    void Write(const SpinResult&, boost::json::object& reply) const override {
        auto& result = reply["pearlBonusResult"].emplace_object();
        result["totalMultiplier"] = product;
        boost::json::array others;
        for (const Cell cell : oysters) {
            if (!landed.Has(cell)) {
                others.push_back({{"position", PositionReply(cell)}, {"value", pearls[cell.row]}});
                continue;
            }
            result["coveredMultipliedSymbolPosition"] = PositionReply(cell);
            result["coveredSymbolMultiplier"] = pearls[cell.row];
        }
        result["reelWindowMultipliers"] = std::move(others);
    }

    CellSet oysters;
    CellSet landed;  // the wild that has turned its reel wild, if any
    std::array<int, kMaxRows> pearls{};
    int product = 1;
};

bool IsWayThroughOyster(const SpinResult& spin, int reel, Symbol oyster) {
    return std::ranges::any_of(spin.wins, [&](const PaylineWin& way) {
        return way.count > reel && spin.window[reel][way.rows[reel]] == oyster;
    });
}

// If a winning way uses a wild, all wilds of that reel open and show pearls. The product of their multipliers
// multiplies all ways that reach the reel.
class PearlsRule : public Rule {
public:
    explicit PearlsRule(const RuleSetup& setup)
        : _reel(setup.ReelIn("triggerReelIndex")),
          _oyster(setup.SymbolIn("multipliedSymbolName")),
          _pearls(WeightedNumbers(setup["multiplierWeights"])) {
        Require(setup.model.betInterval.has_value(), "pearls need ways");
        Require(std::ranges::min(_pearls.Values()) >= 1, "a pearl below 1");
    }

    void AfterLines(SpinResult& spin, Play& play) const override {
        if (!IsWayThroughOyster(spin, _reel, _oyster)) return;
        auto& record = spin.records.Keep<PearlsRecord>();
        record.oysters = spin.CellsWith(SymbolSet::Of(_oyster)).OnReel(_reel);
        for (const Cell cell : record.oysters)
            record.product *= record.pearls[cell.row] = _pearls.Draw(play.chance);
        for (PaylineWin& way : spin.wins)
            if (way.count > _reel) way.compoundPayout *= record.product;
        play.Note(spin, "Pearl", record.oysters.Count());
    }

private:
    int _reel;
    Symbol _oyster;
    Weighted<int> _pearls;
};

// For free spins: a wild in a winning way first turns its whole reel wild. Without such a way nothing
// changes, because the client shows no pearls on a spin that wins nothing.
class PearlBedRule : public Rule {
public:
    explicit PearlBedRule(const RuleSetup& setup)
        : _reel(setup.ReelIn("replacementReelIndex")), _oyster(setup.SymbolIn("replacementSymbolName")) {
        Require(!setup.IsBaseGame(), "the client turns the reel in free spins only");
        for (const ReelSet& set : setup.model.reelSets)
            Require(!setup.model.CanShowTogether(set, _reel, SymbolSet::Of(_oyster), setup.model.specials),
                    "an oyster would cover a special symbol");
    }

    void OnWindow(SpinResult& spin, Play&) const override {
        const CellSet oysters = spin.CellsWith(SymbolSet::Of(_oyster)).OnReel(_reel);
        if (oysters.IsEmpty()) return;
        PayWindow(spin, spin.window, spin.wins);
        const bool opens = IsWayThroughOyster(spin, _reel, _oyster);
        spin.wins.clear();
        if (!opens) return;
        spin.records.Keep<PearlsRecord>().landed.Add(*oysters.begin());
        spin.Cover(spin.model->WholeReel(_reel), _oyster);
    }

private:
    int _reel;
    Symbol _oyster;
};

const RuleFor<PearlsRule> pearlsRule("PearlBonusEvaluation");
const RuleFor<PearlBedRule> pearlBedRule("PearlBonusEarlyEvaluation");

}  // namespace
}  // namespace Services
