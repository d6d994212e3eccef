/*
 * Runs the login screen: it chooses between a guest and a Facebook login, starts the matching task
 * and turns its result into an event, a prompt or another attempt. Both kinds of login pass
 * through Watch, which sends failures to HandleError. Prompts report back through
 * DidDismissOverlay, which continues the flow or enables the buttons again. Flags shared by these
 * steps make sure that one prompt is shown at a time and that success is not reported while a
 * reward or a merge is pending.
 */
#include "game/identity/LoginViewController.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/CanvasGroup.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/backend/GSUtils.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/facebook/Facebook.h"
#include "game/core/facebook/IFacebookWrapper.h"
#include "game/core/rest/IAuthorizationManager.h"
#include "game/core/tasks/VexelSafeAsyncManager.h"
#include "game/identity/IdentityErrors.h"
#include "game/identity/prompts/AccountDisabledPrompt.h"
#include "game/identity/prompts/ConflictConfirmationPrompt.h"
#include "game/identity/prompts/ConflictResolutionPrompt.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/Credit.h"
#include "game/state/player/IAccountManager.h"
#include "game/ui/dialogs/ErrorPrompt.h"
#include "game/ui/dialogs/LoadingIndicator.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LoginViewController, Component);

// A conflict between two accounts may still be reported in these frames.
constexpr int kFramesBeforeSuccess = 3;

void LoginViewController::OnCreated() { LoginViewParticles->SetActive(false); }

void LoginViewController::OnStarted() {
    // Dismissed overlays are reported here, and several flows below continue only from that
    // callback.
    _protocol = Overlays::PushProtocol(
        {.DidDismissOverlay = Tied(this, [this](Overlay& overlay, Overlay::OverlayResultButtonType result) {
             DidDismissOverlay(overlay, result);
         })});
}

// ---- Choosing the kind of login ----

void LoginViewController::StartLogin() {
    // LoginSuccess has three states: empty while a login runs, true after a success and false
    // after a failure.
    LoginSuccess.reset();
    _hasLinkedAnew = false;
    // Must come before the login starts, so that a conflict reported during it finds its handlers.
    ListenForConflicts();
    // ChooseLogin looks at whether the player is logged in to Facebook, so for a linked account it
    // waits for the refresh.
    if (SlotsGlobals::AccountManagerInstance->HasLinkedWithFacebook())
        Facebook::Instance().RefreshAccessToken(Tied(this, [this] { ChooseLogin(); }));
    else
        ChooseLogin();
}

void LoginViewController::ConnectInPlace() {
    // Must be set before StartLogin, because ChooseLogin reads this value to learn that the player
    // asked for Facebook.
    TheGameState().LoginState = LoginState::LoginToFacebook;
    Host().SetActive(true);
    ShowLogin();
    StartLogin();
}

void LoginViewController::ListenForConflicts() {
    // StartLogin can run repeatedly; the flag prevents the handlers from being added twice, which
    // would handle one conflict twice.
    if (std::exchange(IdentityInitialized, true)) return;
    IIdentityBroadcaster& identity = *SlotsGlobals::IdentityBroadcaster;
    identity.AccountConflictEncountered.Add(this, &LoginViewController::OnAccountConflict);
    identity.UserDataConflictEncountered.Add(this, &LoginViewController::OnUserDataConflict);
}

void LoginViewController::ChooseLogin() {
    const bool isLinked = SlotsGlobals::AccountManagerInstance->HasLinkedWithFacebook();
    // Reading the request also resets it, so a later login is not mistaken for one that the player
    // asked for.
    const bool isAsked =  // the player has asked for this login
        std::exchange(TheGameState().LoginState, LoginState::Loading) == LoginState::LoginToFacebook;
    // Decided before the login, because after a successful link the account would no longer count
    // as unlinked.
    TheGameState().facebookIncentive = !isLinked;
    // For example, an account that is linked while Facebook is logged out is at odds. It goes
    // through the Facebook login to repair that, but without the success prompt of a manual login.
    const bool areAtOdds = isLinked != Facebook::Instance().UserLoggedIn();
    _isManualLogin = isAsked && !areAtOdds;
    if (_isManualLogin || areAtOdds)
        LogInWithFacebook();
    else
        LogInAsGuest();
}

