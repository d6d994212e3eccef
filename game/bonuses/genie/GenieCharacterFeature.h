/*
 * Gives the bonuses and dialogs one shared genie through a static reference, so they reach him
 * without holding the feature itself. The active flag is kept per instance and has no part in that
 * access: GenieCharacter() returns the same reference whether the feature is active or not.
 */
#pragma once

#include "game/bonuses/genie/GenieCharacterController.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/slot/IFeature.h"

namespace Slots {

class GenieCharacterFeatureConfig : public BaseMachineConfig {
public:
    Engine::Ref<GenieCharacterController> CharacterControllerPrefab;
    AUTHORED(GenieCharacterFeatureConfig, CharacterControllerPrefab)
};

// Makes the machine's one genie, whom all its bonuses and dialogs share.
class GenieCharacterFeature : public Engine::Component, public IFeature {
public:
    static Engine::Ref<GenieCharacterController> GenieCharacter() { return _genieCharacter; }

    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    bool IsActive() const override { return _isActive; }
    void Activate() override { _isActive = true; }
    void Deactivate() override { _isActive = false; }

private:
    // Belongs to the class, not to an instance, and is an empty reference until it is assigned.
    static inline Engine::Ref<GenieCharacterController> _genieCharacter;
    bool _isActive = false;
};

}  // namespace Slots
