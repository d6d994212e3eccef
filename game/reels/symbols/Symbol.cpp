/*
 * Tracks where a symbol stands on its reel and raises the events that its presentations listen to.
 * Once SetParentReel has given it a reel, each SetReelWindowIndex compares the new row with the
 * visible rows of that reel and raises OnReel or OffReel to match. The Invoke methods announce the
 * moments that other code decides.
 */
#include "game/reels/symbols/Symbol.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Scenes.h"
#include "game/reels/IReel.h"
#include "game/reels/ReelMotions.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

using Engine::Component;
DESCRIBED(Symbol, Component);

Symbol& Symbol::CreateDefault(const std::string& symbolName) {
    Engine::SceneObject& object = Engine::TheScenes().Active().AddChild(symbolName);
    object.Add<Engine::SpriteRenderer>().SetColor({255, 0, 255});
    auto& symbol = object.Add<Symbol>();
    symbol._reelStripName = symbol._poolName = symbolName;
    return symbol;
}

void Symbol::Initialize(IMachine& slotGame) {
    if (!_symbolPresentation) _symbolPresentation = Get<PaylineSymbolPresentation>();
    for (BaseSymbolPresentation* presentation : Host().GetAll<BaseSymbolPresentation>())
        presentation->Initialize(slotGame);
}

// ---- Properties ----

std::int32_t Symbol::RepresentedSymbolsTall() const { return std::max(_representedSymbolsTall, 1); }
// An authored value below 1 counts as 1, so a symbol covers at least one cell.
std::int32_t Symbol::RepresentedSymbolsWide() const { return std::max(_representedSymbolsWide, 1); }
PaylineSymbolPresentation* Symbol::SymbolPresentation() const { return _symbolPresentation; }

// ---- Position ----

void Symbol::SetParentReel(IReel* reel) { _parentReel = reel; }

// The row is stored first because IsVisible reads it. With a buffer of 1 and a height of 3, moving
// through rows 0 to 4 raises OnReel at rows 1, 2 and 3, and OffReel at row 4. _hasBeenVisible
// keeps rows outside the window from raising OffReel before the symbol was seen, or a second time
// after it left.
void Symbol::SetReelWindowIndex(std::uint32_t row) {
    _reelWindowIndex = row;
    if (!_parentReel) return;
    if (IsVisible()) {
        _hasBeenVisible = true;
        OnReel();
    } else if (_hasBeenVisible) {
        InvokeOffReel();
        _hasBeenVisible = false;
    }
}

bool Symbol::IsVisible() const {
    if (!_parentReel) {
        Engine::LogWarning("Symbol missing ParentReel: " + std::to_string(_reelWindowIndex));
        return false;
    }
    const std::uint32_t first = _parentReel->SymbolBuffer();
    return _reelWindowIndex >= first && _reelWindowIndex < first + _parentReel->SymbolHeight();
}

bool Symbol::IsLanding() const { return _parentReel && _parentReel->HasSpliced(); }

std::optional<std::int32_t> Symbol::LandingReelIndex() const {
    if (!_parentReel || !_parentReel->SpinMotion()) return std::nullopt;
    // With a height of 3, one spliced symbol gives row 2 and three give row 0; a higher count
    // gives a negative row.
    return std::int32_t(_parentReel->SymbolHeight()) - _parentReel->SpinMotion()->SplicedSymbolsCount();
}

// ---- Events ----

void Symbol::InvokeOffReel() {
    OffReel();
    OffReelSymbol(this);
}
void Symbol::InvokeBouncing() {
    Bouncing();
    BouncingSymbol(this);
}
void Symbol::InvokeLanding() {
    Landing();
    LandingSymbol(this);
}
void Symbol::InvokeActiveAwarding() {
    ActiveAwarding();
    ActiveAwardingSymbol(this);
}
void Symbol::InvokeInactiveAwarding() {
    InactiveAwarding();
    InactiveAwardingSymbol(this);
}

}  // namespace Slots