void LoginViewController::GuestButtonPressed() {
    AudioManager::Instance()->Trigger("button_press_event");
    LogInAsGuest();
}
void LoginViewController::FacebookButtonPressed() {
    AudioManager::Instance()->Trigger("button_press_event");
    LogInWithFacebook();
}

// ---- As a guest ----

void LoginViewController::LogInAsGuest() {
    LoginSuccess.reset();
    ShowIndicator(true);
    SetButtonsEnabled(false);
    // Success is reported as soon as the task completes. Only the Facebook login waits some frames
    // for conflicts.
    Watch(SlotsGlobals::AuthorizationManagerInstance->RefreshAuthorizations(),
          [this] { ReportLoginSuccess(); });
}

// The failed function is optional and runs before the error is logged and handled.
void LoginViewController::Watch(const Task<>& flow, std::function<void()> succeeded,
                                std::function<void()> failed) {
    SlotsGlobals::VexelSafeAsyncManager->AddTaskCompletionInstruction(
        flow, Tied(this, std::move(succeeded)),
        Tied(this, [this, failed = std::move(failed)](const AggregateError& error) {
            if (failed) failed();
            // The backend may have paid coins for the link although its answer was lost. The loading scene
            // reads the account anyway.
            if (!Engine::TheScenes().IsLoaded(MasterSceneNames::s_LoadingView)) Settle();
            // Nested errors are unpacked so that each cause is logged, but only the last one
            // decides what the player sees.
            const AggregateError all = error.Flattened();
            for (const std::exception_ptr& cause : all.Causes())
                Engine::LogError("The login has failed: " + Engine::TextOf(cause));
            // An error without causes becomes a null pointer, which HandleError passes on as a
            // success.
            HandleError(all.Causes().empty() ? nullptr : all.Causes().back());
        }));
}

void LoginViewController::ReportLoginSuccess() {
    // Several paths can end here for one login; the event must not be sent again after a success.
    if (SuccessfullyLoggedIn()) return;
    ShowIndicator(false);
    SendTo(_loginSuccessEventIdentifier, dataMergingInProgress);
    LoginSuccess = true;
}

// Rethrows the stored exception so that its type selects the reaction. Types not listed end as a
// connection problem.
void LoginViewController::HandleError(const std::exception_ptr& error) {
    LoginSuccess = false;
    if (!error) return ReportLoginSuccess();
    try {
        std::rethrow_exception(error);
    } catch (const AccountMovedException&) {
        // Nothing to do: the conflict between the data of the two accounts is reported separately.
    } catch (const ApplicationOrVersionDisabledException&) {
        ShowForceUpgradePrompt();
    } catch (const UserDisabledException&) {
        ShowPrompt(Overlays::ShowAccountDisabledPrompt);
    } catch (const LogInCancelledException&) {
        ShowPrompt(Overlays::ShowFacebookCanceledPrompt);
    } catch (const LoggedInToFacebookButNotLinkedException&) {
        // The player is known to Facebook but the accounts are not linked, so linking is the next
        // step and no prompt is needed.
        LogInWithFacebook();
    } catch (const FacebookLinkedToDifferentGameSparksAccount&) {
        // The last login was interrupted before the two accounts were merged. Linking again reports the
        // conflict again.
        if (std::exchange(_hasLinkedAnew, true)) return ShowConnectionProblem();
        // Happens at most once for each StartLogin, which resets the flag. A second failure of
        // this kind shows the connection problem, so the two can't repeat endlessly.
        LogInWithFacebook();
    } catch (const FacebookAccountDataMismatchException&) {
        ShowLogin();
        SwitchFacebookAccount();
    } catch (const GameSparksMismatchedPersonIdAndTokenException&) {
        FinishMergeOrWaitForKit();
    } catch (const GameSparksAccountsMergedException&) {
        FinishMergeOrWaitForKit();
    } catch (const GameSparksAccountDeactivatedException&) {
        FinishMergeOrWaitForKit();
    } catch (const GameSparksAccountDamagedException&) {
        ShowLogin();
        // The flag is set inside the function, so it stays unset if another prompt is open and
        // this one is not shown. Otherwise closing that other prompt could be taken as consent.
        ShowPrompt([this] {
            _offersRestOfAccount = true;
            Overlays::ShowErrorPrompt(
                ErrorPromptType::LoginFailed, "Saved Game Damaged",
                "Part of your saved game can't be read. You can go on with the rest, "
                "and the damaged part is kept.",
                "GO ON");
        });
    } catch (const FailedToMergeAccountsException&) {
        ShowLogin();
        ShowPrompt(Overlays::ShowServerDownPrompt);
    } catch (const FailedToLogInToFacebookException& failure) {
        ShowLogin();
        // Capturing the exception by reference works because ShowPrompt calls the function before
        // it returns.
        ShowPrompt([&] { Overlays::ShowFacebookFailedPrompt(failure.what()); });
    } catch (...) {
        ShowConnectionProblem();
    }
}

