/*
 * Works out which cells on the reels a line result crosses, lights the winning ones and draws a
 * stroke through the line. Showing and hiding each work out the cells anew, so hiding needs the
 * same result that was shown, while its symbols are still on the reels. Symbols that are hidden
 * wait in _inactiveSymbols until the next showing that has cells tells them. The stroke gets the
 * points of the line's skittle added before it goes to _paylineStroke, and hiding removes all
 * strokes at once.
 */
#include "engine/animation/Animator.h"
#include "engine/object/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/paylines/AllWaysConfig.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/slot/paylines/PaylineSkittle.h"
#include "game/slot/paylines/PaylineStroke.h"
#include "game/slot/paylines/PaylinesConfig.h"

// How a single winning line is drawn.
namespace Slots {

using Engine::Color, Engine::Vector;

namespace {

// The text must match exactly; with any other direction, even an empty one, the line is read from
// the left.
bool IsRightToLeft(const SpinModel::PaylineResult& result) { return result.Direction == "RightToLeft"; }

}  // namespace

// Returns the cells in the reading direction of the line, so the winning ones come first.
std::vector<PaylineManager::Cell> PaylineManager::CellsOf(const SpinModel::PaylineResult& result) const {
    std::vector<Cell> cells;
    const auto& reels = _slotGame->ReelManager()->Children();
    const int count = int(reels.size());
    for (int position = 0; position < count; ++position) {
        // With 5 reels, a line from the right visits reels 4, 3, 2, 1, 0. The names below are
        // looked up by position, not by reel, so the first name then belongs to reel 4.
        const int index = IsRightToLeft(result) ? count - 1 - position : position;
        // The first reel without a row ends the line, so no cell after it is collected.
        if (!result.Payline || index >= int(result.Payline->size()) || !(*result.Payline)[index]) break;
        const auto& names = result.PaylineSymbols;
        // This reel takes no part in the win.
        if (names && position < int(names->size()) && !(*names)[position]) continue;

        const IReel& reel = *reels[index];
        const int row = *(*result.Payline)[index];
        const std::vector<Symbol*> symbols = reel.VisibleSymbols();
        if (row >= int(symbols.size()) || !symbols[row]) continue;
        // These positions include the buffer symbols before the window, but rows count from the
        // window's first symbol: with a buffer of 1, row 2 has position 3.
        const Vector place = reel.DefaultSymbolPositions()[reel.SymbolBuffer() + std::uint32_t(row)];
        cells.push_back({index, row, symbols[row], reel.Host().Area().toWorld(place)});
    }
    return cells;
}

void PaylineManager::ShowIndicatorsAndPaylines(const SpinModel::PaylineResult& currentResult,
                                               bool showPaylineIndicators) {
    const std::vector<Cell> cells = CellsOf(currentResult);
    if (cells.empty()) return;
    // The list is emptied before the symbols are called, so each entry is told once. A result
    // without cells has already returned and leaves the list waiting.
    for (const auto& symbol : std::exchange(_inactiveSymbols, {}))
        if (symbol) symbol->InvokeInactiveAwarding();

    const Color color = ColorOf(currentResult);
    // Only the winning cells are lit, but the stroke runs through all cells: with a count of 3 and
    // 5 cells, 3 light up and the stroke gets 5 points. Without indicators the count is 0, and the
    // stroke is still drawn.
    const int winning = showPaylineIndicators ? currentResult.SymbolCount.value_or(0) : 0;
    for (int i = 0; i < std::min(winning, int(cells.size())); ++i) {
        const int child = GetChildIndexFromReelRow(cells[i].reel, cells[i].row);
        // Returning here also skips the stroke, while cells that were lit before stay lit.
        if (child >= int(Children().size()))
            return Engine::LogError("Invalid children index: " + std::to_string(child) + "/" +
                                    std::to_string(Children().size()));
        Light(cells[i], *Children()[child], color);
    }
    if (_paylineStroke && !_slotGame->Config()->AllWaysConfig()) DrawStroke(currentResult, cells, color);
}

Color PaylineManager::ColorOf(const SpinModel::PaylineResult& result) const {
    const SlotGameConfig& config = *_slotGame->Config();
    // Lines take precedence if both configs are present. With neither, all components of the
    // colour are zero.
    if (config.PaylinesConfig()) return config.PaylinesConfig()->ColorOf(result.PaylineIndex.value_or(0));
    if (config.AllWaysConfig()) return config.AllWaysConfig()->InidicatorColor();
    return {0, 0, 0, 0};
}

void PaylineManager::Light(const Cell& cell, PaylineIndicator& indicator, Color color) {
    indicator.ShowAwarding(color, cell.place);
    cell.symbol->InvokeActiveAwarding();
    // If the default cycle is 2 seconds and the current one is 1, the speed is 2. A cycle time of
    // 0 cannot be divided by, so the speed stays at 1.
    if (auto* animator = cell.symbol->Get<Engine::Animator>())
        animator->SetSpeed(_cycleTime > 0 ? _defaultCycleTime / _cycleTime
                                          : 1);  // keeps the animation in step with the cycle
    else
        Engine::LogWarning("No animator found on " + cell.symbol->Host().Name());
}

void PaylineManager::HideIndicatorsAndPaylines(const SpinModel::PaylineResult& currentResult) {
    const std::vector<Cell> cells = CellsOf(currentResult);
    for (int i = 0; i < std::min(currentResult.SymbolCount.value_or(0), int(cells.size())); ++i) {
        if (PaylineIndicator* indicator = GetPaylineIndicator(cells[i].reel, cells[i].row))
            indicator->ShowNonAwarding(cells[i].symbol->Host().WorldPosition());
        _inactiveSymbols.emplace_back(cells[i].symbol);
    }
    ClearPaylineStrokes();
}

// ---- Strokes ----

void PaylineManager::DrawStroke(const SpinModel::PaylineResult& result, const std::vector<Cell>& cells,
                                Color color) {
    std::vector<Vector> places;
    for (const Cell& cell : cells) places.push_back(cell.place);
    const int index = result.PaylineIndex.value_or(0);
    const auto& config = _slotGame->Config()->PaylinesConfig();
    // This has to come before AddPayline, which extends the line from the first and last points it
    // is given, and these may belong to the skittle.
    AddSkittlePaylinePositions(index, places, IsRightToLeft(result));
    _paylineStroke->AddPayline(index, color, places, config ? config->PaylineXOffset() : 0, {}, {},
                               IsRightToLeft(result));
}

// Extends the line to its marker. The marker may stand at either end of the line.
void PaylineManager::AddSkittlePaylinePositions(int paylineIndex, std::vector<Vector>& symbolPositions,
                                                bool isRightToLeft) const {
    if (_skittles.empty()) return;
    const PaylineSkittle* skittle = GetSkittleByIndex(paylineIndex);
    if (!skittle) return Engine::LogWarning("Unable to find skittle " + std::to_string(paylineIndex));
    if (skittle->SkittleLocation() == PaylineSkittle::SkittleLocations::None)
        return Engine::LogWarning("Unknown skittle location");

    std::vector<Vector> way = skittle->GetPaylineCorrdinates();
    // The points must run the same way as the line, or the stroke would double back. With a left
    // marker whose points are at x -5 and -4, a line from the left begins -5, -4, and one from the
    // right ends -4, -5.
    if (isRightToLeft) std::ranges::reverse(way);
    const bool isLeft = skittle->SkittleLocation() == PaylineSkittle::SkittleLocations::Left;
    // The points go in front if the line starts on the marker's side (left marker and line from
    // the left, or right and right), and at the end otherwise.
    symbolPositions.insert(isLeft != isRightToLeft ? symbolPositions.begin() : symbolPositions.end(),
                           way.begin(), way.end());
}

void PaylineManager::ClearPaylineStrokes() {
    if (_paylineStroke) _paylineStroke->RemoveAllPaylines();
}

// ---- For features with large symbols ----

std::optional<std::vector<int>> PaylineManager::CanPlayAwardingAnimationForLargeSymbol(
    std::uint32_t argCenterIndex, const std::vector<Symbol*>& argLargeSymbols, float argSymbolWdith,
    float argSymbolHeight) const {
    // The result holds indices into argLargeSymbols, each at most once, of symbols whose rows
    // include the line's row on a tested reel. If there are none it is nullopt, not an empty list.
    if (!_currentPaylineResult || !_paylineEvaluation || !_currentPaylineResult->Payline) return std::nullopt;
    const auto& rows = *_currentPaylineResult->Payline;
    const int last = std::min(_currentPaylineResult->SymbolCount.value_or(0) - 1, int(rows.size()));
    // A centre of 2 and a width of 3 give reel 1. The value can be negative near the left edge, so
    // the loop starts at 0 at the lowest.
    const int first = int(argCenterIndex) - int(std::floor(argSymbolWdith / 2));

    std::vector<int> crossed;
    for (int symbol = 0; symbol < int(argLargeSymbols.size()); ++symbol) {
        // With a window index of 3 and a height of 3, top is 0 and the symbol takes rows 0 to 2;
        // row 3 is rejected below because 3 - 2 > 0.
        const float top = float(argLargeSymbols[symbol]->ReelWindowIndex()) - std::trunc(argSymbolHeight);
        for (int reel = std::max(first, 0); reel < last; ++reel) {
            const float row = float(rows[reel].value_or(-1));
            if (row < 0 || row < top || row - (argSymbolHeight - 1) > top) continue;
            crossed.push_back(symbol);
            break;
        }
    }
    if (crossed.empty()) return std::nullopt;
    return crossed;
}

}  // namespace Slots
