#pragma once

#include "game/bonuses/haunted/AwardPanel.h"
#include "game/bonuses/haunted/HauntedBonusBeginDialogSequencer.h"

namespace Engine {
class Button;
}  // namespace Engine

namespace Slots {

// One of the choices of the haunted bonus, with the panel that counts up its award.
class ChoiceColumn : public Engine::Component {
public:
    void Initialize(SlotGame* slotGame);
    Engine::Event<int> Selected;  // with its index
    bool IsSelected = false;
    int Index() const { return _index; }

    HauntedBonusBeginDialogSequencer::Sequence AnimationSequence;
    Slots::AwardPanel& AwardPanel() const { return *_awardPanel; }
    const Slots::RewardData& RewardData() const { return _awardPanel->RewardData; }
    void SetRewardData(Slots::RewardData reward) { _awardPanel->RewardData = std::move(reward); }

    void PrepForAnimation();  // called when the player has chosen any column: the button no longer reacts
    void CleanUp();

private:
    void HandleOnSelected();

    int _index = 0;
    Engine::Ref<Slots::AwardPanel> _awardPanel;
    Engine::Ref<Engine::Button> _selectButton;
    Engine::Ref<Engine::SceneObject> _dimmer, _highlight;
    AUTHORED(ChoiceColumn, _index, _awardPanel, _selectButton, _dimmer, _highlight)
};

}  // namespace Slots
