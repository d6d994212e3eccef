/*
 * Reveals the symbol behind a mystery and then puts it on the reel. Reveal takes the symbol named
 * by SymbolToRevealName from the pool, so that name must be set before. The end of the animation
 * is passed on as MysteryRevealingSymbolComplete, and ReplaceSymbol is meant to follow it, since
 * it uses the symbol that Reveal prepared.
 */
#include "game/features/mystery/MysterySymbolPresentation.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "game/reels/IReel.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/reels/symbols/SymbolStateBehaviours.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(MysterySymbolPresentation, PaylineSymbolPresentation);

void MysterySymbolPresentation::Reveal() {
    HandleRevealingSymbol();
    revealedSymbol = _slotGame->SymbolPool().GetSymbol(SymbolToRevealName);
    // The revealed symbol takes over the reel, strip stop and window index of the mystery, so it
    // stands for the same place.
    revealedSymbol->SetParentReel(_symbol->ParentReel());
    revealedSymbol->SetReelStripStopIndex(_symbol->ReelStripStopIndex());
    revealedSymbol->SetReelWindowIndex(_symbol->ReelWindowIndex());
    revealedSymbol->Host().SetParent(RevealingSymbolParentTransform, Engine::Reparent::KeepLocalPlace);
    revealedSymbol->Host().SetPosition({});
    revealedSymbol->Host().SetActive(true);
    RevealingSymbolComplete.Add(this, [this](Symbol*) { MysteryRevealingSymbolComplete(this); });
}

void MysterySymbolPresentation::ReplaceSymbol() {
    // Reveal adds this listener each time, so without the removal a second reveal would report its
    // end twice.
    RevealingSymbolComplete.RemoveListenersOf(this);
    _symbol->ParentReel()->ReplaceSymbol(std::int32_t(_symbol->ReelWindowIndex()), revealedSymbol);
    revealedSymbol = nullptr;
}

void MysterySymbolPresentation::CheckContent() {
    auto* animator = Get<Engine::Animator>();
    // Without this state and its behaviour the end of the reveal would not be reported, and the
    // mystery would not be replaced.
    if (!animator || !animator->HasState("Revealing_Symbol") ||
        !animator->GetBehaviour<PaylineSymbolRevealStateMachineBehaviour>())
        throw std::runtime_error("its animator needs the state Revealing_Symbol, which tells its end");
}

}  // namespace Slots
