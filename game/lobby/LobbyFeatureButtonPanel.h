#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace Engine {
class Button;
}

namespace Slots {

class AudioEvent;

// A button of the lobby that opens a feature, such as the gifts.
class LobbyFeatureButtonPanel : public Engine::Component {
public:
    void ButtonClicked();

    virtual bool CanPressButton() const;  // false while the old quay pays its hourly coins
    virtual void DidPressButton();
    virtual bool IsEnabled() const { return false; }  // true if the feature is enabled

    void OnCreated() override;
    void OnStarted() override;

private:
    Engine::Ref<Engine::Button> Button;
    std::shared_ptr<AudioEvent> ButtonSoundOverride;
    AUTHORED(LobbyFeatureButtonPanel, Button, ButtonSoundOverride)
};

}  // namespace Slots