// ---- With Facebook ----

void LoginViewController::LogInWithFacebook() {
    LoginSuccess.reset();
    ShowLogin();
    ShowIndicator(true);
    SetButtonsEnabled(false);
    // Leftovers from an earlier attempt must go before linking starts, or AfterFacebookLogin would
    // stop because of an old conflict.
    isAccountConflictEncountered = false;
    _transferKit.reset();
    Watch(SlotsGlobals::AccountManagerInstance->LinkAccountWithFacebook(),
          [this] { StartRoutine(AfterFacebookLogin()); });
}

Engine::Routine LoginViewController::AfterFacebookLogin() {
    // Waits three frames, so that a conflict reported just after the task completes can still set
    // its flag.
    for (int frame = 0; frame < kFramesBeforeSuccess; ++frame) co_await Engine::NextFrame();
    // The conflict prompts take over from here, so neither success nor a reward is reported.
    if (isAccountConflictEncountered || dataMergingInProgress) co_return;
    // A login that the player did not ask for ends without moving friends or showing the success
    // prompt.
    if (!_isManualLogin) co_return ReportLoginSuccess();
    MigrateFriends([this] {
        ShowIndicator(false);
        Overlays::ShowFacebookSuccessPrompt(Tied(this, [this] { EndFacebookLogin(); }));
    });
}

// Called both by the prompt's button and when the prompt closes. Reporting the success closes this screen and
// may load another one, so it waits until the player has collected the reward.
void LoginViewController::EndFacebookLogin() {
    // With a reward, the first call pays it, opens its prompt and reports nothing. Closing that
    // prompt clears the flag and calls this again; nothing is left to pay then, so the success is
    // reported.
    CreditFacebookReward();
    if (!_isRewardShown) ReportLoginSuccess();
}

// A failure is only logged: the login itself has succeeded.
void LoginViewController::MigrateFriends(std::function<void()> finished) {
    LogEventRequest_FacebookConnectSocialMigration request;
    request.Set_UpdateFriends("true").Set_UpdateProfileCard("true");
    GSUtils::SendGSRequest(
        request, Tied(this, [finished = std::move(finished)](const Services::LogEventResponse* reply) {
            // A missing reply counts as a failure too, and finished runs in either case.
            if (!reply || reply->HasErrors()) Engine::LogError("The player's Facebook friends have not come");
            finished();
        }));
}

void LoginViewController::CreditFacebookReward() {
    // Taking the incentive clears it, so a second call for the same login pays nothing.
    if (!std::exchange(TheGameState().facebookIncentive, false)) return;
    const std::int64_t coins = SlotsGlobals::AccountManagerInstance->TakeFacebookAward();
    if (coins == 0) return;  // this account has been paid before
    Credit({.coins = coins});
    // EndFacebookLogin checks this right after the call, to hold back the success while the prompt
    // is open.
    _isRewardShown = true;
    Overlays::ShowFacebookIncentiveRecievePrompt(coins);
    AnalyticsDispatcher::Dispatch(
        AnalyticsDispatcher::CreateBasicEvent("facebookConnect").AddParameter("coinOut", coins));
}

