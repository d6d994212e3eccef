/*
 * Gives the lobby's buttons a common path from the click to the action: ButtonClicked asks
 * CanPressButton and then calls DidPressButton, and subclasses can replace both. The base version
 * of DidPressButton only plays a sound, so a subclass calls it in addition to opening its feature.
 */
#include "game/lobby/LobbyFeatureButtonPanel.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/lobby/LobbyViewController.h"
#include "game/lobby/old_quay/CollectCoinsController.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LobbyFeatureButtonPanel, Component);

void LobbyFeatureButtonPanel::OnCreated() {
    Button->OnClick().Add(this, &LobbyFeatureButtonPanel::ButtonClicked);
}

// Read once at the start: a feature that becomes enabled later does not wake the button by itself.
void LobbyFeatureButtonPanel::OnStarted() { Button->SetInteractable(IsEnabled()); }

void LobbyFeatureButtonPanel::ButtonClicked() {
    if (CanPressButton()) DidPressButton();
}

bool LobbyFeatureButtonPanel::CanPressButton() const {
    const auto view = LobbyViewController::Instance();
    // The instance is null unless the current lobby is a LobbyViewController. Without one there
    // are no coins to wait for.
    return !view || !view->CollectCoinsController->EarningCoins();
}

void LobbyFeatureButtonPanel::DidPressButton() {
    if (ButtonSoundOverride)
        AudioManager::Instance()->Trigger(ButtonSoundOverride);
    else
        AudioManager::Instance()->TriggerOneShot("button_press_event");
}

}  // namespace Slots
