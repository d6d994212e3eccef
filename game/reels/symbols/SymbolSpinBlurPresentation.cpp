/*
 * Switches a symbol's renderer between its normal and its blurred sprite. Initialize remembers the
 * normal sprite and subscribes to events of two sources: the symbol itself, and the reel manager,
 * whose events concern all reels and are filtered by the symbol's parent reel.
 */
#include "game/reels/symbols/SymbolSpinBlurPresentation.h"

#include "engine/object/Described.h"
#include "engine/render/SpriteRenderer.h"
#include "game/reels/IMachine.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

DESCRIBED(SymbolSpinBlurPresentation, BaseSymbolPresentation);

void SymbolSpinBlurPresentation::Initialize(IMachine& argSlotGame) {
    BaseSymbolPresentation::Initialize(argSlotGame);
    if (!_symbolRenderer) _symbolRenderer = Get<Engine::SpriteRenderer>();
    // Whatever the renderer shows at this moment becomes the normal sprite, so this has to run
    // before the first blur.
    _defaultSprite = _symbolRenderer->Sprite();
    _symbol->OnPlacedInReel.Add(this, &SymbolSpinBlurPresentation::ShowBlurred);
    _symbol->Bouncing.Add(this, &SymbolSpinBlurPresentation::ShowDefault);
    // The reels start one after another, so only the symbols of this reel change.
    argSlotGame.ReelManager()->ReelSpinStarted.Add(this, [this](IReel* reel) {
        // The parent is read when the event arrives, because a pooled symbol moves between reels.
        if (_symbol->ParentReel() == reel) ShowBlurred();
    });
    argSlotGame.ReelManager()->ReelBounce.Add(this, [this](IReel* reel) {
        if (_symbol->ParentReel() == reel) ShowDefault();
    });
}

void SymbolSpinBlurPresentation::ShowBlurred() { _symbolRenderer->SetSprite(_blurredSprite); }
void SymbolSpinBlurPresentation::ShowDefault() {
    // Before Initialize has stored a sprite this does nothing, even if OnDisabled calls it.
    if (_defaultSprite) _symbolRenderer->SetSprite(_defaultSprite);
}

}  // namespace Slots
