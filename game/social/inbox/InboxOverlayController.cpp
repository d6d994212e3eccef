/*
 * Opens the inbox window and switches between its message tab and its gift tab. A button press
 * starts a fetch, and only the reply changes the tab: ChooseTab hides the other one, then the
 * chosen one gets the messages of its category. A null reply shows the failure object instead.
 * Initialize must run before Show, because it gives both tabs their reload callbacks, which
 * refresh a list without switching tabs.
 */
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IInboxAccess.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/data_retrieval/InboxRecords.h"
#include "game/social/inbox/GiftsMenuController.h"
#include "game/social/inbox/InboxMenuController.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/badges/NotificationButton.h"
#include "game/ui/dialogs/LoadingIndicatorHelper.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/ButtonDisableHandler.h"

namespace Slots {

// The inbox, with a tab for messages and one for gifts. A tab is fetched anew whenever it is chosen.
class InboxOverlayController : public SocialWindow {
public:
    void Initialize();
    void Show();
    void OnInboxButtonPressed(bool argLogAnalytics);
    void OnGiftButtonPressed(bool argLogAnalytics);
    // Repeats the fetch of the current tab without the sound and the analytics of a tab press. It
    // also works after a failure, because ShowFailure records the tab that was wanted.
    void FetchAgain() { _isGiftsTab ? OnGiftButtonPressed(false) : OnInboxButtonPressed(false); }
    void OnClosePressed() override;

private:
    using Inbox = std::shared_ptr<InboxMessageWrapper>;

    // Returns a new list in the same order, without null messages; the wrapper stays as it is.
    static std::vector<InboxTab::Message> FilterInboxMessages(const InboxMessageWrapper& inbox,
                                                              std::string_view argCategory);
    // The category is kept as a view, so its text must outlive the returned callback.
    ScrollRectScrollReload::ReloadCallback Refreshing(Engine::Ref<InboxTab> tab, std::string_view category);
    void LoadInboxData(bool fireLoadingIndicatorEvents);
    void ChooseTab(bool isGifts);
    void ShowFailure(bool isGifts);
    void TellTab(const char* menu) const;

    Engine::Ref<NotificationButton> _inboxButton, _giftingButton;
    Engine::Ref<InboxMenuController> _inboxMenuController;
    Engine::Ref<GiftsMenuController> _giftsMenuController;
    Engine::Ref<Engine::SceneObject> _failed;
    std::string _tabSelectAudioEventName = "inbox_tab_select_event",
                _closeInboxAudioEventName = "minmax_06_down_event";
    AUTHORED(InboxOverlayController, _inboxButton, _giftingButton, _inboxMenuController, _giftsMenuController,
             _failed, _tabSelectAudioEventName, _closeInboxAudioEventName, OnInboxButtonPressed,
             OnGiftButtonPressed, FetchAgain)

    bool _isGiftsTab = false;
};
DESCRIBED(InboxOverlayController, SocialWindow);

void InboxOverlayController::Initialize() {
    _inboxMenuController->Initialize(Refreshing(_inboxMenuController.Get(), InboxMessage::CATEGORY_INBOX));
    _giftsMenuController->Initialize(Refreshing(_giftsMenuController.Get(), InboxMessage::CATEGORY_GIFT));
    LoadSounds("Audio/AES_0_Inbox");
}

void InboxOverlayController::Show() {
    LoadInboxData(true);
    // The count is read right after the request was started and doesn't wait for its callback.
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateInboxOpenEvent(
        ExternalDataRepository::Instance().InboxAccess().UnreadInboxItemCount()));
}

// ---- Fetching ----

std::vector<InboxTab::Message> InboxOverlayController::FilterInboxMessages(const InboxMessageWrapper& inbox,
                                                                           std::string_view argCategory) {
    auto messages = inbox.Messages;
    std::erase_if(messages,
                  [&](const auto& message) { return !message || message->Category != argCategory; });
    return messages;
}

ScrollRectScrollReload::ReloadCallback InboxOverlayController::Refreshing(Engine::Ref<InboxTab> tab,
                                                                          std::string_view category) {
    // The callback holds a reference to the tab, which is tested on the reply because the window
    // can be closed by then.
    return [tab, category](std::function<void()> argOnDataReloaded) {
        Overlays::ShowLoadingIndicatorOverlay();
        ExternalDataRepository::Instance().InboxAccess().RetrieveInboxItems(category, [=](Inbox inbox) {
            // Comes before the test of the reply, so the indicator goes away after a failure too.
            Overlays::HideLoadingIndicatorOverlay();
            // After a failure the old rows stay.
            if (tab && inbox) tab->SetMessages(FilterInboxMessages(*inbox, category));
            // Runs after a failure as well; otherwise the list would never learn that the reload
            // has ended.
            argOnDataReloaded();
        });
    };
}

