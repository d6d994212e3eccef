/*
 * Passes a click on the column to its listeners with the column's index, and switches button,
 * highlight and dimmer to match the choice. Initialize comes first, as it connects the button.
 */
#include "game/bonuses/haunted/ChoiceColumn.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ChoiceColumn, Component);

void ChoiceColumn::Initialize(SlotGame* slotGame) {
    _selectButton->OnClick().Add(this, [this] { HandleOnSelected(); });
    _awardPanel->Initialize(slotGame);
}

void ChoiceColumn::HandleOnSelected() {
    // Set before the event, so that listeners already find the column selected.
    IsSelected = true;
    Selected(_index);
}

void ChoiceColumn::PrepForAnimation() {
    _selectButton->SetInteractable(false);
    _highlight->SetActive(IsSelected);
    _dimmer->SetActive(!IsSelected);
    _awardPanel->PrepForRewardAnimation();
}

void ChoiceColumn::CleanUp() {
    IsSelected = false;
    _selectButton->SetInteractable(true);
    _highlight->SetActive(false);
    _dimmer->SetActive(false);
    _awardPanel->CleanUp();
}

}  // namespace Slots
