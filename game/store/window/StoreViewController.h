#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/core/events/EventChannels.h"
#include "game/state/GameLocation.h"
#include "game/state/UIAction.h"
#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Button;
}

namespace Slots {

class StoreWindowSetup;
class TopBarController;

// The coin store. It becomes visible when the backend has sent its layout and the app store its prices, and
// is put together from the pieces that the layout names.
class StoreViewController : public Overlay {
public:
    using Finished = std::function<void(bool success)>;

    void Show(UIAction uiAction, Engine::Ref<TopBarController> topBar);

    // Checks first that the league's bonus is still the one that the cells show. `cellGO` and `callback` may
    // be null; the callback runs exactly once.
    void ProcessPurchase(const std::string& shortCode, const Engine::SceneObject* cellGO, Finished callback);
    static void HandlePurchaseCell(const std::string& shortCode, Finished callback);

    void RefreshStoreCells();  // builds the cells from a new layout
    void RefreshStoreAfterAnnuity(bool /*success*/) { RefreshStoreCells(); }

    void BackButtonPressed();
    void HidePrompt(bool forceClose);

    void LeagueBadgeSoundTrigger();

    bool blockSoftBackButton() const override { return true; }  // handles the back key itself
    void OverlayStart() override {}  // opens when its goods have come
    void OverlayUpdate() override;
    void OnDestroyed() override;

private:
    Engine::Routine Load();
    void UpdateStoreIfRequired();
    void StoreUpdated(bool success);
    void ConstructStoreDisplay();
    void GiveUp();

    Engine::Ref<StoreWindowSetup> windowSetup;
    Engine::Ref<Engine::Button> backButton;
    Engine::Ref<Engine::SceneObject> darkBackdrop;
    Engine::OptionalRef<Engine::SceneObject> annuityStoreOffer;
    std::shared_ptr<EventIdentifier> onCloseStoreEvent;
    AUTHORED(StoreViewController, windowSetup, backButton, darkBackdrop, annuityStoreOffer, onCloseStoreEvent,
             Show, RefreshStoreAfterAnnuity, LeagueBadgeSoundTrigger)

    Engine::Ref<TopBarController> topBarController;
    GameLocation _lastLocation{};
    Engine::RoutineHandle _loading;
    bool _hasLayout = false, _isShown = false, _hasFailed = false, hasLeft = false;
};

}  // namespace Slots