void InboxOverlayController::LoadInboxData(bool fireLoadingIndicatorEvents) {
    _loadingDataHelper->LoadingIndicatorStart(fireLoadingIndicatorEvents);
    ExternalDataRepository::Instance().InboxAccess().RetrieveInboxItems(
        InboxMessage::CATEGORY_INBOX, Engine::Tied(this, [=, this](Inbox inbox) {
            // Must get the same flag as the start, and comes before the test for failure so that
            // both outcomes end the indicator.
            _loadingDataHelper->LoadingIndicatorEnd(fireLoadingIndicatorEvents);
            if (!inbox) return ShowFailure(false);
            // Goes first, since it hides the gift tab and clears an earlier failure before the
            // messages appear.
            ChooseTab(false);
            _inboxMenuController->Show(FilterInboxMessages(*inbox, InboxMessage::CATEGORY_INBOX));
        }));
}

void InboxOverlayController::OnInboxButtonPressed(bool argLogAnalytics) {
    if (argLogAnalytics) TellTab("Inbox");
    LoadInboxData(false);
}

// The gift tab also needs the list of friends: without friends the player cannot send gifts.
void InboxOverlayController::OnGiftButtonPressed(bool argLogAnalytics) {
    if (argLogAnalytics) TellTab("Gifting");
    ExternalDataRepository::Instance().InboxAccess().RetrieveInboxItems(
        InboxMessage::CATEGORY_GIFT, Engine::Tied(this, [this](Inbox inbox) {
            if (!inbox) return ShowFailure(true);
            // The two requests run one after the other. The friends must be there before Show,
            // because EnableSendGiftsButton reads their list at once and would otherwise leave the
            // button disabled.
            ExternalDataRepository::Instance().PlayerInformation().LoadPlayerFriends(
                OwnPlayerId(), Engine::Tied(this, [this, inbox] {
                    ChooseTab(true);
                    // If the reply has no gifting info, a default one stands in for it.
                    _giftsMenuController->Show(FilterInboxMessages(*inbox, InboxMessage::CATEGORY_GIFT),
                                               inbox->GiftingInfo ? *inbox->GiftingInfo : GiftingInfo());
                }));
        }));
}

// Only the button of the other tab can be pressed, so the chosen tab is not fetched again by its
// own button. Hiding the gift tab also puts the coins bar back.
void InboxOverlayController::ChooseTab(bool isGifts) {
    _inboxButton->Button()->SetButtonEnabled(isGifts);
    _giftingButton->Button()->SetButtonEnabled(!isGifts);
    isGifts ? _inboxMenuController->Hide() : _giftsMenuController->Hide();
    _failed->SetActive(false);
    _isGiftsTab = isGifts;
}

void InboxOverlayController::ShowFailure(bool isGifts) {
    // ChooseTab hides the other tab and turns the failure object off. So the wanted tab is hidden
    // here too, and the object is turned on last.
    ChooseTab(isGifts);
    isGifts ? _giftsMenuController->Hide() : _inboxMenuController->Hide();
    _failed->SetActive(true);
}

void InboxOverlayController::TellTab(const char* menu) const {
    PlayEvent(_tabSelectAudioEventName);
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateInboxMenuTabEvent(menu));
}

void InboxOverlayController::OnClosePressed() {
    PlayEvent(_closeInboxAudioEventName);
    // Done whichever tab is open: it takes the coins bar out of overlay mode and lets waiting
    // coins fly before the window closes.
    _giftsMenuController->Hide();
    SocialWindow::OnClosePressed();
}

// Opens the inbox from the lobby.
class LoadInboxView : public Engine::Component {
public:
    void LoadInbox() {
        PlayEvent(_onButtonPressedAudio);
        // Each press makes a fresh copy of the template, so no tab or message is left over from an
        // earlier visit.
        auto& window = Engine::Content::Copy(*_windowTemplate, OverlayManager::Instance()->Views());
        window.Initialize();
        // Starts the first fetch before the window is handed to the overlays; the messages follow
        // with the reply.
        window.Show();
        Overlays::ShowOverlay(window);
    }

private:
    Engine::Ref<InboxOverlayController> _windowTemplate;
    std::string _onButtonPressedAudio;
    AUTHORED(LoadInboxView, _windowTemplate, _onButtonPressedAudio, LoadInbox)
};
DESCRIBED(LoadInboxView, Engine::Component);

}  // namespace Slots
