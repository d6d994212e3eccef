/*
 * Shows what a spin adds to the player's progress: experience, levels, the vault and the welcome
 * bonus. After InitializeLevelExperienceUIController, a reply to a spin moves the experience bar
 * and a change of bet recolours it. The level and the experience of a spin are read from the
 * view's last reply, which may lack them. The two notices of the vault depend on flags in the game
 * state that are cleared when used.
 */
#include "game/machine_view/GameViewProgress.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/SpinResultEnvelope.h"
#include "game/core/text/Parse.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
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

namespace Slots {

using Engine::Component;
DESCRIBED(GameViewProgress, Component);

// The colour of the experience bar for bets without a colour of their own.
static constexpr Engine::Color kDefaultColor{0, 58, 137};

// ---- The last reply ----

std::shared_ptr<LevelInfo> GameViewProgress::GetLevelInfo() const {
    // Null without a reply, without experience in it, or without a new level, so callers have to
    // test the result.
    const auto reply = View().LastReply();
    return reply && reply->ExperienceInfo ? reply->ExperienceInfo->levelUpInfo : nullptr;
}

std::int64_t GameViewProgress::XPFromSpin() const {
    const auto reply = View().LastReply();
    return reply && reply->ExperienceInfo ? reply->ExperienceInfo->xpFromSpin : 0;
}

bool GameViewProgress::LevelingUp() const {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // The player's state can be ahead of the level that the game state holds: with 13 there and 12
    // here, the player is levelling up until the two agree.
    return player && TheGameState().Level() < player->Level;
}

// ---- Experience ----

void GameViewProgress::InitializeLevelExperienceUIController() {
    // Needs a current game and the network controller, so it can only run once the machine is
    // loaded.
    SlotGod::Instance()->NetworkController().SpinMessageReceived.Add(
        this, &GameViewProgress::LevelExperienceSpinResponseReceived);
    SlotsEngineGetCurrentGame()->BetIndexChanged.Add(this, &GameViewProgress::BetChanged);
}

// The result itself is not used: EarnSpinXP reads the experience from the player's state, which
// must be up to date by then.
void GameViewProgress::LevelExperienceSpinResponseReceived(std::shared_ptr<SpinModel::SpinResult>) {
    EarnSpinXP();
}

void GameViewProgress::EarnSpinXP() {
    const auto& bar = View().TopBarController()->XPBarController;
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    if (!bar || !bar->IsActiveAndEnabled() || !player) return;
    const float earned = GameState::PercentToNextLevel(player->Xp, TheGameState().XPForCurrentLevel());
    // On a new level the bar is filled to its end, 1, instead of showing the share for the old
    // level. The last argument is 2 at the highest bet and 1 otherwise.
    bar->AnimateXPBarFromSpin(LevelingUp() ? 1 : earned, SlotsEngineCurrentGameIsBettingMax() ? 2 : 1);
}

void GameViewProgress::BetChanged(std::int32_t betIndex) {
    // An index without a tier leaves the bar in its present colour.
    const BetTier* tier = TheGameState().GetBetTier(betIndex);
    const auto& bar = View().TopBarController()->XPBarController;
    if (!tier || !bar) return;
    Engine::Color color;
    GameUtils::ParseColor(tier->boostColor, color, kDefaultColor);
    bar->UpdateColor(color);
}

void GameViewProgress::LogLevelUp() {
    const auto level = GetLevelInfo();
    if (!level) return;
    // The index of the highest bet, not its amount: with 8 bets it is 7. The event carries -1 if
    // the level has not raised the limit.
    const auto highestBet = std::int32_t(TheGameState().BetAmounts.size()) - 1;
    AnalyticsDispatcher::Dispatch(
        AnalyticsDispatcher::CreateBasicEvent("levelUp")
            .AddParameter("coinsEarned", level->coinsEarned)
            .AddParameter("maxBetIncreased", level->maxBetIncreased ? highestBet : -1)
            .AddParameter("machineUnlocked", "None")
            .AddParameter("keysEarned", level->keysEarned));
    // Keys get an event of their own, sent after the one for the level and only if there are some.
    if (level->keysEarned > 0) LogKeyCollect();
}

void GameViewProgress::LogKeyCollect() {
    AnalyticsDispatcher::Dispatch(
        AnalyticsDispatcher::CreateBasicEvent("keyCollect").AddParameter("earnedReason", "Level Up"));
}

// ---- The vault: one notice when it first appears, and one when it is full ----

void GameViewProgress::ShowVavurNotification() {
    GameState& state = TheGameState();
    // While FTUEManager is enabled, the test stops before the flag is read, so the notice is not
    // lost and can appear later.
    if (FTUEManager::Instance().Enabled || !std::exchange(state.FirstVavurNotification, false)) return;
    // A vault that is already full needs no second notice, so the one for a full vault is
    // cancelled here.
    if (state.VavurEngine && state.VavurEngine->IsFull()) state.FirstVavurFullNotification = false;
    if (const auto& notification = View().TopBarController()->VavurNotification) notification->Show();
}

void GameViewProgress::UpdateSpinRelatedCurrency() {
    // The vault is fed before the test below, with the total bet and not with the win.
    if (const auto& vault = View().TopBarController()->VavurController)
        vault->Feed(SlotsEngineCurrentGameGetTotalbetAmount());
    GameState& state = TheGameState();
    // The flag comes last in the test, so it is used up only when the vault is really full;
    // earlier spins leave it alone.
    if (!state.VavurEngine || !state.VavurEngine->IsFull() ||
        !std::exchange(state.FirstVavurFullNotification, false))
        return;
    if (const auto& notification = View().TopBarController()->VavurNotification) notification->Show();
}

// ---- The welcome bonus of the first week ----

void GameViewProgress::AddWelcomeBonusProgressBar() {
    const auto& week = TheGameState().WelcomeBonusData;
    // Without data for the current week, no tracker is placed. It goes into the scene's container
    // if there is one, and otherwise into the host of this component.
    if (week && week->GetCurrentWelcomeBonusWeekData())
        Engine::Content::Place("WelcomeBonusProgressTracker",
                               sceneContainer ? sceneContainer.Get() : &Host());
}

}  // namespace Slots
