/*
 * Passes two occasions, the enabling of the object and a click on its button, to `AudioManager`,
 * each behind its own flag; without a button, only enabling or a direct `TriggerAudio` plays the
 * event.
 */
#include "game/audio/AudioControl.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(AudioControl, Component);

void AudioControl::OnStarted() {
    ButtonObject = Get<Engine::Button>();
    if (ButtonObject) ButtonObject->OnClick().Add(this, &AudioControl::OnButtonClicked);
}

void AudioControl::OnEnabled() {
    if (bOnEnable) TriggerAudio();
}

void AudioControl::OnButtonClicked() {
    if (bOnClick) TriggerAudio();
}

void AudioControl::TriggerAudio() {
    if (audioEventRef) AudioManager::Instance()->Trigger(audioEventRef);
}

}  // namespace Slots
