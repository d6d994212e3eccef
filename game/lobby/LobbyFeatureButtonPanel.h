#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace Engine {
class Button;
}

namespace Slots {

class AudioEvent;

// A button of the lobby that leads to a feature of its own, such as the gifts.
class LobbyFeatureButtonPanel : public Engine::Component {
public:
    void ButtonClicked();

    virtual bool CanPressButton() const;  // not while the old quay pays its hourly coins
    virtual void DidPressButton();
    virtual bool IsEnabled() const { return false; }  // the feature is switched on

    void OnCreated() override;
    void OnStarted() override;

private:
    Engine::Ref<Engine::Button> Button;
    std::shared_ptr<AudioEvent> ButtonSoundOverride;
    AUTHORED(LobbyFeatureButtonPanel, Button, ButtonSoundOverride)
};

}  // namespace Slots
