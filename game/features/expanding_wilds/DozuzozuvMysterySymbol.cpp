/*
 * Decides what is seen behind the door of a tall wild. The group hands the spin result to its
 * symbols, and each shows or hides its object by its own rule: the arrow if the spin has one, a
 * multiplier if there is none and the reel set is its own.
 */
#include "game/features/expanding_wilds/DozuzozuvMysterySymbol.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/spin_service/model/Dozuzozuv.h"
#include "game/spin_service/model/SpinResult.h"

namespace Slots {

DESCRIBED(DozuzozuvMysterySymbol, Engine::Component);
DESCRIBED(DozuzozuvArrowMysterySymbol, DozuzozuvMysterySymbol);
DESCRIBED(DozuzozuvMultiplierMysterySymbol, DozuzozuvMysterySymbol);
DESCRIBED(DozuzozuvMysterySymbolGroup, Engine::Component);

bool PointsUp(const SpinModel::SpinResult* result) {
    return result && result->DozuzozuvResult && result->DozuzozuvResult->ArrowUp == true;
}

bool DozuzozuvMysterySymbol::Initialize(const SpinModel::SpinResult& result) {
    const bool isRevealed = ShouldReveal(result);
    // Set in both cases, so that an object shown for an earlier spin disappears again.
    _bonusSymbolObject->SetActive(isRevealed);
    return isRevealed;
}

bool DozuzozuvArrowMysterySymbol::ShouldReveal(const SpinModel::SpinResult& result) const {
    return PointsUp(&result);
}

bool DozuzozuvMultiplierMysterySymbol::ShouldReveal(const SpinModel::SpinResult& result) const {
    // This only logs. The null test in the next statement keeps the multiplier hidden.
    if (!result.DozuzozuvResult) Engine::LogError("dozuzozuv result is null!");
    return result.DozuzozuvResult && result.ReelSetName == _reelSetName &&
           result.DozuzozuvResult->ArrowUp == false;
}

void DozuzozuvMysterySymbolGroup::Initialize(const SpinModel::SpinResult& result) {
    for (const auto& symbol : _dozuzozuvMysterySymbols) symbol->Initialize(result);
}

}  // namespace Slots
