/*
 * Sometimes adds a second payout to a spin, by letting one ordinary symbol fill a block of three
 * whole reels. AfterLines decides by chance, draws the cell to grow, and fills the block in a copy
 * of the window, so that spin.window keeps what the reels showed. All lines of the copy are paid
 * on top of what the spin has already won. The record holds the cell, block, copy and wins for the
 * reply.
 */
#include <algorithm>

#include "services/backend/spins/Rule.h"
#include "services/backend/spins/SpinReply.h"
#include "services/backend/spins/Wins.h"

namespace Services {
namespace {

struct ExpansionRecord : RuleRecord {
    Cell origin;
    CellSet block;
    Window window{};
    std::vector<PaylineWin> wins;

    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        reply["expandingSymbolResult"] = {{"paylineResult", WinsReply(*spin.model, window, wins)},
                                          {"expandingSymbolPosition", PositionReply(origin)},
                                          {"payout", PayoutOf(wins)}};
        reply["reelWindowReplacementResults"] = ReplacementsReply(*spin.model, window, block);
    }
};

// When the window is paid, one of its ordinary symbols may grow over three reels, and all lines pay again.
class ExpandingSymbolRule : public Rule {
public:
    explicit ExpandingSymbolRule(const RuleSetup& setup)
        : _model(setup.model),
          _odds(setup["triggeringChance"]),
          _reels(WeightedNumbers(setup["weightedReelSelection"])) {
        Require(!_model.cascades && !_model.betInterval, "it needs lines");
        // The count equals the number of reels only if each reel is three rows high, which lets
        // DrawOrigin pick a row below kWidth on any of them.
        Require(_model.Reels() >= kWidth && std::ranges::count(_model.heights, kWidth) == _model.Reels(),
                "the big symbol is three reels wide and three rows high");
        for (const int reel : _reels.Values()) {
            Require(reel >= 0 && reel < _model.Reels(), "a reel that the machine does not have");
            // Fewer than three other symbols on show means at least one ordinary symbol at each
            // stop. DrawOrigin relies on this, as it repeats until it finds one.
            for (const ReelSet& set : _model.reelSets)
                Require(_model.MostOnShow(set, reel, {~_model.ordinary.bits}) < kWidth,
                        "a reel may show nothing that could grow");
        }
    }

    void AfterLines(SpinResult& spin, Play& play) const override {
        if (!_odds.Happens(play.chance)) return;
        auto& record = spin.records.Keep<ExpansionRecord>();
        record.origin = DrawOrigin(spin, play.chance);
        // Centres the block on the chosen reel but keeps it inside the window. With five reels,
        // reel 2 gives a block from reel 1, reel 0 one from reel 0, and reel 4 one from reel 2.
        const int first = std::clamp(record.origin.reel - 1, 0, _model.Reels() - kWidth);
        for (int reel = first; reel < first + kWidth; ++reel) record.block.Add(_model.WholeReel(reel));

        record.window = spin.window;
        for (const auto [reel, row] : record.block)
            record.window[reel][row] = spin.window[record.origin.reel][record.origin.row];
        PayWindow(spin, record.window, record.wins);
        const Coins won = PayoutOf(record.wins);
        spin.Pay(won);
        play.Note(spin, "Bloom");
        play.Note(spin, "BloomPays", double(won) / double(spin.bet));
    }

private:
    static constexpr int kWidth = 3;

    Cell DrawOrigin(const SpinResult& spin, Chance& chance) const {
        // The reel is drawn once and only the row again, so the weights of the reels hold and each
        // ordinary cell on the reel is equally likely. With a wild in row 0, rows 1 and 2 get half
        // each.
        for (const int reel = _reels.Draw(chance);;)
            if (const int row = chance.Below(kWidth); _model.ordinary.Has(spin.window[reel][row]))
                return {reel, row};
    }

    const MathModel& _model;
    Odds _odds;
    Weighted<int> _reels;
};
const RuleFor<ExpandingSymbolRule> expandingSymbolRule("ExpandingSymbolEvaluation");

}  // namespace
}  // namespace Services
