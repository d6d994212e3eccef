#pragma once

#include "game/bonuses/doors/LevelPick.h"
#include "game/spin_service/model/MysteryDoors.h"

namespace Engine {
class Label;
}  // namespace Engine

namespace Slots {

// Holds a prize, and with it perhaps the way up or the end. It hears only while its level and its input are
// both enabled.
class MysteryDoorPickemPick : public LevelPick {
public:
    using Prize = SpinModel::MysteryDoorPickResultPrize;

    void EnableInput(bool isEnable);
    void Select(const Prize& prize);
    void PlaySelectSound(const Prize& prize) const;
    void Reveal(const Prize& prize);  // only a disabled one opens

private:
    void Enter(State state) override;
    void SetValue(const Prize& prize);

    Engine::Ref<Engine::SceneObject> IconRootPrize, LabelRootValue;
    Engine::Ref<Engine::Label> TextValue;
    AUTHORED(MysteryDoorPickemPick, IconRootPrize, LabelRootValue, TextValue)

    bool inputEnabled = false;
};

}  // namespace Slots
