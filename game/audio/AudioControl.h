#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Button;
}

namespace Slots {

class AudioEvent;

// Plays a sound when its object is enabled, or when its button is clicked.
class AudioControl : public Engine::Component {
public:
    void TriggerAudio();

    void OnEnabled() override;
    void OnStarted() override;

private:
    void OnButtonClicked();

    std::shared_ptr<AudioEvent> audioEventRef;
    bool bOnEnable = false, bOnClick = false;
    Engine::Ref<Engine::Button> ButtonObject;

    AUTHORED(AudioControl, audioEventRef, bOnEnable, bOnClick, TriggerAudio)
};

}  // namespace Slots
