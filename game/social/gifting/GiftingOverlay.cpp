/*
 * Runs the gifting dialog from opening to leaving. Show starts two independent requests, one for
 * the gifts and one for the friends to invite; WaitForGiftData brings both answers together and
 * then fills the pages. All pages take their portraits from one cache, which is filled as
 * downloads finish. The flags leaving and CollectingGift keep the player from switching tabs or
 * closing at the wrong moment. The game location and the sounds set in OnStarted are undone in
 * LeaveView.
 */
#include "game/social/gifting/GiftingOverlay.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/backend/ServerErrors.h"
#include "game/backend/events/GSGiftingUtils.h"
#include "game/core/content/BundleManager.h"
#include "game/core/facebook/Facebook.h"
#include "game/social/gifting/CollectGiftingPage.h"
#include "game/social/gifting/FriendListPages.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/tabs/FeatureTabButton.h"
#include "services/device/DeviceSheet.h"

namespace Slots {

DESCRIBED(GiftingOverlay, BaseOverlay);
DESCRIBED(GiftingPage, FeaturePage);

// ---- Opening ----

bool GiftingOverlay::ReturnAfterLogin() {
    // The exchange runs first and clears the request in any case, so an abandoned login doesn't
    // open the dialog at some later time.
    if (!std::exchange(TheGameState().ReturnToGiftingView, false) || !HasFacebookAccount()) return false;
    Overlays::ShowGiftingOverlay();
    return true;
}

bool GiftingOverlay::HasFacebookAccount() { return Facebook::Instance().UserLoggedIn(); }

void GiftingOverlay::OnCreated() {
    BaseOverlay::OnCreated();
    CloseButton->OnClick().Add(this, &GiftingOverlay::CloseButtonPressed);
    InfoButton->OnClick().Add(this, [this] {
        PlayButtonPressSound();
        Services::DeviceSheet::Show("GiftsPage");
    });
    // The tab is captured by value, since the loop's list no longer exists when a button is
    // clicked.
    for (const auto& tab : {CollectTab, SendGiftTab, InviteFriendsTab})
        tab->Button->OnClick().Add(this, [this, tab] { ShowPage(tab); });
}

// The callback is kept until the dialog has finished hiding.
void GiftingOverlay::Show(std::function<void()> hidden) {
    action = std::move(hidden);
    ShowOverlay(true);
    RequestServerData();
}

void GiftingOverlay::OnStarted() {
    giftingAudioEventSet = BundleManager::Instance()->LoadAsset<AudioEventSet>(SlotsUtils::AUDIOALL_BUNDLE,
                                                                               "Audio/AES_0_Gifting");
    AudioManager::Instance()->LoadAudioEventSet(giftingAudioEventSet);

    const bool isLoggedIn = HasFacebookAccount();
    // Must be read before ChangeLocation, or LeaveView would return to the gifting location
    // itself.
    _startingLocation = TheGameState().CurrentLocation;
    TheGameState().ChangeLocation(isLoggedIn ? GameLocation::GiftsCollect : GameLocation::GiftsLogin,
                                  UIAction::Unknown);
    for (const auto& object : LoginPagesOn) object->SetActive(!isLoggedIn);
    for (const auto& object : LoginPagesOff) object->SetActive(isLoggedIn);
    // Without a login no page is shown and currentTab stays empty.
    if (isLoggedIn) ShowPage(CollectTab);
}

void GiftingOverlay::DidFinishShowingPrompt() {
    CoversTheScreen();
    // TellFailure waits for this before it shows its prompt.
    FinishedShowing = true;
}

// ---- The data ----

void GiftingOverlay::RequestServerData() {
    // Both requests depend on the Facebook account, so the login view loads nothing.
    if (!HasFacebookAccount()) return;
    GSGiftingUtils::GetGiftingData(Engine::Tied(
        this, [this](bool success) { StartRoutine(success ? WaitForGiftData() : TellFailure()); }));
    // Doesn't wait for the gifts; either answer may come first.
    _invitePage->StartServerRequest();
}

// Works in stages: start the portrait downloads, wait for the invite answer, list the friends,
// then give the portraits a limited time before the gift tiles are created.
Engine::Routine GiftingOverlay::WaitForGiftData() {
    constexpr int kPortraitSize = 128;
    Gifts = SlotsGSPlayerState::CurPlayerState->giftingData;
    for (const auto& gift : Gifts->SortedAllFriendsGiftData())
        DownloadPortrait(gift->senderProfileUrl,
                         SlotsUtils::FBUrlAppendSize(gift->senderProfileUrl, kPortraitSize));
    if (!FinishedRecievingData()) co_await Engine::Until([this] { return FinishedRecievingData(); });
    HasGiftData = true;
    _sendPage->ListFriends();

    // A slow download can't hold up the gifts beyond this time. Late portraits still appear,
    // because each finished download refreshes the pages.
    const double patience = Engine::Time().game + SlotsUtils::WAIT_FOR_FACEBOOK_PORTRAIT;
    co_await Engine::Until(
        [=, this] { return FinishedDownloadingPortraits() || Engine::Time().game >= patience; });
    _collectPage->CreateCells();
}

bool GiftingOverlay::FinishedRecievingData() const {
    // Asks whether there is an answer, not whether it was good: false counts as well, so a failed
    // invite request doesn't block the gifts.
    return _invitePage->SuccessfullyRecievedData.has_value();
}

Engine::Routine GiftingOverlay::TellFailure() {
    // The answer can arrive while the dialog is still opening, so the prompt waits until it is
    // fully shown.
    co_await Engine::Until([this] { return FinishedShowing; });
    // The player may have closed the dialog during the wait; then neither the prompt nor a second
    // LeaveView is wanted.
    if (leaving) co_return;
    Overlays::ShowLoadingFailedPrompt(ServerErrors::Gifting, false, {},
                                      Engine::Tied(this, [this] { LeaveView(UIAction::ErrorPrompt); }));
}

// The address gets its entry in the cache at once, so that each portrait is downloaded only once.
void GiftingOverlay::DownloadPortrait(const std::string& address, const std::string& sizedAddress) {
    if (address.empty() || !PortraitSprites.emplace(address, nullptr).second) return;
    // Counted before the routine starts, so the callback can't lower the number first.
    ++portraitDownloads;
    StartRoutine(
        SlotsUtils::DownloadSprite(sizedAddress, [this, address](std::shared_ptr<Engine::Picture> picture) {
            --portraitDownloads;
            PortraitSprites[address] = std::move(picture);
            // Cells fetch pictures only when they are updated, and the same address can be in use
            // on more than one page.
            _collectPage->UpdateAllCells();
            _sendPage->UpdateAllCells();
            _invitePage->UpdateAllCells();
        }));
}

// Null means either unknown or still loading. The lookup must not add an entry, because
// DownloadPortrait would take it for a download already started.
std::shared_ptr<Engine::Picture> GiftingOverlay::PortraitOf(const std::string& address) const {
    const auto found = PortraitSprites.find(address);
    return found == PortraitSprites.end() ? nullptr : found->second;
}

// ---- The pages ----

void GiftingOverlay::ShowPage(FeatureTabButton* tab) {
    // Switching is refused while a gift is being collected, so its page stays in front until the
    // answer comes.
    if (CollectingGift || leaving || tab == currentTab.Get()) return;
    // Empty when the first page opens, which therefore makes no switching sound.
    if (currentTab) {
        AudioManager::Instance()->TriggerOneShot("gifting_tab_switch_event");
        currentTab->SetSelected(false);
    }
    currentTab = tab;
    tab->Host().SetAsLastSibling();
    tab->SetSelected(true);
}

void GiftingOverlay::InviteTabPressed() { ShowPage(InviteFriendsTab); }

// ---- Leaving ----

void GiftingOverlay::OnFrame() {
    if (TakeBackKey()) CloseButtonPressed();
}

void GiftingOverlay::CloseButtonPressed() {
    // The back key comes through here too and obeys the same locks.
    if (leaving || CollectingGift) return;
    PlayButtonPressSound();
    LeaveView(UIAction::Button);
}

// Shared by the close button and the failure prompt; uiAction records which of them led out of the
// dialog.
void GiftingOverlay::LeaveView(UIAction uiAction) {
    AudioManager::Instance()->UnloadAudioEventSet(giftingAudioEventSet);
    HideOverlay(true);
    TheGameState().ChangeLocation(_startingLocation, uiAction);
}

void GiftingOverlay::DidFinishHidingPrompt() {
    // Empty if the caller of Show passed no callback.
    if (action) action();
}

}  // namespace Slots
