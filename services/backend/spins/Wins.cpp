/*
 * Finds what a window wins and refills it after a cascade. PayWindow takes the lines or the ways
 * of the model: a line is checked by its first three symbols, then read and priced from a paying
 * side, while ways are walked cell by cell from the first reel. Both end in AddWin, which appends
 * to the caller's list. Scatters are counted separately, and Refill moves the window and its tops
 * on to the next cascade.
 */
#include "services/backend/spins/Wins.h"

#include <algorithm>

namespace Services {
namespace {

// The multipliers of line, run and cells are multiplied together: a line multiplier of 2, a run
// multiplier of 3 and one cell of 2 give 12 times the payout. The plain payout is kept beside the
// total.
void AddWin(const SpinResult& spin, int index, const Rows& rows, LinePay pay, bool fromRight,
            std::vector<PaylineWin>& wins) {
    // A win from the right covers the last reels: 3 of 5 begins at reel 2.
    const int first = fromRight ? spin.model->Reels() - pay.count : 0;
    CellSet cells;
    Coins multiplier = pay.multiplier * (spin.run ? spin.run->multiplier : 1);
    for (int reel = first; reel < first + pay.count; ++reel) {
        cells.Add({reel, rows[reel]});
        multiplier *= spin.MultiplierAt({reel, rows[reel]});
    }
    const Coins payout = pay.pay * spin.LineBet();
    wins.push_back({index, pay.count, rows, cells, payout, payout * multiplier, fromRight});
}

LinePay ReadLine(const SpinResult& spin, const Window& window, const Rows& rows, bool fromRight) {
    const MathModel& model = *spin.model;
    const int reels = model.Reels();
    const bool hasMultipliers = !spin.multiplied.IsEmpty();
    Symbol line[kMaxReels];
    int multipliers[kMaxReels];
    for (int reel = 0; reel < reels; ++reel) {
        // Symbols are stored in reading order, so from the right the last reel comes first and
        // PayOf need not know the side.
        const int at = fromRight ? reels - 1 - reel : reel;
        line[at] = window[reel][rows[reel]];
        if (hasMultipliers) multipliers[at] = spin.MultiplierAt({reel, rows[reel]});
    }
    return model.PayOf(line, reels, hasMultipliers ? multipliers : nullptr);
}

void PayLines(const SpinResult& spin, const Window& window, std::vector<PaylineWin>& wins) {
    const MathModel& model = *spin.model;
    const int last = model.Reels() - 1;
    const bool paysFromLeft = model.leftToRight, paysFromRight = model.rightToLeft;
    int index = -1;
    for (const Rows& rows : model.paylines) {
        ++index;
        const auto at = [&](int reel) { return window[reel][rows[reel]]; };
        LinePay left, right;
        if (paysFromLeft && model.MayPay(at(0), at(1), at(2))) left = ReadLine(spin, window, rows, false);
        if (paysFromRight && model.MayPay(at(last), at(last - 1), at(last - 2)))
            right = ReadLine(spin, window, rows, true);
        // A win over all reels counts once, and not from each side.
        if (left.count > last || right.count > last) (left.worth < right.worth ? left : right) = {};
        // Of a full line one side at most is left here; on equal worth it is the left one.
        if (left.pay > 0) AddWin(spin, index, rows, left, false, wins);
        if (right.pay > 0) AddWin(spin, index, rows, right, true, wins);
    }
}

// Finds all ways that begin with a certain cell of the first reel.
struct WaysWalk {
    const SpinResult& spin;
    const Window& window;
    SymbolSet fitting;
    int pay, length;
    std::vector<PaylineWin>& wins;
    Rows way{};

    // Goes one reel deeper for each fitting cell and adds a win once `length` reels are covered. A
    // way takes its largest symbol multiplier, not the product: 2, 1 and 3 give 3.
    void From(int reel, int multiplier) {
        if (reel == length)
            return AddWin(spin, int(wins.size()), way, {pay, multiplier, length, pay}, false, wins);
        for (int row = 0; row < spin.model->heights[reel]; ++row) {
            if (!fitting.Has(window[reel][row])) continue;
            way[reel] = row;
            From(reel + 1, std::max(multiplier, spin.model->symbols[window[reel][row]].multiplier));
        }
    }
};

void PayWays(const SpinResult& spin, const Window& window, std::vector<PaylineWin>& wins) {
    const MathModel& model = *spin.model;
    // The extra entry past the last reel stays empty, which ends the search for the length below
    // even if the symbol is on all reels.
    std::array<SymbolSet, kMaxReels + 1> shown{};
    for (int reel = 1; reel < model.Reels(); ++reel)
        for (int row = 0; row < model.heights[reel]; ++row) shown[reel].Add(window[reel][row]);

    // Each row of the first reel starts its own walk. If three reels have 2, 1 and 3 fitting cells
    // and the fourth none, a paying symbol adds 2 x 1 x 3 = 6 wins.
    for (int row = 0; row < model.heights[0]; ++row) {
        const Symbol paying = window[0][row];
        if (!model.ordinary.Has(paying)) continue;
        SymbolSet fitting = model.wilds;
        fitting.Add(paying);
        int length = 1;
        while (shown[length].bits & fitting.bits) ++length;
        const SymbolDetail& detail = model.symbols[paying];
        if (detail.Pay(length) > 0)
            WaysWalk{spin, window, fitting, detail.Pay(length), length, wins, {row}}.From(1,
                                                                                          detail.multiplier);
    }
}

}  // namespace

void PayWindow(const SpinResult& spin, const Window& window, std::vector<PaylineWin>& wins) {
    if (spin.model->betInterval)
        PayWays(spin, window, wins);
    else
        PayLines(spin, window, wins);
}

ScatterWin CountScatters(const SpinResult& spin) {
    const MathModel& model = *spin.model;
    const CellSet cells = spin.CellsWith(model.scatters);
    if (cells.IsEmpty()) return {};
    // The symbol of the first cell sets the pay for the whole count.
    const Cell first = *cells.begin();
    const Symbol symbol = spin.window[first.reel][first.row];
    const Coins multiplier = model.scatterMultiplier * (spin.run ? spin.run->multiplier : 1);
    return {symbol, cells.Count(), model.symbols[symbol].Pay(cells.Count()) * multiplier * spin.LineBet()};
}

void Refill(const MathModel& model, const ReelSet& set, CellSet gone, Stops& tops, Window& window) {
    for (int reel = 0; reel < model.Reels(); ++reel) {
        const auto& strip = set.strips[reel];
        int to = model.heights[reel] - 1;
        // `to` is never above `from`, so no symbol is overwritten before it is read. With 3 rows
        // and row 1 gone, row 2 stays, row 0 falls to row 1, and row 0 is filled from the strip.
        for (int from = to; from >= 0; --from)
            if (!gone.Has({reel, from})) window[reel][to--] = window[reel][from];
        for (; to >= 0; --to) {
            // Goes one stop back, and from stop 0 to the end of the strip. The new top is kept for
            // the next cascade.
            tops[reel] = (tops[reel] == 0 ? int(strip.size()) : tops[reel]) - 1;
            window[reel][to] = strip[tops[reel]];
        }
    }
}

}  // namespace Services
