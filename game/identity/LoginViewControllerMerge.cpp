#include "engine/object/Log.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/identity/LoginViewController.h"
#include "game/state/GameState.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/IAccountManager.h"
#include "game/ui/dialogs/Overlays.h"

// Merges two accounts of a player: that of this device and that of the Facebook login. First the identity
// service merges the two persons. Then the player chooses whose progress to keep. Finally this device changes
// over to the remaining person.
namespace Slots {
namespace {

constexpr double NeedToFinishUpMergingTimeOutTime = 10;

// Contains the tokens of both players, which authorise the merge, so it can be sent without the usual tokens.
template <class Request>
Request MergeRequest(const UserDataTransferKit& kit) {
    Request request;
    request.Set_PersonToken1(kit.ThisAccountsReadOnlyPersonToken)
        .Set_PersonToken2(kit.OtherAccountsPersonToken)
        .Set_ApplicationToken(kit.ApplicationToken);
    return request;
}

std::string ErrorText(const Services::GSResponse& reply) {
    return reply.Errors().GetString("error").value_or("");
}

}  // namespace

void LoginViewController::OnAccountConflict(
    const NonReversibleDecisionToDeleteThisAccountAndMergeData& decision) {
    Engine::LogWarning("*** Account Conflict has occurred! ***");
    isAccountConflictEncountered = true;
    Watch(SlotsGlobals::AccountManagerInstance->ResolveAccountLinkConflict(decision), [] {});
}

// ---- The choice of the progress ----

void LoginViewController::OnUserDataConflict(const UserDataTransferKit& kit) {
    if (std::exchange(dataMergingInProgress, true)) return;
    _transferKit = kit;
    if (std::exchange(NeedToFinishUpMerging, false)) return FinishMerge();
    ShowLogin();
    AskForDataToMerge();
}

void LoginViewController::AskForDataToMerge() {
    MergeRequest<LogEventRequest_GetDataForMerge>(*_transferKit)
        .Send(Tied(this, [this](const Services::LogEventResponse& reply) { TakeDataForMerge(reply); }));
}

void LoginViewController::TakeDataForMerge(const Services::LogEventResponse& reply) {
    // The player has chosen before, and only the answer was lost. There is nothing to choose any more.
    if (reply.Errors().GetString("account") == "FINISHED_MERGE") return FinishMerge();
    if (reply.HasErrors()) return MergeFailed(ErrorText(reply));
    const auto accounts = reply.ScriptData().GetGSDataList("UserData");
    if (!accounts || accounts->size() < 2) return MergeFailed("");
    guestState = GSGameState(accounts->at(0));
    facebookState = GSGameState(accounts->at(1));
    if (!guestState.HasData() || !facebookState.HasData()) return MergeFailed("");
    ShowIndicator(false);
    Overlays::ShowConflictResolutionPrompt(guestState, facebookState);
}

void LoginViewController::OnConflictResolved(Overlay::OverlayResultButtonType result) {
    conflictResult = result;
    if (result != Overlay::Close) return Overlays::ShowConflictConfirmationPrompt(result == Overlay::Left);
    EndMerge();  // the next login asks again
    SetButtonsEnabled(true);
}

void LoginViewController::OnConflictConfirmed(Overlay::OverlayResultButtonType result) {
    if (result != Overlay::RightOrCenter)
        return Overlays::ShowConflictResolutionPrompt(guestState, facebookState);
    ShowIndicator(true);
    MergeData(conflictResult == Overlay::Left ? guestState : facebookState);
}

void LoginViewController::MergeData(const GSGameState& kept) {
    TheGameState().facebookIncentive = false;
    MergeRequest<LogEventRequest_MergeAccountData>(*_transferKit)
        .Set_UseDataFrom(kept.UserID)
        .Send(Tied(this, [this](const Services::LogEventResponse& reply) {
            if (!reply.HasErrors())
                FinishMerge();
            else if (ErrorText(reply) == "timeout")
                AskForDataToMerge();  // the merge may have succeeded, so the backend is asked for its state
            else
                MergeFailed(ErrorText(reply));
        }));
}

// ---- The end of the merge ----

void LoginViewController::FinishMerge() {
    dataMergingInProgress = true;
    Watch(
        SlotsGlobals::AccountManagerInstance->CompleteResolutionOfUserDataConflict(*_transferKit),
        [this] {
            MigrateFriends([this] {
                ReportLoginSuccess();
                EndMerge();
            });
        },
        [this] { dataMergingInProgress = false; });
}

// The backend has found two merged accounts. To continue, the game needs the `UserDataTransferKit` of the
// identity service, which may arrive later.
void LoginViewController::FinishMergeOrWaitForKit() {
    if (_transferKit) return FinishMerge();
    NeedToFinishUpMerging = true;
    StartRoutine(WaitForKit());
}

Engine::Routine LoginViewController::WaitForKit() {
    co_await Engine::Seconds(NeedToFinishUpMergingTimeOutTime);
    if (!NeedToFinishUpMerging) co_return;
    EndMerge();
    ShowConnectionProblem();
}

void LoginViewController::MergeFailed(std::string_view errorText) {
    EndMerge();
    SetButtonsEnabled(false);
    ShowLogin();
    ShowIndicator(false);
    Overlays::ShowAccountMergeFailedErrorPrompt(errorText);
}

void LoginViewController::EndMerge() {
    _transferKit.reset();
    dataMergingInProgress = NeedToFinishUpMerging = false;
}

}  // namespace Slots
