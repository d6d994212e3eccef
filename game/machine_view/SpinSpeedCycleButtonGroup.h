#pragma once

#include "game/ui/widgets/CycleButtonGroup.h"

namespace Slots {

// Lets players with the required league speed up their machines. Content has a button for each speed,
// beginning with the normal one.
class SpinSpeedCycleButtonGroup : public CycleButtonGroup {
public:
    void CheckForUnlocks();  // call it when the player may have unlocked a new speed

    void Initialize() override;
    void OnStarted() override { Initialize(); }

protected:
    void OnButtonTapped() override;
    bool ShouldCycleButton() override;

private:
    struct SpinSpeedData {
        float _spinSpeed;        // factor on the game's time
        const char* _audioName;  // sound when this speed is selected
    };
    void AllButtonsEnabled(bool enabled);

    Engine::Ref<Engine::SceneObject> _buttonGroup;  // hidden while there is only one speed
    AUTHORED(SpinSpeedCycleButtonGroup, _buttonGroup)

    std::vector<SpinSpeedData> _spinSpeeds;
};

}  // namespace Slots
