/*
 * Raises one layer of the symbol's animator according to how many scatters have landed: the first
 * landing selects layer 0, the second layer 1, and so on. The scatters of a machine share the
 * count through ScatterLandings, while each works on its own animator. The start of the reels
 * resets the count, but the layers stay until the next tier is shown or the object is enabled
 * again.
 */
#include "game/free_spins/scatter/ScatterLandTieredPresentation.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/free_spins/scatter/ScatterLandings.h"
#include "game/reels/IReel.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/MathModel.h"

namespace Slots {

DESCRIBED(ScatterLandTieredPresentation, BaseScatterController);

void ScatterLandTieredPresentation::SymbolOnLanding(Slots::Symbol* argSymbol) {
    if (SymbolTriggerCount == 0) return;
    if (!Counts(*argSymbol, FindAnticipation(_slotGame->MathModel()->Id.value_or("")))) return;
    // Names the class instead of using typeid(*this), so subclasses share one count.
    // OnReelsStarted must use the same key, or the count would never return to zero.
    auto& spin = ScatterLandings::Of(*_slotGame, typeid(ScatterLandTieredPresentation));
    const std::uint32_t landed = ++spin.SymbolLandingCounts[ScatterSymbolName];
    if (CanTriggerSymbolLand(*argSymbol->ParentReel(), ScatterSymbolName, SymbolTriggerCount, landed))
        HandleSymbolLanded(landed);
}

void ScatterLandTieredPresentation::OnReelsStarted() {
    ScatterLandings::Of(*_slotGame, typeid(ScatterLandTieredPresentation)).Reset(ScatterSymbolName);
}

// ---- The layers ----

void ScatterLandTieredPresentation::OnEnabled() {
    ClearTieredLayers();
    // Clearing also takes the weight from layer 0 if that is a tier, so it is given back here.
    _animator->SetLayerWeight(0, 1);
}

void ScatterLandTieredPresentation::HandleSymbolLanded(std::uint32_t index) {
    SetAnimatorTierLayer(int(index) - 1, 1);
}

void ScatterLandTieredPresentation::SetAnimatorTierLayer(int index, float weight) {
    // Tested before anything is cleared, so an index beyond the tiers, or the -1 from a count of
    // 0, leaves the weights as they are.
    if (_animator->LayerCount() <= 1 || !IsTier(index)) return;
    ClearTieredLayers();
    _animator->SetLayerWeight(index, weight);
}

void ScatterLandTieredPresentation::ClearTieredLayers() {
    for (int layer = 0; layer < _animator->LayerCount(); ++layer)
        if (IsTier(layer)) _animator->SetLayerWeight(layer, 0);
}

bool ScatterLandTieredPresentation::IsTier(int layer) const {
    return layer >= 0 && layer < _animator->LayerCount() &&
           _animator->LayerName(layer).find("Tier") != std::string::npos;
}

}  // namespace Slots
