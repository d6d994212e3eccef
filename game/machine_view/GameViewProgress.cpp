#include "engine/scene/Content.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/SlotsSpinServiceGamesparks.h"
#include "game/backend/SpinResultEnvelope.h"
#include "game/core/text/Parse.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/LastWinController.h"
#include "game/machine_view/TopBarController.h"
#include "game/machine_view/VavurController.h"
#include "game/machine_view/XPBarController.h"
#include "game/slot/NetworkController.h"
#include "game/slot/SlotGod.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/state/player/FTUEManager.h"
#include "game/state/player/LevelInfo.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/player/VavurEngine.h"
#include "game/state/rewards/WelcomeBonusData.h"
#include "game/ui/dialogs/Overlays.h"

// How a spin changes the player's experience, his level and his vault.
namespace Slots {

// The colour of the experience bar for bets without a colour of their own.
static constexpr Engine::Color kDefaultColor{0, 58, 137};

// ---- The last reply ----

std::shared_ptr<SpinResultEnvelope> GameViewUIController::LastReply() const {
    return slotsSpinServiceGamesparks ? slotsSpinServiceGamesparks->ResponseEnvelope() : nullptr;
}

std::shared_ptr<LevelInfo> GameViewUIController::GetLevelInfo() const {
    const auto reply = LastReply();
    return reply && reply->ExperienceInfo ? reply->ExperienceInfo->levelUpInfo : nullptr;
}

std::int64_t GameViewUIController::XPFromSpin() const {
    const auto reply = LastReply();
    return reply && reply->ExperienceInfo ? reply->ExperienceInfo->xpFromSpin : 0;
}

bool GameViewUIController::LevelingUp() const {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    return player && TheGameState().Level() < player->Level;
}

// ---- Experience ----

void GameViewUIController::InitializeLevelExperienceUIController() {
    XPBarControllerProtocol = std::make_shared<Slots::XPControllerProtocol>();
    if (const auto& bar = _topBarController->XPBarController)
        bar->XPBarControllerProtocol = XPBarControllerProtocol;
    SlotGod::Instance()->NetworkController().SpinMessageReceived.Add(
        this, &GameViewUIController::LevelExperienceSpinResponseReceived);
    SlotsEngineGetCurrentGame()->BetIndexChanged.Add(this, &GameViewUIController::BetChanged);
}

void GameViewUIController::LevelExperienceSpinResponseReceived(std::shared_ptr<SpinModel::SpinResult>) {
    _waitsForResult = false;
    EarnSpinXP();
}

void GameViewUIController::EarnSpinXP() {
    const auto& bar = _topBarController->XPBarController;
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    if (!bar || !bar->IsActiveAndEnabled() || !player) return;
    const float earned = GameState::PercentToNextLevel(player->Xp, TheGameState().XPForCurrentLevel());
    bar->AnimateXPBarFromSpin(LevelingUp() ? 1 : earned, SlotsEngineCurrentGameIsBettingMax() ? 2 : 1);
}

void GameViewUIController::BetChanged(std::int32_t betIndex) {
    const BetTier* tier = TheGameState().GetBetTier(betIndex);
    const auto& bar = _topBarController->XPBarController;
    if (!tier || !bar) return;
    Engine::Color color;
    GameUtils::ParseColor(tier->boostColor, color, kDefaultColor);
    bar->UpdateColor(color);
}

void GameViewUIController::LogLevelUp() {
    const auto level = GetLevelInfo();
    if (!level) return;
    const auto highestBet = std::int32_t(TheGameState().BetAmounts.size()) - 1;
    AnalyticsDispatcher::Dispatch(
        AnalyticsDispatcher::CreateBasicEvent("levelUp")
            .AddParameter("coinsEarned", level->coinsEarned)
            .AddParameter("maxBetIncreased", level->maxBetIncreased ? highestBet : -1)
            .AddParameter("machineUnlocked", "None")
            .AddParameter("keysEarned", level->keysEarned));
}

void GameViewUIController::LogKeyCollect() {
    const auto level = GetLevelInfo();
    if (level && level->keysEarned > 0)
        AnalyticsDispatcher::Dispatch(
            AnalyticsDispatcher::CreateBasicEvent("keyCollect").AddParameter("earnedReason", "Level Up"));
}

// ---- The vault: one notice when it first appears, and one when it is full ----

bool GameViewUIController::ShowVavurNotification() {
    GameState& state = TheGameState();
    if (FTUEManager::Instance().Enabled || !std::exchange(state.FirstVavurNotification, false)) return false;
    if (state.VavurEngine && state.VavurEngine->IsFull()) state.FirstVavurFullNotification = false;
    const auto& notification = _topBarController->VavurNotification;
    if (notification) notification->Show();
    return notification;
}

void GameViewUIController::UpdateSpinRelatedCurrency() {
    if (const auto& vault = _topBarController->VavurController)
        vault->Feed(SlotsEngineCurrentGameGetTotalbetAmount());
    GameState& state = TheGameState();
    if (!state.VavurEngine || !state.VavurEngine->IsFull() ||
        !std::exchange(state.FirstVavurFullNotification, false))
        return;
    if (const auto& notification = _topBarController->VavurNotification) notification->Show();
}

// ---- The welcome bonus of the first week ----

void GameViewUIController::AddWelcomeBonusProgressBar() {
    const auto& week = TheGameState().WelcomeBonusData;
    const auto today = week ? week->GetCurrentWelcomeBonusWeekData() : nullptr;
    if (today && !today->IsComplete())
        Engine::Content::Place("WelcomeBonusProgressTracker",
                               sceneContainer ? sceneContainer.Get() : &Host());
}

// ---- Other ----

Engine::Routine GameViewUIController::SetCoinParticleStartArea() {
    co_await Engine::EndOfFrame();  // by then the bars have their final position
    _topBarController->UpdateCoinParticleStartTransform(_bottomBarController->LastWinController->Host());
}

void GameViewUIController::MathModelChanged(std::shared_ptr<SpinModel::MathModel> model) {
    if (!model) Overlays::ShowSpinFailedErrorPrompt();
}

}  // namespace Slots
