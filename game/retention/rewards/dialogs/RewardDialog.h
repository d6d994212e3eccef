#pragma once

#include <string_view>

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
}

namespace Slots {

// The base of the rewards dialogs. It plays their sounds, and lets the back key act as the close button.
// Several dialogs can lie over each other; the key closes the top one only.
class RewardDialog : public Overlay {
public:
    virtual void CloseButtonPressed() { Leave(Close); }

    bool blockSoftBackButton() const override { return true; }
    void OnCreated() override;
    void OnFrame() override;

protected:
    void Open(std::string_view sound, bool withUsualSound = false);
    void Leave(OverlayResultButtonType result, std::string_view sound = "rwr_window_down_event");
    bool IsOnTop() const;
    bool IsLeaving() const { return _isLeaving; }

private:
    Engine::Ref<Engine::Button> CloseButton;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    AUTHORED(RewardDialog, CloseButton, DarkBackdrop, CloseButtonPressed)

    bool _isLeaving = false;
};

}  // namespace Slots
