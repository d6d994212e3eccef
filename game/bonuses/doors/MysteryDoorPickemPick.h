#pragma once

#include "game/bonuses/doors/LevelPick.h"
#include "game/spin_service/model/MysteryDoors.h"

namespace Engine {
class Label;
}  // namespace Engine

namespace Slots {

// A pick that holds a prize, and perhaps also the way to the next level or the end of the game. It can be
// pressed only while both its level and its input are enabled.
class MysteryDoorPickemPick : public LevelPick {
public:
    using Prize = SpinModel::MysteryDoorPickResultPrize;

    void EnableInput(bool isEnable);
    void Select(const Prize& prize);
    void PlaySelectSound(const Prize& prize) const;
    void Reveal(const Prize& prize);  // opens only a disabled pick

private:
    void Enter(State state) override;
    void SetValue(const Prize& prize);

    Engine::Ref<Engine::SceneObject> IconRootPrize, LabelRootValue;
    Engine::Ref<Engine::Label> TextValue;
    AUTHORED(MysteryDoorPickemPick, IconRootPrize, LabelRootValue, TextValue)

    bool inputEnabled = false;
};

}  // namespace Slots
