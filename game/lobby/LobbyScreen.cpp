/*
 * Does the work of the lobby that does not depend on its looks: it watches for machines that open
 * or close, asks the player a question, plays videos that pay coins and leaves for other scenes.
 * OnCreated publishes the instance, then OnStarted registers for dialogs and begins the watch. The
 * questions share _hasAsked, so the first one in a visit keeps the others away. _isLeaving stops a
 * second scene change as well as a question after the coins.
 */
#include "game/lobby/LobbyScreen.h"

#include "engine/object/Described.h"
#include "engine/storage/Preferences.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/backend/events/GSV4VCUtils.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/numbers/Times.h"
#include "game/machine_view/TopBarController.h"
#include "game/platform_services/ads/V4VCController.h"
#include "game/platform_services/ads/V4VCDataManager.h"
#include "game/state/BasicGameInfo.h"
#include "game/state/GameState.h"
#include "game/state/ServerDateTime.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/store/purchase/LatePurchases.h"
#include "game/store/window/StoreViewController.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/AfterDialog.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

DESCRIBED(LobbyScreen, Engine::Component);

static constexpr std::string_view kWasAskedForReminders = "ASKED_FOR_REMINDERS";

void LobbyScreen::OnCreated() {
    // Derived lobbies call this method first, so that Instance() already works during the rest of
    // their setup.
    _instance = this;
    TheGameState().EnterLobbyView();
}

void LobbyScreen::OnStarted() {
    _protocol = Overlays::PushProtocol(DialogReaction::Of(*this));
    AskForPaidGoods();
    StartRoutine(WatchMachines());
}

// Asks the backend anew when a machine has opened or closed by itself, also before the player came here.
Engine::Routine LobbyScreen::WatchMachines() {
    constexpr auto kMoment = std::chrono::seconds(2);  // the backend counts in whole seconds
    for (Engine::Instant before{};;) {
        co_await Engine::Seconds(1);
        ILobbyInformation& lobby = ExternalDataRepository::Instance().LobbyInformation();
        const Engine::Instant change = lobby.NextMachineChange();
        const Engine::Instant now = ServerDateTime::Instance().Now() - kMoment;
        // The change must lie after the previous check and not after this one, so a given time is
        // met by one check only. With checks at 99.5 and 100.5, a change at 100 is reported by the
        // second, and the next check starts from 100.5. In the first round `before` is still the
        // zero time, which lets in a change from before the visit. The event is sent when the new
        // data has arrived, not with the request.
        if (before < change && change <= now)
            lobby.UpdateLobbyInformation(Engine::Tied(this, [] { MachinesChanged(); }));
        before = now;
    }
}

Engine::Ref<TopBarController> LobbyScreen::TopBar() const {
    return _topBar ? _topBar->RetrieveObject<TopBarController>() : nullptr;
}

// ---- What it asks by itself ----

bool LobbyScreen::HaveCoinsWaited() {
    constexpr double kHours = 8;
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // Counts from the moment the coins became ready: if that was at 6:00, the answer is true from
    // 14:00. Before that moment the difference is negative, and without a player the answer is
    // false.
    return player &&
           GameUtils::TotalSeconds(ServerDateTime::Instance().Now() -
                                   player->GetNextHourlyBonusCollectionTime()) >= kHours * GameUtils::HOUR;
}

void LobbyScreen::AskAfterCoins(std::int64_t coins, std::optional<float> videoFactor, bool haveWaited) {
    GameState& state = TheGameState();
    if (state.CheckOneTimeEventState("FIRST_HOURLY_COINS")) return;  // a newcomer is left alone
    const bool asksForReminders = haveWaited && !state.CanSendNotifications &&
                                  DeviceManager::ShowsReminders() &&
                                  !Engine::Preferences::Has(kWasAskedForReminders);
    const bool offersVideo =
        videoFactor && V4VCDataManager::Instance().IsRewardedAdAvailable() &&
        TheGameInfo().CollectionCooldownAction == LobbyCoinCooldownAction::V4VCButton_Enabled;
    // From here on at least one of the two questions applies. If it is not the reminders, it is
    // the video, so videoFactor has a value below.
    if (_isLeaving || _hasAsked || _hasShownEnough || !(asksForReminders || offersVideo)) return;
    _hasAsked = true;
    if (!asksForReminders)
        return Overlays::ShowHourlyBonusV4VCPrompt(*videoFactor + 1,
                                                   std::int64_t(float(coins) * *videoFactor), {});
    // Recorded only when the prompt is really shown, so a visit in which another question came
    // first does not use up the chance.
    state.CheckOneTimeEventState(kWasAskedForReminders);
    Overlays::ShowBonusTimerReminderPrompt();
}

void LobbyScreen::AskAfterPurchase() {
    if (_hasAsked || !TheGameState().ShouldShowFacebookIncentive()) return;
    _hasAsked = true;
    Overlays::ShowFacebookIncentivePrompt();
}

static const AfterDialog<LobbyScreen, StoreViewController> askBuyers([](auto& lobby, auto&, auto) {
    // The mark is cleared as it is read, even if no question follows. Closing the store later
    // without a purchase then asks nothing.
    if (std::exchange(TheGameState().JustMadePurchase, false)) lobby.AskAfterPurchase();
});

void LobbyScreen::WatchVideo(V4VCSource asked, V4VCSource played, std::int64_t coins,
                             std::function<void()> finished) {
    if (std::exchange(_isWatchingVideo, true)) return;
    // Every way out of the request has to end here, otherwise _isWatchingVideo stays set and no
    // further video can start. A call that is turned away above does not run its `finished`.
    const std::function<void()> end = Engine::Tied(this, [this, finished] {
        _isWatchingVideo = false;
        if (finished) finished();
    });
    V4VCDataManager::Instance().CanWatchV4VC(
        asked, Engine::Tied(this, [=](std::shared_ptr<GSV4VCUtils::IsV4VCAvailableResponse> answer) {
            if (answer && !answer->isV4VCAvailable)
                Overlays::ShowVideoNotReadyPrompt(
                    V4VCDataManager::Instance().GetTimeWhenReady(answer->v4VCTimeStampDates()));
            // An empty answer ends without a prompt, because only a real answer tells when the
            // next video is ready.
            if (!answer || !answer->isV4VCAvailable) return end();
            const auto item = StoreData::Instance().GetVideoStoreItems();
            item->totalCoinAmount = coins;
            V4VCController::HandleV4VC(coins, item, played, end);
        }));
}

void LobbyScreen::LoadScenes(std::vector<std::string> sceneNames) {
    // The flag is set by the first call and is not taken back, so two quick presses cannot load
    // two sets of scenes.
    if (!std::exchange(_isLeaving, true)) SlotsUtils::LoadScenes(std::move(sceneNames));
}

}  // namespace Slots
