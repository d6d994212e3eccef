/*
 * Starts a pick bonus when trigger symbols fill the first reels of a payline, and works out its
 * chance and worth. Trigger tests the window with FillsALine, and ChanceFrom puts the same test to
 * the possible stops, so both follow one definition of a win. PlayBonus draws all the prizes shown
 * and pays the leading ones, which the record then lists apart from the rest.
 */
#include <algorithm>

#include "services/backend/spins/Rule.h"

namespace Services {
namespace {

// The client's scene shows eight prizes, of which the first three are paid.
constexpr int kLinePrizesPaid = 3, kLinePrizesShown = 8;

struct LinePrizesRecord : RuleRecord {
    int symbols = 0;
    std::array<Coins, kLinePrizesShown> prizes{};

    void Write(const SpinResult&, boost::json::object& reply) const override {
        const auto firstLeft = prizes.begin() + kLinePrizesPaid;
        reply["paylineToWeightedPayoutResult"] = {
            {"triggerSymbolCount", symbols},
            {"payouts", boost::json::array(prizes.begin(), firstLeft)},
            {"nonPayingAmounts", boost::json::array(firstLeft, prizes.end())}};
    }
};

// Trigger symbols on a line, from the left, win three prizes out of eight. They do so once, even on several
// lines.
class LinePrizesRule : public Rule {
public:
    explicit LinePrizesRule(const RuleSetup& setup)
        : _model(setup.model),
          _symbols(setup.TypeIn("triggerSymbolType")),
          _count(setup.Number("requiredSymbolCount")),
          _prizes(WeightedNumbers(setup["weightedPayoutTable"], "payout")) {
        Require(setup.IsBaseGame() && !_model.paylines.empty() && !_model.cascades,
                "it needs the lines of a paid spin");
        // This also keeps the reel index within the model in FillsALine and ChanceFrom.
        Require(_count > 0 && _count <= _model.Reels(), "a line is not that long");
        // The record's array and the split in its Write are fixed by these constants, so a setup
        // with other numbers is refused.
        Require(setup.Number("numberOfPayoutTableLookups") == kLinePrizesPaid &&
                    setup.Number("numberOfNonPayingAmounts") == kLinePrizesShown - kLinePrizesPaid,
                "the player picks three of eight");
        Require(std::ranges::min(_prizes.Values()) > 0, "every pick wins");
    }

    void Trigger(SpinResult& spin, Play&) const override {
        if (FillsALine(spin.CellsWith(_symbols))) spin.WinBonus(*this, 0);
    }
    void PlayBonus(SpinResult& spin, int, Play& play) const override {
        auto& record = spin.records.Keep<LinePrizesRecord>();
        record.symbols = _count;
        // Prizes are multiples of the line bet, not of the whole bet, which is why InBets has to
        // convert them.
        for (Coins& prize : record.prizes) prize = _prizes.Draw(play.chance) * spin.LineBet();
        for (int pick = 0; pick < kLinePrizesPaid; ++pick) spin.Pay(record.prizes[pick]);
    }

    std::string_view Name() const override { return "Pickem"; }
    std::optional<double> Worth(int) const override { return InBets(_prizes.Mean()); }
    double HighestPrize() const override { return InBets(std::ranges::max(_prizes.Values())); }
    std::optional<std::vector<double>> Chances(const ReelSet& set) const override {
        // Rules in these stages could change the stops or the window, and the chance is worked out
        // from the bare strips.
        if (!_model.rules[Stage::BeforeStops].empty() || !_model.rules[Stage::OnWindow].empty())
            return std::nullopt;
        return std::vector{ChanceFrom(set, 0, {})};
    }

private:
    // Turns one prize in line bets into the worth of all the paid ones in bets: a prize of 40 with
    // 20 line bets to the bet gives 3 * 40 / 20 = 6.
    double InBets(double eachPrize) const { return kLinePrizesPaid * eachPrize / _model.LineBets(); }

    bool FillsALine(CellSet cells) const {
        // Fewer cells than the line needs cannot fill it, so the paylines are not searched then.
        return cells.Count() >= _count && std::ranges::any_of(_model.paylines, [&](const Rows& rows) {
                   int reel = 0;
                   while (reel < _count && cells.Has({reel, rows[reel]})) ++reel;
                   return reel == _count;
               });
    }

    // The chance of a line of trigger symbols, if the reels before `reel` have them in the cells `before`.
    // Only the few stops that show the symbol are followed.
    double ChanceFrom(const ReelSet& set, int reel, CellSet before) const {
        if (reel == _count) return FillsALine(before);
        double chance = 0;
        const auto shares = set.StopShares(reel);
        for (int stop = 0; stop < std::ssize(shares); ++stop) {
            CellSet cells = before;
            for (int row = 0; row < _model.heights[reel]; ++row)
                cells.AddIf(_symbols.Has(set.At(reel, stop, row)), {reel, row});
            // A stop that adds no cell is dropped, since a filled line needs a trigger symbol on
            // each of the first _count reels. If three reels each have one fitting stop with a
            // share of 0.1, the chance is 0.1 * 0.1 * 0.1 = 0.001.
            if (cells != before) chance += shares[stop] * ChanceFrom(set, reel + 1, cells);
        }
        return chance;
    }

    const MathModel& _model;
    SymbolSet _symbols;
    int _count;
    Weighted<int> _prizes;
};
const RuleFor<LinePrizesRule> linePrizesRule("PaylineToWeightedPayoutEvaluation");

}  // namespace
}  // namespace Services
