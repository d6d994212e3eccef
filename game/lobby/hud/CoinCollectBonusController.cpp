/*
 * Drives the collect button by comparing the next collect time with the server's clock. OnStarted
 * requests the data for the amount, and LoadingComplete waits for it before it shows either the
 * coins or the countdown. CollectCoins sends the request and restarts the countdown, which
 * announces the coins again when their time has come. While an answer is due, one flag both blocks
 * a second collection and holds the countdown at its first value.
 */
#include "game/lobby/hud/CoinCollectBonusController.h"

#include "engine/object/Described.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/events/GSLobbyCoinUtils.h"
#include "game/core/numbers/Times.h"
#include "game/core/text/Format.h"
#include "game/lobby/LobbyScreen.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/TopBarController.h"
#include "game/state/BasicGameInfo.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/ServerDateTime.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "game/ui/widgets/FormatUtils.h"

namespace Slots {

using Engine::Component;
DESCRIBED(CoinCollectBonusController, Component);

// ---- The state of the bonus ----

void CoinCollectBonusController::OnStarted() {
    // Must be set before the request: if the callback ran at once, a later assignment would leave
    // CheckReady waiting for good.
    _updatingServerData = true;
    GlobalData::Instance()->UpdateData(std::string(GlobalData::s_EconomyLobbyCoin),
                                       Engine::Tied(this, [this](bool) {
                                           // The result is ignored, so a reported failure ends the
                                           // wait too.
                                           _updatingServerData = false;
                                           TheGameInfo().LoadEconomyLobbyCoinInfo();
                                           UpdateCoinAmountText();
                                       }));
}

Engine::TimeSpan CoinCollectBonusController::TimeUntilNextCollect() const {
    // Zero or less means ready: with a collect time of 12:00:00 and a server time of 12:00:05, the
    // result is -5 seconds.
    return ExternalDataRepository::Instance().LobbyInformation().NextLobbyBonusCollectTime() -
           ServerDateTime::Instance().Now();
}

void CoinCollectBonusController::UpdateCoinAmountText() {
    _coinAmountUpdated(
        FormatUtils::AbbreviateValue(TheGameInfo().CollectionTimerCoins(TheGameState().Level())));
}

void CoinCollectBonusController::LoadingComplete() { StartRoutine(CheckReady()); }

Engine::Routine CoinCollectBonusController::CheckReady() {
    if (_updatingServerData) co_await Engine::While([this] { return _updatingServerData; });
    if (CollectionReady()) {
        UpdateCoinAmountText();
        _collectBonusReady();
    } else {
        _collectBonusNotReady();
        _countdown.Stop();
        _countdown = StartRoutine(CountDown());
    }
}

void CoinCollectBonusController::CheckButtonReenable() {
    // Does nothing while the time is still running.
    if (CollectionReady()) _reenabledFromV4VC();
}

// ---- Collecting ----

void CoinCollectBonusController::CollectCoins() {
    if (!CollectionReady() || _waitingForServerResponseToCollection) return;
    AudioManager::Instance()->TriggerOneShot("lobby_collect_button_event");
    // Changes the button at once, without waiting for the backend.
    _collectBonusNotReady();
    _waitingForServerResponseToCollection = true;
    GSLobbyCoinUtils::CollectLobbyCoin(
        [self = Engine::Ref(this), haveWaited = LobbyScreen::HaveCoinsWaited()](
            const std::shared_ptr<GSPlayerResponse>& reward, bool offersVideo, float factor) {
            // Comes before the check of self, because it doesn't need this component. The value of
            // haveWaited dates from the press, not from the answer.
            LetCoinsFly();  // also if the player has left the lobby
            if (!self) return;
            // Cleared before the reward is checked, because a failed answer would otherwise block
            // the button and the countdown. Such an answer skips only the report and the question.
            self->_waitingForServerResponseToCollection = false;
            if (!reward || !reward->player) return;
            self->LogCollectCoins(reward->coinsAwarded);
            self->StartRoutine(AskAfterCoins(reward->coinsAwarded,
                                             offersVideo ? std::optional(factor) : std::nullopt, haveWaited));
        });
    _countdown.Stop();
    _countdown = StartRoutine(CountDown());
    _bonusCollected();
}

// Leaves the player alone who does something else by the time that the coins have arrived.
Engine::Routine CoinCollectBonusController::AskAfterCoins(std::int64_t coins,
                                                          std::optional<float> videoFactor, bool haveWaited) {
    const auto lobby = LobbyScreen::Instance();
    // Gives the coins a frame to start moving, as the wait below would end at once if they were
    // not yet animating. The lobby may vanish during either wait, so it is checked again each
    // time.
    co_await Engine::NextFrame();
    co_await Engine::While(
        [lobby] { return lobby && lobby->TopBar()->CoinsBarController->AnimatingCoins(); });
    if (lobby && LobbyNews::IsLobbyQuiet()) lobby->AskAfterCoins(coins, videoFactor, haveWaited);
}

void CoinCollectBonusController::LogCollectCoins(std::int64_t coinOut) const {
    // The balance is taken to include the new coins already: 1500 now with 500 collected is
    // reported as 1000 before the event.
    const std::int64_t fromLeague = TheGameInfo().CollectionTimerLeagueBonusCoins(TheGameState().Level());
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent("lobbyCollect")
                                      .AddParameter("coinOut", coinOut)
                                      .AddParameter("leagueRankCoinBonus", fromLeague)
                                      .AddParameter("preeventCoins", TheGameState().w->GetCoins() - coinOut));
}

// ---- The countdown ----

Engine::Routine CoinCollectBonusController::CountDown() {
    const auto show = [this](Engine::TimeSpan time) { _countdownTextUpdated(ToText(time, "hh:mm:ss")); };
    // The full recharge time stands in until the collection is settled. Until then the collect
    // time may still be the old one, which would count as ready and end the loop below at once.
    show(GameUtils::FromSeconds(std::floor(TheGameInfo().CollectionTimerRechargeTime)));
    // If the answer was lost, only the account shows whether the coins were collected.
    const auto isOpen = [this] { return _waitingForServerResponseToCollection || IsSettling(); };
    if (isOpen()) co_await Engine::While(isOpen);
    const float interval = _countdownTextUpdateInterval;
    // The time is checked once per interval, so with 0.4 seconds left and an interval of 1, the
    // coins are announced about 0.6 seconds late.
    while (!CollectionReady()) {
        show(TimeUntilNextCollect());
        co_await Engine::Seconds(interval);
    }
    UpdateCoinAmountText();
    _collectBonusReady();
}

}  // namespace Slots
