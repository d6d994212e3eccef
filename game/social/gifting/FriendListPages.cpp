/*
 * Drives two pages on which Facebook friends are picked, one to send gifts and one to invite. Each
 * page collects its entries with AddFriendPickerData and then calls ListHasArrived. The picker is
 * made in OnStarted, and the entries may come before or after that. A confirmed selection goes to
 * the page's own Confirm as a list of ids, and _isBusy holds back another one until the request
 * has ended. Gifts go through the game's backend and then to Facebook, invitations to Facebook
 * alone.
 */
#include "game/social/gifting/FriendListPages.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/backend/ServerErrors.h"
#include "game/backend/events/GSGiftingUtils.h"
#include "game/core/facebook/Facebook.h"
#include "game/core/facebook/FacebookGraph.h"
#include "game/core/json/Record.h"
#include "game/social/gifting/GiftingOverlay.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/ButtonDisableHandler.h"
#include "services/social/FacebookSdk.h"

namespace Slots {

using Services::FacebookSdk::AppRequestResult;

DESCRIBED(FriendListPage, GiftingPage);
DESCRIBED(SendGiftingPage, FriendListPage);
DESCRIBED(InviteGiftingPage, FriendListPage);

// ---- Both pages ----

void FriendListPage::OnStarted() {
    friendPickerConfig = FriendPickerConfig::Read();
    SetSentRequestViews();
    _confirmButton->Button()->OnClick().Add(
        this, [] { AudioManager::Instance()->TriggerOneShot("gifting_invite_button_event"); });

    friendPickerController = &Engine::Content::Copy(*_picker, FriendPickerControllerContainer);
    friendPickerController->Empty = Empty;
    friendPickerController->ConfirmButton = _confirmButton;
    // Takes whatever entries have arrived by now, possibly none. In that case ListHasArrived hands
    // them over later.
    friendPickerController->Setup(
        allFriendPickerData, DefaultSelected(), FACEBOOK_SELECTION_LIMIT,
        [dialog = GiftingOverlay](const std::string& address) { return dialog->PortraitOf(address); },
        Engine::Tied(this, [this](const Entries& selected) {
            // Tests and sets the flag in one step, so a second press during a request is dropped.
            // Whoever changes Confirm has to clear the flag on each way out, after errors and
            // cancellation too, or the page accepts no further selection.
            if (std::exchange(_isBusy, true)) return;
            std::vector<std::string> ids;
            for (const auto& entry : selected) ids.push_back(entry->id);
            Confirm(std::move(ids));
        }));
}

void FriendListPage::AddFriendPickerData(const std::string& id, const std::string& name,
                                         const std::string& pictureUrl) {
    // Friends over the limit are dropped in the order they come. With a limit of 2 and three
    // friends, the third is not listed and its portrait is not downloaded.
    if (std::ssize(allFriendPickerData) >= friendPickerConfig.GetFriendsLimit()) return;
    allFriendPickerData.push_back(std::make_shared<FriendPickerData>(FriendPickerData{id, pictureUrl, name}));
    GiftingOverlay->DownloadPortrait(pictureUrl, pictureUrl);
}

// The player may have opened the page before the list arrived.
void FriendListPage::ListHasArrived() {
    if (friendPickerController) friendPickerController->SetEntries(allFriendPickerData);
    SetSentRequestViews();
}

void FriendListPage::RequestWasSent() {
    // Set before the views are updated, as they depend on it. The picker needs no check, because a
    // request can only start from a selection made in it.
    sentRequest = true;
    friendPickerController->RemoveSelectedCells();
    SetSentRequestViews();
}

// Two different notices for an empty list: one for a player who had nobody to pick, the other for
// one who has already dealt with everybody.
void FriendListPage::SetSentRequestViews() {
    NoFriends->SetActive(!sentRequest);
    EmptiedAllFriends->SetActive(sentRequest);
}

void FriendListPage::UpdateAllCells() {
    if (friendPickerController) friendPickerController->UpdateAllCells();
}

// ---- Sending ----

void SendGiftingPage::Showing() { TheGameState().ChangeLocation(GameLocation::GiftsSend, UIAction::Unknown); }

void SendGiftingPage::ListFriends() {
    // Read here as well as in OnStarted, because the limit is needed for adding friends and the
    // list may arrive before the page is started.
    friendPickerConfig = FriendPickerConfig::Read();
    const GiftingData& data = *GiftingOverlay->Gifts;
    // Fewer sendable friends than friends in total is taken to mean that gifts were sent earlier.
    // With 3 of 5 left it is true, with 5 of 5 false.
    sentRequest = std::ssize(data.sendableFriends) < data.totalFriends;
    for (const auto& each : data.sendableFriends)
        AddFriendPickerData(each.fbId, each.displayName, each.profilePic);
    ListHasArrived();
}

void SendGiftingPage::Confirm(std::vector<std::string> facebookIds) {
    Overlays::ShowVavurLoadingIndicator(false);
    // The callback holds a reference that it can test, not the bare page. The loading indicator
    // has to be hidden even if the page is gone by then; the page itself is used only after the
    // check.
    GSGiftingUtils::SendGiftData(facebookIds, [page = Engine::Ref(this), facebookIds](bool success) {
        Overlays::HideVavurLoadingIndicator([page, facebookIds, success] {
            if (!page) return;
            // The flag stays set here, because the Facebook request that follows clears it.
            if (success) return page->TellRecipients(facebookIds);
            page->_isBusy = false;
            Overlays::ShowLoadingFailedPrompt(ServerErrors::Gifting, false);
        });
    });
}

void SendGiftingPage::TellRecipients(const std::vector<std::string>& facebookIds) {
    // The gifts are already sent at this point, so the friends leave the list before Facebook is
    // asked. An error or a cancelled dialog there does not bring them back.
    RequestWasSent();
    Services::FacebookSdk::AppRequest(
        {GiftingConfig::Read().giftingSendText, facebookIds, "Gifts sent! Tell them on Facebook?"},
        Engine::Tied(this, [this](const AppRequestResult& result) {
            _isBusy = false;
            if (!result.error.empty()) return Overlays::ShowFacebookSendGiftsErrorPrompt();
            if (result.isCancelled) return;
            AnalyticsDispatcher::Dispatch(
                AnalyticsDispatcher::CreateBasicEvent("gift").AddParameter("giftAction", "Send"));
        }));
}

// ---- Inviting ----

void InviteGiftingPage::Showing() {
    TheGameState().ChangeLocation(GameLocation::GiftsInvite, UIAction::Unknown);
}

void InviteGiftingPage::StartServerRequest() {
    // The limit must be known before the reply is turned into entries, and the page may not have
    // been started yet.
    friendPickerConfig = FriendPickerConfig::Read();
    Facebook::Instance().GetFriendsListWithoutApp(
        Engine::Tied(this, [this](const auto& result) { OnFriendsToInviteReturn(result); }));
}

void InviteGiftingPage::OnFriendsToInviteReturn(const Services::FacebookSdk::GraphResult& result) {
    SuccessfullyRecievedData = result.error.empty();
    if (result.error.empty()) return ListFriends(result.rawText);
    Services::FacebookSdk::LogOut();
    Engine::LogError("Invite Friends error: " + result.error);
}

void InviteGiftingPage::ListFriends(const std::string& reply) {
    FacebookFriendsList friends;
    // A reply that cannot be parsed is logged and ends the method, so nothing is passed to the
    // picker.
    try {
        friends = FromJson<FacebookFriendsList>(reply);
    } catch (const std::exception&) {
        return Engine::LogError("Couldn't serialize: " + reply);
    }
    // Null entries are skipped. A friend whose picture is missing at either level is still listed,
    // with an empty address.
    for (const auto& each : friends.data)
        if (each)
            AddFriendPickerData(each->id, each->name,
                                each->picture && each->picture->data ? each->picture->data->url : "");
    ListHasArrived();
}

void InviteGiftingPage::Confirm(std::vector<std::string> facebookIds) {
    Services::FacebookSdk::AppRequest(
        {GiftingConfig::Read().giftingInviteText, std::move(facebookIds), "Invite your friends!"},
        Engine::Tied(this, [this](const AppRequestResult& result) {
            _isBusy = false;
            if (!result.error.empty()) return Overlays::ShowFacebookInviteErrorPrompt();
            // Unlike with gifts, the Facebook request is the whole action here. If it is
            // cancelled, the selected friends stay in the list and can be confirmed again.
            if (!result.isCancelled) RequestWasSent();
        }));
}

}  // namespace Slots
