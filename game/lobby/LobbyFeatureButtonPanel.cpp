#include "game/lobby/LobbyFeatureButtonPanel.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LobbyFeatureButtonPanel, Component);

void LobbyFeatureButtonPanel::OnCreated() {
    Button->OnClick().Add(this, &LobbyFeatureButtonPanel::ButtonClicked);
}

void LobbyFeatureButtonPanel::OnStarted() { Button->SetInteractable(IsEnabled()); }

void LobbyFeatureButtonPanel::ButtonClicked() {
    if (CanPressButton()) DidPressButton();
}

void LobbyFeatureButtonPanel::DidPressButton() {
    if (ButtonSoundOverride)
        AudioManager::Instance()->Trigger(ButtonSoundOverride);
    else
        AudioManager::Instance()->TriggerOneShot("button_press_event");
}

}  // namespace Slots
