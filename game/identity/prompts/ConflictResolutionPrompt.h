#pragma once

#include <memory>

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
class Label;
}  // namespace Engine

namespace Slots {

class LobbyXPController;
struct GSGameState;

// Shows the progress of the guest and of the Facebook account side by side. The player chooses which one to
// keep.
class ConflictResolutionPrompt : public Overlay {
public:
    void Show(std::shared_ptr<GSGameState> guestState, std::shared_ptr<GSGameState> facebookState);

    void OverlayAwake() override;

private:
    Engine::Ref<Engine::Button> GuestButton, FacebookButton;
    Engine::Ref<Engine::Label> TitleText, DescriptionText, GuestText, FacebookText;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    Engine::Ref<LobbyXPController> GuestXPController, FacebookXPController;
    Engine::Ref<Engine::Label> GuestCoinsText, FacebookCoinsText;

    AUTHORED(ConflictResolutionPrompt, GuestButton, FacebookButton, TitleText, DescriptionText, GuestText,
             FacebookText, DarkBackdrop, GuestXPController, FacebookXPController, GuestCoinsText,
             FacebookCoinsText, Show)
};

}  // namespace Slots
