#pragma once

#include "game/ui/widgets/CycleButtonGroup.h"

namespace Slots {

// Lets machines run faster, for players whose league allows it. Content has a button for each speed, the
// usual one first.
class SpinSpeedCycleButtonGroup : public CycleButtonGroup {
public:
    void CheckForUnlocks();  // whenever the player may have got a new speed

    void Initialize() override;
    void OnStarted() override { Initialize(); }

protected:
    void OnButtonTapped() override;
    bool ShouldCycleButton() override;

private:
    struct SpinSpeedData {
        float _spinSpeed;        // how fast time goes
        const char* _audioName;  // heard when it is chosen
    };
    void AllButtonsEnabled(bool enabled);

    Engine::Ref<Engine::SceneObject> _buttonGroup;  // hidden while there is nothing to choose
    AUTHORED(SpinSpeedCycleButtonGroup, _buttonGroup)

    std::vector<SpinSpeedData> _spinSpeeds;
};

}  // namespace Slots
