#pragma once

#include "game/free_spins/scatter/BaseScatterController.h"

namespace Engine {
class Animator;
}

namespace Slots {

// Makes the landing of each further scatter more impressive, as long as enough of them can still land. The
// symbol's animator has a layer for each of these steps, with a name that contains "Tier".
class ScatterLandTieredPresentation : public BaseScatterController {
public:
    void HandleSymbolLanded(std::uint32_t index);  // shows the landing of the symbol with this index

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
