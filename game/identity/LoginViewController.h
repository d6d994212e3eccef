#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string_view>

#include "game/core/events/EventChannels.h"
#include "game/core/tasks/TaskExtensions.h"
#include "game/identity/IIdentityBroadcaster.h"
#include "game/state/GameConfigs.h"
#include "game/state/player/ILoginScreen.h"
#include "game/ui/dialogs/Overlay.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Engine {
class CanvasGroup;
}
namespace Services {
class LogEventResponse;
}

namespace Slots {

// Logs the player in, as the guest of this device or with a Facebook account. The screen stays invisible as
// long as nothing has to be asked. If the Facebook account belongs to another player, the player chooses
// whose progress to keep.
class LoginViewController : public Engine::Component, public ILoginScreen {
public:
    void StartLogin();
    void ShowLogin();  // shows the screen with its two buttons
    void ConnectInPlace() override;

    std::optional<bool> LoginSuccess;  // empty until the login has ended
    bool SuccessfullyLoggedIn() const { return LoginSuccess.value_or(false); }
    bool IsLoggingIn() const override { return Host().IsActive() && LoginSuccess != false; }

    void GuestButtonPressed();
    void FacebookButtonPressed();

    void ShowForceUpgradePrompt();
    bool ShowPromptValid();  // returns true if no prompt is open; the caller must open one then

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
    void ShowPrompt(const std::function<void()>& show);  // does nothing if a prompt is open
    void ShowConnectionProblem();
    void ShowIndicator(bool isWanted);
    void SetButtonsEnabled(bool enabled) { _setButtonsEnabledEvent(enabled); }

    Engine::Ref<Engine::SceneObject> LoginViewParticles;
    Engine::Ref<Engine::CanvasGroup> LoginCanvasGroup;
    BoolVexelEvent _setButtonsEnabledEvent;
    std::shared_ptr<BoolEventIdentifier> _loginSuccessEventIdentifier;  // carries whether data was merged

    bool IdentityInitialized = false;
    bool _isManualLogin = false;  // true if the player has asked for the Facebook login
    bool _hasLinkedAnew = false;
    bool _isRewardShown = false;

    bool isAccountConflictEncountered = false;
    bool dataMergingInProgress = false;
    // True if the backend has reported a merge, but the identity service has not sent its
    // `UserDataTransferKit` yet.
    bool NeedToFinishUpMerging = false;
    std::optional<UserDataTransferKit> _transferKit;
    GSGameState guestState, facebookState;
    Overlay::OverlayResultButtonType conflictResult = Overlay::RightOrCenter;

    bool visible = false, showLoadingIndicator = false;
    bool showingPrompt = false, shownGuardPrompt = false;
    // True while the open prompt offers to continue with a damaged account.
    bool _offersRestOfAccount = false;

    AUTHORED(LoginViewController, LoginViewParticles, LoginCanvasGroup, _setButtonsEnabledEvent,
             _loginSuccessEventIdentifier, GuestButtonPressed, FacebookButtonPressed)

    PushedProtocol _protocol;
};

}  // namespace Slots
