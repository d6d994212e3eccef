/*
 * A feature that keeps its machine and an on/off flag. The flag changes through SetIsActive alone,
 * since Activate and Deactivate throw std::logic_error without touching it.
 */
#pragma once

#include <stdexcept>

#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"

namespace Slots {

// Not built by any configuration, because reels expand in `ExpandingReelsBonus`.
class ExpandingReelsFeature : public IFeature {
public:
    // The math model and the configuration stay unnamed because nothing here reads them.
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                    std::shared_ptr<BaseMachineConfig>) override {
        _slotGame = &slotGame;
    }
    bool IsActive() const override { return _isActive; }
    void SetIsActive(bool isActive) { _isActive = isActive; }
    void Activate() override { throw std::logic_error("ExpandingReelsFeature::Activate is not implemented"); }
    void Deactivate() override {
        throw std::logic_error("ExpandingReelsFeature::Deactivate is not implemented");
    }

private:
    Engine::Ref<SlotGame> _slotGame;
    bool _isActive = false;
};

}  // namespace Slots
