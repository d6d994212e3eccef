/*
 * Reacts to events from outside the old quay's own screen. Content can call the methods of the two
 * components, while the constants further down hand their functions over when they are constructed
 * at program start, so they work without being named anywhere else. Most of these functions act on
 * the lobby view, which they receive as an argument or fetch as the current instance.
 */
#include "engine/app/Driver.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/core/DriverAdditions.h"
#include "game/lobby/LobbyDeepLinkDelegate.h"
#include "game/lobby/LobbyViewController.h"
#include "game/lobby/old_quay/CollectCoinsController.h"
#include "game/lobby/old_quay/LobbyTileController.h"
#include "game/machine_view/SlotsCentralMessageDispatch.h"
#include "game/machine_view/TopBarController.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/store/window/StoreViewController.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"
#include "game/ui/dialogs/AfterDialog.h"
#include "game/ui/dialogs/ErrorPrompt.h"
#include "game/ui/dialogs/Overlays.h"

// Connects the old quay with the rest of the game: the sign that leads there, links, and dialogs that close
// above it.
namespace Slots {

class OldQuaySign : public Engine::Component {
public:
    void GoThere() {
        AudioManager::Instance()->TriggerOneShot("button_press_event");
        SlotsUtils::LoadScene(std::string(MasterSceneNames::s_LobbyView));
    }

    AUTHORED(OldQuaySign, GoThere)
};
DESCRIBED(OldQuaySign, Engine::Component);

// On the old quay, a link to a machine opens the machine directly. A machine without a tile, because only
// favourites are shown, opens its window as in the lobby.
class LobbyViewDeepLinkDelegate : public LobbyDeepLinkDelegate {
public:
    void HandleSpecialDeepLink(const Slots::DeepLinkData& link, UIAction uiAction) override {
        const std::string id = DeepLinkActionManager::GetParameterString(link, "id");
        const auto view = LobbyViewController::Instance();
        // A negative index means that the list does not contain the machine; 0 is its first entry
        // and counts as found.
        if (link.DeepLinkNavigationLocation == DeepLinkNavigationLocation::machine &&
            view->DataIndexForMachineName(id) >= 0) {
            Overlays::RemoveAllOverlays();
            // Returns here, so that the base class does not handle the same link a second time.
            return view->ScrollToMachineAndPlay(id);
        }
        LobbyDeepLinkDelegate::HandleSpecialDeepLink(link, uiAction);
    }

    // The quay's Facebook button does the same as a link to the login.
    void FacebookButtonPressed() {
        using Hub = SlotsCentralMessageDispatch;
        Hub::Instance()->DispatchIntentionWithExplicitEventAction(
            Hub::UI_FACEBOOK, Hub::EVENT_FACEBOOK, Engine::Tied(this, [this](const std::string& approval) {
                FacebookButtonPressedAction(approval);
            }));
    }

private:
    void FacebookButtonPressedAction(const std::string& approval) {
        // Checked when the hub answers, not at the press, because the player may have begun to
        // leave in between. The sound, too, waits for the approval.
        if (approval != SlotsCentralMessageDispatch::EVENT_FACEBOOK ||
            LobbyViewController::Instance()->IsLeaving())
            return;
        AudioManager::Instance()->TriggerOneShot("button_press_event");
        FacebookLoginAction(UIAction::Button);
    }

    AUTHORED(LobbyViewDeepLinkDelegate, FacebookButtonPressed)
};
DESCRIBED(LobbyViewDeepLinkDelegate, LobbyDeepLinkDelegate);

namespace {

const AsDialogLeaves<LobbyViewController, StoreViewController> showWhatWasBought([](auto& view, auto&, auto) {
    view.TopBar()->UpdateCoinsText();
});

// The reload also restarts the panel's clock. If the panel is disabled when the data arrives, it
// changes nothing.
const AfterDialog<LobbyViewController, StoreViewController> showHourlyCoinsAgain([](auto& view, auto&, auto) {
    view.CollectCoinsController->ReloadCollectCoinsData();
});

const AfterDialog<LobbyViewController, ErrorPrompt> goOnAfterAnError([](auto& view, auto& prompt, auto) {
    if (prompt.ErrorPromptType() == ErrorPromptType::AccountChanged) view.HandleStartUpPromptQueue();
    // A failed loading leads to the loading scene only if the prompt also asks for a reload. Error
    // types other than these two need nothing here.
    if (prompt.ErrorPromptType() == ErrorPromptType::LoadingFailed && prompt.Reload())
        view.LoadScene("LoadingView");
});

// Lets the driver find a tile by its machine's name. The list scrolls there first, because a
// machine in the data need not have a tile at the moment. The result is null without a lobby view,
// for an unknown name, or if there is still no tile after scrolling.
const DriverSteps::Addition oldQuaySteps([] {
    Engine::Driver::AddFinder([](const std::string& name) -> Engine::SceneObject* {
        const auto view = LobbyViewController::Instance();
        if (!view || view->DataIndexForMachineName(name) < 0) return nullptr;
        view->ScrollToMachine(name, false);
        LobbyTileController* tile = view->TileOf(name);
        return tile ? &tile->Host() : nullptr;
    });
});

}  // namespace
}  // namespace Slots
