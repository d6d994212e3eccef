#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string_view>

#include "game/core/events/EventChannels.h"
#include "game/core/tasks/TaskExtensions.h"
#include "game/identity/IIdentityBroadcaster.h"
#include "game/state/GameConfigs.h"
#include "game/ui/dialogs/Overlay.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Engine {
class CanvasGroup;
}
namespace Services {
class LogEventResponse;
}

namespace Slots {

// Logs the player in: as the guest of this device, or with his Facebook account. Nobody sees the screen as
// long as that goes without a question. Behind a Facebook account there may be another player; he then
// chooses whose progress to keep.
class LoginViewController : public Engine::Component {
public:
    void StartLogin();
    void ShowLogin();  // the screen with its two buttons

    std::optional<bool> LoginSuccess;  // none: it is not decided yet
    bool SuccessfullyLoggedIn() const { return LoginSuccess.value_or(false); }

    void GuestButtonPressed();
    void FacebookButtonPressed();

    void ShowForceUpgradePrompt();
    bool ShowPromptValid();  // true: no prompt is open, and the caller opens one now

    void OnCreated() override;
    void OnStarted() override;

private:
    // ---- Logging in ----

    void ListenForConflicts();
    void ChooseLogin();
    void LogInAsGuest();
    void LogInWithFacebook();
    void Watch(const Task<>& flow, std::function<void()> succeeded, std::function<void()> failed = {});
    void HandleError(const std::exception_ptr& error);
    void SwitchFacebookAccount();
    Engine::Routine AfterFacebookLogin();
    void MigrateFriends(std::function<void()> finished);
    void EndFacebookLogin();
    void CreditFacebookReward();
    void ReportLoginSuccess();

    // ---- Two accounts: LoginViewControllerMerge.cpp ----

    void OnAccountConflict(const NonReversibleDecisionToDeleteThisAccountAndMergeData& decision);
    void OnUserDataConflict(const UserDataTransferKit& kit);
    void AskForDataToMerge();
    void TakeDataForMerge(const Services::LogEventResponse& reply);
    void OnConflictResolved(Overlay::OverlayResultButtonType result);
    void OnConflictConfirmed(Overlay::OverlayResultButtonType result);
    void MergeData(const GSGameState& kept);
    void FinishMerge();
    void FinishMergeOrWaitForKit();
    Engine::Routine WaitForKit();
    void MergeFailed(std::string_view errorText);
    void EndMerge();

    // ---- The screen ----

    void DidDismissOverlay(Overlay& overlay, Overlay::OverlayResultButtonType result);
    void ShowPrompt(const std::function<void()>& show);  // unless one is open
    void ShowConnectionProblem();
    void ShowIndicator(bool isWanted);
    void SetButtonsEnabled(bool enabled) { _setButtonsEnabledEvent(enabled); }

    Engine::Ref<Engine::SceneObject> LoginViewParticles;
    Engine::Ref<Engine::CanvasGroup> LoginCanvasGroup;
    BoolVexelEvent _setButtonsEnabledEvent;
    std::shared_ptr<BoolEventIdentifier> _loginSuccessEventIdentifier;  // whether data were merged

    bool IdentityInitialized = false;
    bool _isManualLogin = false;  // the player has asked for Facebook
    bool _hasLinkedAnew = false;
    bool _isRewardShown = false;

    bool isAccountConflictEncountered = false;
    bool dataMergingInProgress = false;
    bool NeedToFinishUpMerging =
        false;  // the backend knows of a merge that the identity service has not told
    std::optional<UserDataTransferKit> _transferKit;
    GSGameState guestState, facebookState;
    Overlay::OverlayResultButtonType conflictResult = Overlay::RightOrCenter;

    bool visible = false, showLoadingIndicator = false;
    bool showingPrompt = false, shownGuardPrompt = false;
    bool _offersRestOfAccount = false;  // by the prompt that is open

    AUTHORED(LoginViewController, LoginViewParticles, LoginCanvasGroup, _setButtonsEnabledEvent,
             _loginSuccessEventIdentifier, GuestButtonPressed, FacebookButtonPressed)

    PushedProtocol _protocol;
};

}  // namespace Slots
