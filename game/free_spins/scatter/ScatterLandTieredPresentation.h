#pragma once

#include "game/free_spins/scatter/BaseScatterController.h"

namespace Engine {
class Animator;
}

namespace Slots {

// Lets each scatter that lands make more of it than the one before, as long as enough of them can still come.
// The symbol's animator has a layer for each: those whose names contain "Tier".
class ScatterLandTieredPresentation : public BaseScatterController {
public:
    void HandleSymbolLanded(std::uint32_t index);  // shows the landing of the so many-th symbol

    void OnEnabled() override;

protected:
    void SymbolOnLanding(Slots::Symbol* argSymbol) override;
    void OnReelStopped(IReel*) override {}
    void OnReelsStarted() override;

private:
    bool IsTier(int layer) const;
    void SetAnimatorTierLayer(int index, float weight);
    void ClearTieredLayers();

    Engine::Ref<Engine::Animator> _animator;

    AUTHORED(ScatterLandTieredPresentation, _animator, HandleSymbolLanded)
};

}  // namespace Slots
