#pragma once

#include <string_view>

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
}

namespace Slots {

// What the dialogs of the rewards share: sounds of their own, and a close button for which the back key
// stands in. They lie over each other, so the key is for the top one alone.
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
