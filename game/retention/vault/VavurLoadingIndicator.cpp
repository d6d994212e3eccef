#include "engine/object/Described.h"
#include "game/core/events/AnimatorStates.h"
#include "game/machine_view/VavurController.h"
#include "game/state/GameState.h"
#include "game/state/player/VavurEngine.h"
#include "game/ui/dialogs/Overlay.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

// Replaces the loading indicator while gifts or invitations are sent: the vault throws one of them into the
// air. It closes when both the animation and the request have ended. If the request takes longer, the normal
// indicator is shown until then. `Overlays` opens it by its name.
class VavurLoadingIndicator : public Overlay {
public:
    void Show(bool invite) {
        GiftBoxMesh->SetActive(!invite);
        InviteIcon->SetActive(invite);
        VavurController->Button->SetInteractable(false);
        HearStateEntries(*GiftAnimator, this, &VavurLoadingIndicator::OnGiftSent);
        StartRoutine(SendGift());
    }

    void Hide(std::function<void()> whenHidden) {
        didHide = std::move(whenHidden);
        TryToHide();
    }

private:
    Engine::Routine SendGift() {
        co_await Engine::Seconds(0.15);
        const auto& vault = TheGameState().VavurEngine;
        if (const int fill = vault ? vault->VavurState : 0;
            fill > 0 && fill <= std::ssize(VavurAnimationSpeed))
            GiftAnimator->SetSpeed(VavurAnimationSpeed[fill - 1]);
        GiftAnimator->Play("SendGiftAnimation");
    }

    void OnGiftSent(const Engine::StateInfo&) {
        GiftAnimator->SetSpeed(1);
        Visuals->SetActive(false);
        if (!TryToHide()) Overlays::ShowLoadingIndicatorOverlay();
    }

    bool TryToHide() {
        if (++hideValue < 2) return false;
        Overlays::HideLoadingIndicatorOverlay();
        DidDismiss();
        if (didHide) didHide();
        return true;
    }

    Engine::Ref<Engine::SceneObject> Visuals, GiftBoxMesh, InviteIcon;
    Engine::Ref<Slots::VavurController> VavurController;
    Engine::Ref<Engine::Animator> GiftAnimator;
    std::vector<float> VavurAnimationSpeed;  // indexed by fill state, beginning with the second
    AUTHORED(VavurLoadingIndicator, Visuals, GiftBoxMesh, InviteIcon, VavurController, GiftAnimator,
             VavurAnimationSpeed, Show, Hide)

    int hideValue = 0;
    std::function<void()> didHide;
};

DESCRIBED(VavurLoadingIndicator, Overlay);

}  // namespace Slots
