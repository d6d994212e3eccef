/*
 * Changes a spin's result as rules ask for it, and adds up its wins. Begin comes first, and Land
 * needs the reel set to be chosen. Changes to symbols go to `window`, while `landed` keeps what
 * the reels showed.
 */
#include "services/backend/spins/SpinResult.h"

#include <algorithm>

namespace Services {

void SpinResult::Begin(const MathModel& spun, Coins totalBet, SpinRun* within) {
    model = &spun;
    bet = totalBet;
    run = within;
    // The run must already hold this spin as its last.
    number = within ? within->spins.Size() - 1 : 0;
    heldStops = {};
    stops = {};
    // Old values in `multipliers` may stay, because MultiplierAt ignores cells outside
    // `multiplied`.
    replaced = multiplied = {};
    wins.clear();
    cascades.Clear();
    scatter.reset();
    bonuses.clear();
    runs.Clear();
    opensChoice = false;
    records.Clear();
    totalPayout = 0;
}

void SpinResult::Land(int reel, int stop) {
    stops[reel] = stop;
    const Symbol* strip = reelSet->strips[reel].data();
    const int length = int(reelSet->strips[reel].size());
    for (int row = 0, rows = model->heights[reel]; row < rows; ++row) {
        landed[reel][row] = window[reel][row] = strip[stop];
        // Strips are rings: from stop 29 of 30, three rows show 29, 0 and 1.
        if (++stop == length) stop = 0;
    }
}

void SpinResult::Cover(CellSet cells, Symbol symbol) {
    for (const Cell cell : cells) window[cell.reel][cell.row] = symbol;
}

void SpinResult::Replace(CellSet cells, Symbol symbol) {
    Cover(cells, symbol);
    replaced.Add(cells);
}

void SpinResult::Multiply(Cell cell, int multiplier) {
    // Reads the old multiplier before the cell is marked: 2, then 3, gives 6.
    multipliers[cell.reel][cell.row] = MultiplierAt(cell) * multiplier;
    multiplied.Add(cell);
}

void SpinResult::MultiplyLines(int multiplier) {
    for (auto& win : wins) win.compoundPayout *= multiplier;
    for (int step = 0; step < cascades.Size(); ++step)
        for (auto& win : cascades[step].wins) win.compoundPayout *= multiplier;
}

Coins SpinResult::LinesPayout() const {
    Coins sum = PayoutOf(wins);
    for (const auto& step : cascades) sum += PayoutOf(step.wins);
    return sum;
}

int SpinRun::AddSpins(int count) {
    // With a total of 195 and a limit of 200, asking for 10 adds 5.
    const int added = std::clamp(count, 0, std::max(limit - total, 0));
    total += added;
    return added;
}

Coins PayoutOf(const std::vector<PaylineWin>& wins) {
    Coins sum = 0;
    for (const auto& win : wins) sum += win.compoundPayout;
    return sum;
}

}  // namespace Services