void LoginViewController::SwitchFacebookAccount() {
    SetButtonsEnabled(false);
    Facebook::Instance().LogOut();
    // The logout above happens on each mismatch, but the prompt is not repeated until the flag is
    // cleared in DidDismissOverlay.
    if (std::exchange(shownGuardPrompt, true)) return;
    showingPrompt = true;
    ShowIndicator(false);
    Overlays::ShowFacebookAccountErrorPrompt();
}

// ---- The screen ----

void LoginViewController::ShowLogin() {
    // Does its work only the first time. An indicator requested while the screen was hidden is
    // shown now.
    if (std::exchange(visible, true)) return;
    LoginCanvasGroup->SetAlpha(1);
    LoginViewParticles->SetActive(true);
    if (showLoadingIndicator) Overlays::ShowLoadingIndicatorOverlay();
}

void LoginViewController::ShowIndicator(bool isWanted) {
    // The wish is remembered even while the screen is hidden, so that ShowLogin can act on it
    // later.
    showLoadingIndicator = isWanted;
    if (!visible) return;
    if (isWanted)
        Overlays::ShowLoadingIndicatorOverlay();
    else
        Overlays::HideLoadingIndicatorOverlay();
}

// Asking also reserves the place: the first call returns true, and later ones return false until
// an overlay is dismissed.
bool LoginViewController::ShowPromptValid() { return !std::exchange(showingPrompt, true); }

void LoginViewController::ShowPrompt(const std::function<void()>& show) {
    // A prompt that comes while another is open is dropped, not queued.
    if (!ShowPromptValid()) return;
    ShowIndicator(false);
    Overlays::HideCoverController();  // when the login starts in the lobby, the screen is still covered
    show();
}

void LoginViewController::ShowForceUpgradePrompt() { ShowPrompt(Overlays::ShowForceUpgradePrompt); }

void LoginViewController::ShowConnectionProblem() {
    ShowLogin();
    ShowPrompt(DeviceManager::HasInternetConnection() ? Overlays::ShowServerDownPrompt
                                                      : Overlays::ShowNoInternetPrompt);
}

void LoginViewController::DidDismissOverlay(Overlay& overlay, Overlay::OverlayResultButtonType result) {
    // Frees the place first, because several branches below may open the next prompt themselves.
    showingPrompt = false;
    overlay.Host().SetActive(false);

    // Some prompts are recognized by class name and the others by type.
    const std::string& kind = Engine::ClassOf(overlay).name;
    if (dynamic_cast<ConflictResolutionPrompt*>(&overlay)) return OnConflictResolved(result);
    if (dynamic_cast<ConflictConfirmationPrompt*>(&overlay)) return OnConflictConfirmed(result);
    // Closing the indicator is not an answer from the player, so the buttons stay as they are.
    if (dynamic_cast<LoadingIndicator*>(&overlay)) return;
    // Must be cleared before EndFacebookLogin runs, or the success would never be reported.
    if (kind == "FacebookIncentiveRecievePrompt") _isRewardShown = false;
    if (kind == "FacebookSuccessPrompt" || kind == "FacebookIncentiveRecievePrompt")
        return EndFacebookLogin();
    // The left button tries Facebook again; another result goes on to the end, where the buttons
    // are enabled.
    if (kind == "FacebookCanceledPrompt" && result == Overlay::Left) return FacebookButtonPressed();

    if (dynamic_cast<AccountDisabledPrompt*>(&overlay)) {
        ShowLogin();
        ShowIndicator(false);
    }
    const auto* error = dynamic_cast<ErrorPrompt*>(&overlay);
    // The offer is used up only by an error prompt, because the flag is not touched for other
    // overlays.
    if (error && std::exchange(_offersRestOfAccount, false)) {
        SlotsGlobals::AccountManagerInstance->GoOnWithDamagedAccount();
        return LogInAsGuest();
    }
    if (error && error->ErrorPromptType() == ErrorPromptType::FacebookAccountSwitch) {
        Facebook::Instance().LogOut();
        // The player has seen the message, so the next mismatch may show it again.
        shownGuardPrompt = false;
    }
    // Reached only by branches that did not start or continue a flow, so the player can choose a
    // login again.
    SetButtonsEnabled(true);
}

}  // namespace Slots
