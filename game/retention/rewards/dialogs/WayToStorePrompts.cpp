// The prompts between the top bar's ruror button and the rewards store.
#include "engine/object/Described.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/core/events/EventChannels.h"
#include "game/lobby/LobbyViewController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/retention/rewards/RewardTools.h"
#include "game/retention/rewards/dialogs/RewardDialog.h"
#include "game/state/GameState.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {
namespace {

// Explains what ruror are for.
class InGameAboutRealWorldRewardsPrompt : public RewardDialog {
public:
    static constexpr const char* POPUP_TYPE = "RWB Intro";

    // The caller passes the event that opens the store. It is kept here because GoToRewardsStore
    // sends it only after the player has answered.
    void Show(std::shared_ptr<EventIdentifier> loadRealWorldRewardsIdentifier) {
        LoadRealWorldRewardsIdentifier = std::move(loadRealWorldRewardsIdentifier);
        Open(TheGameState().InLobbyScene() ? "rwr_lobby_navigation_button_event"
                                           : "rwr_window_up_sparkle_event");
        TellStep("FtueStart");
    }

    // There are three ways to the store. In a machine, LeaveGamePrompt asks for a confirmation
    // first. In a lobby that has a LobbyViewController, the player is sent to the tile lobby with
    // GotoRewardsStore set. In the remaining case the stored event opens the store directly.
    void GoToRewardsStore() {
        TellStep("ViewRewards");
        RewardTools::TellAnswer(POPUP_TYPE, "View Store");
        Leave(Left, {});
        // This returns before the sound, because LeaveGamePrompt plays the same sound once the
        // player has confirmed.
        if (!TheGameState().InLobbyScene()) return Overlays::ShowLeaveGamePrompt();
        RewardTools::PlaySound("rwr_view_rewards_button_event");
        if (const auto oldQuay = LobbyViewController::Instance()) {
            // Set before the change of lobby, so that RealRewardsStoreButton finds the flag as
            // soon as it is enabled there.
            TheGameState().GotoRewardsStore = true;  // the store is in the other lobby
            return oldQuay->GoToTileLobby();
        }
        SendTo(LoadRealWorldRewardsIdentifier);
    }

    void GoToMoreInfo() {
        RewardTools::TellAnswer(POPUP_TYPE, "Learn More");
        RewardTools::PlaySound("rwr_learn_more_button_event");
        StartRoutine(SlotsUtils::LoadHelpshift());
    }

    void CloseButtonPressed() override {
        TellStep("Dismiss");
        Leave(Close);
    }

private:
    static void TellStep(const char* action) { RewardTools::TellTutorialStep(action, "RWBStoreIntro"); }

    AUTHORED(InGameAboutRealWorldRewardsPrompt, Show, GoToRewardsStore, GoToMoreInfo)

    std::shared_ptr<EventIdentifier> LoadRealWorldRewardsIdentifier;
};
DESCRIBED(InGameAboutRealWorldRewardsPrompt, RewardDialog);

// Asks whether the player wants to leave the machine, because the rewards store is in the lobby.
class LeaveGamePrompt : public RewardDialog {
public:
    void Show() { Open("rwr_machine_confirm_popup_event"); }

    // The prompt does not open the store itself. It leaves a request in the game state, which
    // outlasts the machine's view.
    void ContinueButtonPressed() {
        ExternalDataRepository::Instance().LobbyInformation().UpdateLobbyInformation({});
        Leave(Close, "rwr_view_rewards_button_event");
        // RealRewardsStoreButton takes this flag back when it is enabled, and selects its filter
        // 0.1 seconds later. Setting it before the machine is left means that the lobby cannot
        // start without it.
        TheGameState().GotoRewardsStore = true;
        // The machine's view may already be gone, so the pointer is checked before use.
        if (const auto view = GameViewUIController::Instance()) view->LeaveAfterSpin();
    }

private:
    AUTHORED(LeaveGamePrompt, Show, ContinueButtonPressed)
};
DESCRIBED(LeaveGamePrompt, RewardDialog);

}  // namespace
}  // namespace Slots
