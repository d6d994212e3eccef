/*
 * Connects the lobby's gift button with the gifting overlay and keeps the number on its bubble
 * current. A press goes to the message hub first, and the overlay opens only if the hub's answer
 * approves it. In each frame the panel compares the number of waiting gifts with the last one
 * shown, and it brings the gifting view back if the game state asks for it.
 */
#include "engine/object/Described.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IInboxAccess.h"
#include "game/lobby/LobbyFeatureButtonPanel.h"
#include "game/machine_view/SlotsCentralMessageDispatch.h"
#include "game/social/gifting/GiftingOverlay.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/GiftingRecords.h"
#include "game/state/social/NotificationData.h"
#include "game/ui/badges/NotificationBubble.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

// The button for gifts in both lobbies, with the number of waiting gifts.
class GiftingButtonPanel : public LobbyFeatureButtonPanel {
public:
    bool IsEnabled() const override { return GiftingConfig::Read().enabled; }

    void DidPressButton() override {
        using Hub = SlotsCentralMessageDispatch;
        Hub::Instance()->DispatchIntentionWithExplicitEventAction(
            Hub::UI_GIFTING, Hub::EVENT_GIFTING, [this](const std::string& approval) {
                // The answer can come after something else has opened, so the overlays are checked
                // here and not at the press. The base call plays the sound, which is therefore
                // heard only for an approved press.
                if (approval != Hub::EVENT_GIFTING || OverlayManager::Instance()->ShowingOverlay()) return;
                LobbyFeatureButtonPanel::DidPressButton();
                Overlays::ShowGiftingOverlay();
            });
    }

    void OnFrame() override {
        const auto& player = SlotsGSPlayerState::CurPlayerState;
        const int waiting = player ? player->GiftsRemaining() : 0;
        // The bubble is set only when the number changes: going from 3 to 4 sets it once. Without
        // a player the number is 0.
        if (std::exchange(_shown, waiting) != waiting) _bubble->Set(waiting);

        if (TheGameState().ReturnToGiftingView && !Overlays::CoverControllerIsShowing() &&
            !OverlayManager::Instance()->ShowingOverlay())
            GiftingOverlay::ReturnAfterLogin();
    }

private:
    Engine::Ref<NotificationBubble> _bubble;
    AUTHORED(GiftingButtonPanel, _bubble)

    int _shown = 0;
};
DESCRIBED(GiftingButtonPanel, LobbyFeatureButtonPanel);

}  // namespace Slots
