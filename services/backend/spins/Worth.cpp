/*
 * Computes the mean win of a spin from the chances of symbols instead of by play. Lines are walked
 * symbol by symbol, ways are multiplied reel by reel, and scatters come from the distribution of
 * their count. SpinWorth joins these in bets and answers no value where the sums do not apply.
 * LinesWorth makes no such check itself, so its callers must know what it ignores.
 */
#include "services/backend/spins/Worth.h"

#include <algorithm>

#include "services/backend/spins/Rule.h"

namespace Services {
namespace {

using SymbolMix = std::array<double, kMaxSymbols>;

// Goes through all runs of symbols that a line can show, for as long as they pay.
struct LineWalk {
    const MathModel& model;
    std::array<SymbolMix, kMaxReels> mixes;  // in reading order
    bool isFirstOfTwoSides = false;
    Symbol line[kMaxReels] = {};

    // Answers the mean worth of all that can follow the first `length` symbols. Once the run
    // cannot go on, the rest of the line does not matter and its chances add up to 1, so the pay
    // is returned as it is.
    double From(int length) {
        const int reels = model.Reels();
        if (length < reels && model.GoesOn(line, length)) {
            double sum = 0;
            for (Symbol symbol = 0; symbol < model.symbols.size(); ++symbol) {
                line[length] = symbol;
                if (mixes[length][symbol] > 0) sum += mixes[length][symbol] * From(length + 1);
            }
            return sum;
        }
        const LinePay pay = model.PayOf(line, length);
        if (!isFirstOfTwoSides || length < reels) return double(pay.worth);
        // A win over all reels counts once, so the win that the walk from the other side adds is subtracted.
        Symbol turned[kMaxReels];
        std::reverse_copy(line, line + reels, turned);
        const LinePay other = model.PayOf(turned, reels);
        // With 50 from this side and 20 from the other, 30 is returned here and the other walk
        // adds 20, which makes 50. With 20 and 50, this side gives 0.
        const bool isOneRun = pay.count == reels || other.count == reels;
        return double(isOneRun ? std::max(pay.worth, other.worth) - other.worth : pay.worth);
    }
};

// The mean win of a line, in line bets.
double OneLineWorth(const MathModel& model, const ReelSet& set, const Rows& rows) {
    LineWalk walk{model, {}, model.rightToLeft};
    for (int reel = 0; reel < model.Reels(); ++reel) {
        int stop = 0;
        for (const double share : set.StopShares(reel))
            walk.mixes[reel][set.At(reel, stop++, rows[reel])] += share;
    }
    const double fromLeft = model.leftToRight ? walk.From(0) : 0;
    if (!model.rightToLeft) return fromLeft;
    // Turns the reels in use and no more, or the empty mixes of unused reels would come to the
    // front.
    std::reverse(walk.mixes.begin(), walk.mixes.begin() + model.Reels());
    walk.isFirstOfTwoSides = false;
    return fromLeft + walk.From(0);
}

std::vector<double> ReelCountChances(const MathModel& model, const ReelSet& set, int reel,
                                     SymbolSet counted) {
    std::vector<double> chances(model.heights[reel] + 1);
    int stop = 0;
    for (const double share : set.StopShares(reel)) {
        int count = 0;
        for (int row = 0; row < model.heights[reel]; ++row) count += counted.Has(set.At(reel, stop, row));
        chances[count] += share;
        ++stop;
    }
    return chances;
}

// The number of ways of a symbol is the product of its cells on each reel.
double WaysWorth(const MathModel& model, const ReelSet& set) {
    double sum = 0;
    for (Symbol symbol = 0; symbol < model.symbols.size(); ++symbol) {
        if (!model.ordinary.Has(symbol)) continue;
        // The first reel must show the symbol itself. The step of the loop adds the wilds from the
        // second reel on, which matches PayWays.
        SymbolSet fitting = SymbolSet::Of(symbol);
        double ways = 1;
        for (int reel = 0; reel < model.Reels(); ++reel, fitting.bits |= model.wilds.bits) {
            const auto chances = ReelCountChances(model, set, reel, fitting);
            // `ways` is the mean number of ways over the reels before. With chance chances[0] they
            // end here, with a length of `reel`.
            sum += ways * chances[0] * model.symbols[symbol].Pay(reel);
            double cells = 0;
            // As reels are independent, their means can be multiplied. Chances of 0.5, 0.3 and 0.2
            // for 0, 1 and 2 cells give a mean of 0.7.
            for (int count = 1; count < std::ssize(chances); ++count) cells += count * chances[count];
            ways *= cells;
        }
        sum += ways * model.symbols[symbol].Pay(model.Reels());
    }
    return sum / model.LineBets();
}

// Cascades, symbol multipliers on ways and a second scatter symbol are not covered by the sums, so
// such models get no exact worth.
bool IsPlain(const MathModel& model) {
    const bool multiplies = std::ranges::max(model.symbols, {}, &SymbolDetail::multiplier).multiplier > 1;
    return !model.cascades && !(model.betInterval && multiplies) && std::popcount(model.scatters.bits) <= 1;
}

std::optional<double> LinesWorthWithRules(const MathModel& model, const ReelSet& set) {
    const Rule* changing = nullptr;
    for (const Stage stage : {Stage::BeforeStops, Stage::OnWindow, Stage::AfterLines})
        for (const Rule* rule : model.rules[stage]) {
            if (!rule->ChangesPay(set)) continue;
            // The same rule may stand in several stages, but the effects of two different rules
            // are not combined.
            if (changing && changing != rule) return std::nullopt;
            changing = rule;
        }
    return changing ? changing->ChangedLinesWorth(set) : LinesWorth(model, set);
}

}  // namespace

double LinesWorth(const MathModel& model, const ReelSet& set) {
    if (model.betInterval) return WaysWorth(model, set);
    // If all stops are equally likely, so are the symbols of each row, and all lines have the same mean win.
    if (set.stopWeights.empty()) return OneLineWorth(model, set, model.paylines[0]);
    // With weighted stops the rows of a reel can differ in their mix of symbols, so each line is
    // walked.
    double sum = 0;
    for (const Rows& rows : model.paylines) sum += OneLineWorth(model, set, rows);
    return sum / model.LineBets();
}

std::vector<double> CountChances(const MathModel& model, const ReelSet& set, SymbolSet counted) {
    // Begins with the certainty of 0 symbols and takes in one reel at a time. Two reels with
    // chances 0.9 and 0.1 for 0 and 1 symbols give 0.81, 0.18 and 0.01.
    std::vector<double> chances = {1};
    for (int reel = 0; reel < model.Reels(); ++reel) {
        const auto onReel = ReelCountChances(model, set, reel, counted);
        std::vector<double> with(chances.size() + onReel.size() - 1);
        for (std::size_t before = 0; before < chances.size(); ++before)
            for (std::size_t added = 0; added < onReel.size(); ++added)
                with[before + added] += chances[before] * onReel[added];
        chances = std::move(with);
    }
    return chances;
}

std::optional<double> SpinWorth(const MathModel& model, const ReelSet& set) {
    const auto lines = IsPlain(model) ? LinesWorthWithRules(model, set) : std::nullopt;
    if (!lines) return std::nullopt;
    double worth = *lines;
    if (model.scatters.IsEmpty()) return worth;
    // IsPlain lets at most one scatter symbol through, so the lowest bit is the only one.
    const SymbolDetail& scatter = model.symbols[std::countr_zero(model.scatters.bits)];
    int count = 0;
    for (const double chance : CountChances(model, set, model.scatters))
        worth += chance * scatter.Pay(count++) * model.scatterMultiplier / model.LineBets();
    return worth;
}

std::optional<double> SpinWorth(const MathModel& model) {
    double sum = 0;
    for (const ReelSet& set : model.reelSets) {
        if (set.weight == 0) continue;
        const auto worth = SpinWorth(model, set);
        // A single set without a value leaves the whole without one, as a partial sum would look
        // like a low return.
        if (!worth) return std::nullopt;
        sum += ShareOf(model, set) * *worth;
    }
    return sum;
}

double ShareOf(const MathModel& model, const ReelSet& set) {
    double weights = 0;
    // Summed as double, so that the division keeps its fraction. At least one set must have a
    // weight.
    for (const ReelSet& any : model.reelSets) weights += any.weight;
    return set.weight / weights;
}

}  // namespace Services
