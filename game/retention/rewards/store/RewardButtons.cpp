// The buttons that open the rewards store and the purchase history. They remove themselves if the rewards are
// disabled.
#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "game/core/events/EventChannels.h"
#include "game/lobby/LobbyAsLeft.h"
#include "game/lobby/filters/LobbyFilterButton.h"
#include "game/retention/rewards/RewardRequests.h"
#include "game/retention/rewards/RewardTools.h"
#include "game/state/GameState.h"
#include "game/state/player/Credit.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {
namespace {

// Belongs to the lobby's tab of the rewards store. It also opens the store if the player has left a machine
// for it.
class RealRewardsStoreButton : public Engine::Component {
public:
    void OnButtonClicked() { RealWorldRewardUtils::StoreEntryPoint = "SideBar"; }

    void OnEnabled() override {
        if (TheGameState().RealWorldRewardsEnabled) {
            if (std::exchange(TheGameState().GotoRewardsStore, false)) StartRoutine(OpenSoon());
            return;
        }
        // Another account on this device may have selected this tab.
        std::string& selected = LobbyAsLeft::Instance()->selectedTab;
        if (selected == Host().Name()) selected.clear();
        Engine::Destroy(&Host());
    }

private:
    Engine::Routine OpenSoon() {
        co_await Engine::Seconds(0.1);
        if (TheGameState().RealWorldRewardsEnabled) filterButton->FilterSelected();
    }

    Engine::Ref<LobbyFilterButton> filterButton;
    AUTHORED(RealRewardsStoreButton, filterButton, OnButtonClicked)
};
DESCRIBED(RealRewardsStoreButton, Engine::Component);

// Belongs to the other buttons that open the store, in the lobby or in a machine.
class LoadRealWorldRewards : public Engine::Component {
public:
    void LoadRewardsView(bool ShowAboutRealWorldRewards) {
        if (IsAMachineBusy()) return;
        RealWorldRewardUtils::StoreEntryPoint = RWREntryPointTag;
        if (ShowAboutRealWorldRewards)
            Overlays::ShowInGameAboutRealWorldRewardsPrompt(LoadRealWorldRewardsIdentifier);
        else
            SendTo(LoadRealWorldRewardsIdentifier);
    }

    void OnEnabled() override {
        if (!TheGameState().RealWorldRewardsEnabled) Engine::Destroy(&Host());
    }

private:
    std::shared_ptr<EventIdentifier> LoadRealWorldRewardsIdentifier;
    std::string RWREntryPointTag;  // the name of this button in reports
    AUTHORED(LoadRealWorldRewards, LoadRealWorldRewardsIdentifier, RWREntryPointTag, LoadRewardsView)
};
DESCRIBED(LoadRealWorldRewards, Engine::Component);

class LoadRealWorldRewardsHistory : public Engine::Component {
public:
    void LoadHistoryView() {
        if (_loading.IsRunning()) return;
        RewardTools::PlaySound("rwr_store_purchase_history_button_event");
        Overlays::ShowLoadingIndicatorOverlay();
        // The routine does not belong to the button, because the indicator has to disappear even if the store
        // closes meanwhile.
        _loading = OverlayManager::Instance()->StartRoutine(RealWorldRewardUtils::GetItemHistory(
            [button = Engine::Ref(this)](RewardHistory history) {
                Overlays::HideLoadingIndicatorOverlay();
                if (!button) return;
                Overlays::ShowRealWorldRewardsHistory(std::move(history));
                button->_detailsRecieved();
            },
            [](const std::string&) {
                Overlays::HideLoadingIndicatorOverlay();
                Overlays::ShowGenericePrompt("Error", "Unable to retrieve purchase history please try again");
            }));
    }

private:
    Engine::Event<> _detailsRecieved;
    AUTHORED(LoadRealWorldRewardsHistory, _detailsRecieved, LoadHistoryView)

    Engine::RoutineHandle _loading;
};
DESCRIBED(LoadRealWorldRewardsHistory, Engine::Component);

}  // namespace
}  // namespace Slots
