/*
 * Lends watermarks from a stock to symbols and takes them back when the symbols are disabled. A
 * landing symbol is told to show one and may enlarge the stock, whereas a symbol that spins past
 * asks by chance and goes without if the stock is empty. Both ways meet in `ShowWatermark`, which
 * remembers the lender for the return.
 */
#include "game/features/watermarks/WatermarkReelVisibility.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/features/watermarks/ZandrelSymbolWatermark.h"
#include "game/reels/IReel.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

DESCRIBED(WatermarkReelVisibility, BaseSymbolPresentation);

static void LayWatermarkOn(Engine::SceneObject& parent, ZandrelSymbolWatermark& watermark) {
    watermark.Host().SetParent(&parent, Engine::Reparent::KeepLocalPlace);
    watermark.Host().SetPosition({});
    watermark.Host().SetScale({1, 1});
}

// ---- The stock ----

WatermarkStock::WatermarkStock(const ZandrelSymbolWatermark& original, Engine::SceneObject& holder, int count)
    : _original(original), _holder(&holder) {
    while (count-- > 0) Add();
}

void WatermarkStock::Add() {
    _available.emplace_back(&Engine::Content::Copy(_original, _holder))->Initialize();
}

ZandrelSymbolWatermark* WatermarkStock::GetWatermark() {
    if (_available.empty()) return nullptr;
    const auto watermark = _available.front();
    _available.pop_front();
    return watermark;
}

// The watermark stays attached to its symbol, which is just being deactivated. `CleanUp` moves it back under
// the holder.
void WatermarkStock::ReturnWatermark(ZandrelSymbolWatermark* watermark) {
    if (!watermark) return;
    // This only hides the mark. It can be lent again right away, because `ShowWatermark` attaches
    // it to the new symbol wherever it was before.
    watermark->CleanUp();
    _available.emplace_back(watermark);
}

void WatermarkStock::CleanUp() {
    for (const auto& watermark : _available) LayWatermarkOn(*_holder, *watermark);
}

// ---- On a symbol ----

void WatermarkReelVisibility::ShowForLandingReel() {
    _showingForLandingReel = true;
    ShowWatermark();
}

// If a landing watermark finds none left, another one is added: it will be counted, so it must be visible.
void WatermarkReelVisibility::ShowWatermark() {
    // A symbol carries at most one watermark and has to belong to a reel. The stock found here is
    // kept, so `OnDisabled` returns the mark to the stock it came from.
    if (_watermark || !_symbol->ParentReel() || !(_lender = FindStock())) return;
    _watermark = _lender->GetWatermark();
    if (!_watermark && _showingForLandingReel) {
        _lender->Add();
        _watermark = _lender->GetWatermark();
    }
    if (!_watermark) return;
    LayWatermarkOn(_symbol->Host(), *_watermark);
    _watermark->Host().SetActive(true);
}

void WatermarkReelVisibility::OnEnabled() {
    constexpr float kChanceOfOrnament = 0.01f;
    const auto reel = _symbol ? _symbol->ParentReel() : nullptr;
    const bool rushesBy = reel && reel->CurrentMotionPhase() == ReelStates::Spinning && !_symbol->IsLanding();
    // About one in a hundred of the symbols enabled during the spin gets an ornament. Landing
    // symbols are left out, so chance adds no mark to the result.
    if (rushesBy && Engine::RandomNumber(0, 1) <= kChanceOfOrnament) ShowWatermark();
}

void WatermarkReelVisibility::OnDisabled() {
    _showingForLandingReel = false;
    // `ReturnWatermark` ignores null, so a symbol that got no mark needs no check here. Clearing
    // the pointer afterwards prevents a second return and lets the symbol borrow again.
    if (_lender) _lender->ReturnWatermark(_watermark);
    _watermark = nullptr;
}

}  // namespace Slots
