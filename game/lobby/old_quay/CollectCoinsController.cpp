/*
 * Runs a loop around the hourly timer. Enabling the panel loads the coin data, and the answer
 * starts a clock routine, which rewrites the remaining time until the coins are ready. A completed
 * hold goes through the message hub to the collect step, which resets the timer, asks the backend
 * for the coins and starts the view's coin animation; EarningCoinsFinished must follow to end that
 * phase. Two flags steer the clock: it pauses while coins are being earned and while they are
 * ready, but keeps refreshing the video button.
 */
#include "game/lobby/old_quay/CollectCoinsController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/backend/events/GSLobbyCoinUtils.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/lobby/LobbyViewController.h"
#include "game/machine_view/SlotsCentralMessageDispatch.h"
#include "game/platform_services/ads/V4VCDataManager.h"
#include "game/social/leagues/LeagueBadges.h"
#include "game/state/BasicGameInfo.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/ServerDateTime.h"
#include "game/state/player/FTUEManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/AnimateTextCounting.h"
#include "game/ui/widgets/ButtonDisableHandler.h"
#include "game/ui/widgets/FormatUtils.h"

namespace Slots {

DESCRIBED(CollectCoinsController, Engine::Component);

static std::int64_t HourlyCoins() { return TheGameInfo().CollectionTimerCoins(TheGameState().Level()); }

// ---- Display ----

void CollectCoinsController::OnCreated() {
    CollectButton->holdButtonInterface = this;
    // This class asks for the tutorial's switch only here, so a change during the panel's life
    // does not reach the container through it.
    CollectionContainer->SetActive(!FTUEManager::Instance().DisableCoinLobbyBonus());
}

void CollectCoinsController::ReloadCollectCoinsData() {
    GlobalData::Instance()->UpdateData(
        std::string(GlobalData::s_EconomyLobbyCoin), Engine::Tied(this, [this](bool) {
            // The answer can arrive after the panel was disabled. It is dropped then, because
            // OnEnabled asks again.
            if (!IsActiveAndEnabled()) return;
            TheGameInfo().LoadEconomyLobbyCoinInfo();
            TheGameState().TimeSinceLastBonusTimer =
                SlotsGSPlayerState::CurPlayerState->GetNextHourlyBonusCollectionTime();
            UpdateCoinsText();
            UpdateCollectionState();
            // A reload can come while a clock is running, for example after the store closes. Each
            // clock counts its own time, so two of them would toggle the colons twice as often.
            _clock.Stop();
            _clock = StartRoutine(UpdateButton());
            CollectionAnimator->SetBool("Initialized", true);
        }));
}

void CollectCoinsController::UpdateCoinsText() {
    CoinsText->SetText(FormatUtils::AbbreviateValue(HourlyCoins()));
    V4VCCoinsText->SetText(ToText(StoreData::Instance().GetVideoStoreItems()->totalCoinAmount, "n0"));
    const bool hasLeagueBonus = TheGameInfo().CollectionTimerLeagueBonusCoins(TheGameState().Level()) > 0;
    _leagueNameStarsController->Host().SetActive(hasLeagueBonus);
    if (hasLeagueBonus) _leagueNameStarsController->Initialize();
}

// The button always stays enabled: a player who presses it too early is told the remaining time.
void CollectCoinsController::UpdateCollectionState() {
    // While coins are being earned this stays false even if the timer is ready, so neither the
    // ready state nor the count from zero can begin in the middle of a collect. Each call with
    // ready coins starts that count again, which is why the clock stops calling this once the flag
    // is set.
    _collectionPending = !_earningCoins && TheGameState().IsCollectionTimerReady();
    CollectionAnimator->SetBool("Ready", _collectionPending);
    if (_collectionPending) CountCoins(0, HourlyCoins());
    UpdateV4VCButton();
}

void CollectCoinsController::CountCoins(std::int64_t from, std::int64_t to) {
    constexpr float kSeconds = 2;
    const auto protocol = std::make_shared<AnimateTextCountingProtocol>();
    protocol->onUpdateFormatText = [](Engine::Label&, std::int64_t value) {
        return FormatUtils::AbbreviateValue(value);
    };
    // The end of a count writes the regular texts again. After a collect has counted from 5000
    // down to 0, the label therefore returns to the hourly amount instead of staying at zero.
    protocol->onAnimateTextFinished = Engine::Tied(this, [this](Engine::Label&) { UpdateCoinsText(); });
    CoinsText->Get<AnimateTextCounting>()->StartAnimating(from, to, kSeconds, protocol);
}

Engine::Routine CollectCoinsController::UpdateButton() {
    // A step lasts at most a second, so that the seconds stay current. With 0.5 the colons change
    // on each step; with 3 the steps take 1 second and the colons change on every third.
    const float step = std::min(1.f, TimeBetweenColonChange);
    for (float elapsed = 0;; co_await Engine::Seconds(step)) {
        UpdateV4VCButton();
        // The wait is part of the loop's header, so skipping the rest of the body still waits a
        // step.
        if (_earningCoins || _collectionPending) continue;
        if ((elapsed += step) >= TimeBetweenColonChange) {
            elapsed = 0;
            for (const auto& colon : Colons) colon->SetActive(!colon->IsActive());
        }
        SetTimeText(TheGameState().GetCollectionTimerTimeString());
        UpdateCollectionState();
    }
}

void CollectCoinsController::SetTimeText(const std::string& timeText) {
    const auto parts = Split(timeText, ":");
    // A text such as "05:30" has two parts: it is logged, and the three labels keep what they
    // showed before.
    if (parts.size() != 3) return Engine::LogError("Invalid data: " + timeText);
    HoursTimeText->SetText(std::string(parts[0]));
    MinutesTimeText->SetText(std::string(parts[1]));
    SecondsTimeText->SetText(std::string(parts[2]));
}

// ---- Collecting ----

void CollectCoinsController::HoldButtonPressed(HoldButton&, const HoldButtonResult& result) {
    using Hub = SlotsCentralMessageDispatch;
    if (!result.Valid()) return;
    // The collect runs only if the hub answers with the same event; with another answer the hold
    // has no effect.
    Hub::Instance()->DispatchIntentionWithExplicitEventAction(Hub::UI_COIN_COLLECT, Hub::EVENT_COIN_COLLECT,
                                                              [this](const std::string& approval) {
                                                                  if (approval == Hub::EVENT_COIN_COLLECT)
                                                                      CollectButtonPressed();
                                                              });
}

void CollectCoinsController::CollectButtonPressed() {
    if (_earningCoins) return;
    if (!TheGameState().IsCollectionTimerReady()) {
        AudioManager::Instance()->TriggerOneShot("button_press_event");
        return Overlays::ShowBonusTimerErrorPrompt();
    }
    if (LobbyViewController->AnimatingCoins()) return;

    // Must be set before UpdateCollectionState below, which then clears the ready state and hides
    // the video button. It also makes further presses return at once.
    _earningCoins = true;
    _haveCoinsWaited = LobbyScreen::HaveCoinsWaited();
    TheGameState().ResetCollectionTimer();
    SetTimeText(TheGameState().GetCollectionTimerTimeString());
    AudioManager::Instance()->TriggerOneShot("lobby_collect_button_max_event");
    CountCoins(HourlyCoins(), 0);
    UpdateCollectionState();

    // Emptied before the request, so that an answer that comes at once is not erased.
    WaitingForCollectingLobbyCoins.reset();
    GSLobbyCoinUtils::CollectLobbyCoin(Engine::Tied(
        this, [this](std::shared_ptr<GSPlayerResponse> reward, bool offersVideo, float multiplier) {
            WaitingForCollectingLobbyCoins = reward != nullptr;
            if (!reward) return;
            _collectedCoins = reward->coinsAwarded;
            _v4vcMultiplier = offersVideo ? std::optional(multiplier) : std::nullopt;
        }));
    LobbyViewController->EarnCollectionTimerCoins();
}

void CollectCoinsController::EarningCoinsFinished() {
    _earningCoins = false;
    AnalyticsDispatcher::Dispatch(
        AnalyticsDispatcher::CreateBasicEvent("lobbyCollect")
            .AddParameter("coinOut", _collectedCoins)
            .AddParameter("leagueRankCoinBonus",
                          TheGameInfo().CollectionTimerLeagueBonusCoins(TheGameState().Level())));
    // Taking the multiplier out empties it, so an offer is used for one collect and cannot turn up
    // again after a later one whose request brings no reward.
    OverlayManager::Instance()->GoOnInView(*this, [this] {
        LobbyViewController->AskAfterCoins(_collectedCoins, std::exchange(_v4vcMultiplier, std::nullopt),
                                           _haveCoinsWaited);
    });
}

// ---- The video that pays at any time ----

static bool AreVideosUsedUp() {
    // Before the videos are initialized this is false, so missing data does not count as used up.
    // If the next video comes at 12:30, the result is true at 12:10 and false from 12:30 on.
    const auto& videos = ExternalDataRepository::Instance().VideoForVirtualCurrencyInformation();
    return videos.IsVideoInitialized() && !videos.IsVideoAvailable(V4VCSource::Lobby) &&
           videos.NextVideoAvailableTime(V4VCSource::Lobby) > ServerDateTime::Instance().Now();
}

// This button stays enabled, too: if there is no video, it only looks so, and tells when the next one comes.
void CollectCoinsController::UpdateV4VCButton() {
    const LobbyCoinCooldownAction action = TheGameInfo().CollectionCooldownAction;
    V4VCButton->Host().SetActive(!_earningCoins && V4VCDataManager::Instance().IsRewardedAdAvailable() &&
                                 !LobbyViewController->IsWatchingVideo() &&
                                 action != LobbyCoinCooldownAction::None);
    const bool isEnabled = action == LobbyCoinCooldownAction::V4VCButton_Enabled;
    // With the enabling action the arguments are true and false while videos remain, and true and
    // true once they are used up. With another action they are false and true.
    V4VCButton->SetButtonEnabled(isEnabled, !isEnabled || AreVideosUsedUp());
}

void CollectCoinsController::V4VCButtonPressed() {
    LobbyViewController->WatchVideo(V4VCSource::Lobby, V4VCSource::Lobby,
                                    StoreData::Instance().GetVideoStoreItems()->totalCoinAmount,
                                    Engine::Tied(this, [this] { UpdateV4VCButton(); }));
    // Refreshes the button at once instead of on the clock's next step; the callback above does it
    // again later.
    UpdateV4VCButton();
}

}  // namespace Slots
