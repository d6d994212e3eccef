/*
 * Forwards calls from outside a machine to the parts of the machine that is current at that
 * moment. Machine() looks it up again each time, so a change of machine takes effect with the next
 * call, and the functions that need one have their own answer for the case that there is none.
 * Spins go to the network controller of SlotGod, while bet amounts and the payline manager come
 * from the game state. The two holds are the only state that is kept here between calls.
 */
#include "game/slot/SlotsEngine.h"

#include "game/core/numbers/Numbers.h"
#include "game/reels/IReelManager.h"
#include "game/slot/BonusController.h"
#include "game/slot/DebugSpinsConfig.h"
#include "game/slot/Hold.h"
#include "game/slot/NetworkController.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotGod.h"
#include "game/slot/SpinController.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/slot/dialogs/DialogManager.h"
#include "game/slot/paylines/PaylineControllerCascade.h"
#include "game/spin_service/RequestSpinMessage.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/state/GameState.h"

namespace Slots {

Engine::Ref<SlotGame> SlotsEngineGetCurrentGame() {
    // HasInitialized is asked first, because Instance would search the scene and log an error
    // outside of a machine's scene.
    return SlotGod::HasInitialized() ? SlotGod::Instance()->CurrentSlotGame() : nullptr;
}
static Engine::Ref<SlotGame> Machine() { return SlotsEngineGetCurrentGame(); }

std::string SlotsEngineMachineName() { return Machine() ? Machine()->MachineName() : ""; }

static std::string JackpotTemplatePath(const char* name) {
    // For a machine named PearlDivers and the name JackpotCounters this gives
    // "PearlDivers/Jackpots/Prefabs/JackpotCounters". Without a machine the text is empty, and not
    // a path that lacks its first part.
    return Machine() ? Machine()->MachineName() + "/Jackpots/Prefabs/" + name : "";
}
std::string SlotsEngineJackpotCountersPath() { return JackpotTemplatePath("JackpotCounters"); }
std::string SlotsEngineJackpotWelcomePath() { return JackpotTemplatePath("MachineWelcomePrompt"); }

// ---- The bet ----

void SlotsEngineCurrentGameSetBetIndex(std::int32_t betIndex) {
    if (Machine()) Machine()->SetBetIndex(betIndex);
}
std::int32_t SlotsEngineCurrentGameGetBetIndex() { return Machine() ? Machine()->BetIndex() : 0; }
std::int64_t SlotsEngineCurrentGameGetTotalbetAmount() {
    return TheGameState().SlotsEngineGetTotalBetAmount();
}
std::int64_t SlotsEngineCurrentGameGetMinBetAmount() { return TheGameState().SlotsEngineGetMinBetAmount(); }
bool SlotsEngineCurrentGameIsBettingMax() { return !Machine() || Machine()->IsBettingMax(); }
bool SlotsEngineCurrentGameIsBettingMin() { return !Machine() || Machine()->IsBettingMin(); }

// ---- Spinning ----

bool SlotsEngineRequestSpin(SpinFailed pOnActionFunc) {
    // The machine is tested first, so SlotGod is used only if it exists. Without a machine the
    // caller just gets false, and pOnActionFunc is not called.
    return Machine() &&
           SlotGod::Instance()->NetworkController().RequestSpin(Machine(), std::move(pOnActionFunc));
}
bool SlotsEngineRequestFailedSpin(SpinFailed pOnActionFunc) {
    return Machine() &&
           SlotGod::Instance()->NetworkController().RequestFailedSpin(*Machine(), std::move(pOnActionFunc));
}
bool SlotsEngineRequestGaffedSpin(RequestSpinMessage spinMessage, SpinFailed pOnActionFunc) {
    if (!Machine()) return false;
    SlotGod& machines = *SlotGod::Instance();
    // Replaces whatever the caller has put into this field by the config stored in SlotGod, which
    // is null if none was set.
    spinMessage.DebugConfig = machines.DebugConfig();
    return machines.NetworkController().RequestGaffedSpin(*Machine(), std::move(spinMessage),
                                                          std::move(pOnActionFunc));
}
void SlotsEngineSetDebugConfig(std::shared_ptr<DebugConfig> debugConfig) {
    // Needs SlotGod but no current machine, so the config can be set before a machine is loaded.
    // Without SlotGod it is dropped.
    if (SlotGod::HasInitialized()) SlotGod::Instance()->SetDebugConfig(std::move(debugConfig));
}
std::vector<std::shared_ptr<SpinConfig>> SlotsEngineGetDebugMenuDataGaffedFreeSpins() {
    if (!Machine() || !Machine()->Config() || !Machine()->Config()->DebugSpins()) return {};
    return Machine()->Config()->DebugSpins()->FreeSpinBonusDebugSpins();
}
bool SlotsEngineIsSpinning() { return Machine() && Machine()->ReelManager()->Spinning(); }
void SlotsEngineStopReels() {
    if (Machine()) Machine()->SpinController().StopReels();
}

// Null both without a machine and for a machine without an anticipation manager, so the callers
// need just one test.
static AnticipationManager* Anticipation() {
    return Machine() ? Machine()->AnticipationManager().Get() : nullptr;
}
bool SlotsEngineIsAnticipationActive() { return Anticipation() && Anticipation()->IsAnticipationActive(); }
void SlotsEngineInterruptAnticipation() {
    if (Anticipation()) Anticipation()->InterruptAnticipation();
}

SlotGame::SlotStates SlotsEngineCurrentGameState() {
    return Machine() ? Machine()->CurrentState() : SlotGame::SlotStates::Idle;
}
std::vector<std::optional<int>> SlotsEngineGetInitialReelStops() {
    const auto result = Machine() ? Machine()->CurrentSpinResult() : nullptr;
    // The list is copied out. It is empty without a machine, without a result, and for a result
    // that has no initial stops.
    return result && result->InitialReelStops ? *result->InitialReelStops : std::vector<std::optional<int>>();
}

// What these functions pause, they resume, and not what somebody else holds.
static Hold machineHold, cascadeHold;

void SlotsEnginePause() {
    if (Machine()) machineHold.Take(*Machine());
}
// Asks the machine and not machineHold, so this can be true because of another holder, even after
// SlotsEngineResume.
bool SlotsEngineIsPaused() { return Machine() && Machine()->IsPaused(); }
// Goes to the hold without looking up the machine, so it does not depend on which machine is
// current by then.
void SlotsEngineResume() { machineHold.Release(); }

// ---- The win of the last spin ----

std::int64_t SlotsEngineCurrentGamePreviousWin() {
    return Machine() ? GameUtils::Convert(Machine()->PreviousWin()) : 0;
}
std::int64_t SlotsEngineCurrentGamePreviousCascadePaylineResult() {
    return Machine() ? GameUtils::Convert(Machine()->PreviousCascadePaylineResult()) : 0;
}
std::int64_t SlotsEngineCurrentGamePreviousReelsResult() {
    // Adds the three parts first and converts the sum once: 300 from lines, 50 from scatters and 0
    // from features give 350. The cascade result is not added here.
    return Machine()
               ? GameUtils::Convert(Machine()->PreviousPaylineResult() + Machine()->PreviousScatterResult() +
                                    Machine()->PreviousFeatureResult())
               : 0;
}
bool SlotsEngineCurrentGameAllReelsMatch() {
    return Machine() && Machine()->ReelManager() && Machine()->ReelManager()->AllReelsMatch();
}

// ---- The display of wins ----

static Engine::Ref<PaylineManager> Wins() { return TheGameState().SlotsEnginePaylineManager(); }

void SlotsEngineStopPaylineCycle() {
    if (Wins()) Wins()->StopPaylineCycle();
}
void SlotsEngineLoopPaylines(bool loop) {
    if (Wins()) Wins()->LoopPaylines = loop;
}
PaylineManager::PaylineAnimationType SlotsEnginePaylineAnimationType() {
    return Wins() ? Wins()->PaylineAnimType() : PaylineManager::PaylineAnimationType::Normal;
}
void SlotsEngineSetPaylineAnimationType(PaylineManager::PaylineAnimationType paylineType) {
    if (Wins()) Wins()->SetPaylineAnimType(paylineType);
}
bool SlotsEngineIsCascadingReels() {
    // The presence of a cascading window config decides; its values are not looked at.
    return Machine() && Machine()->Config() && Machine()->Config()->CascadingReelWindowConfig();
}

static PaylineControllerCascade* CascadeOfWins() {
    // The cast gives null for any other kind of payline controller, which is why pausing has no
    // effect on machines without cascades.
    return Wins() ? dynamic_cast<PaylineControllerCascade*>(Wins()->PaylineController().Get()) : nullptr;
}
void SlotsEngineIsCascadingPaylineControllerPause() {
    if (CascadeOfWins()) cascadeHold.Take(*CascadeOfWins());
}
void SlotsEngineIsCascadingPaylineControllerResume() { cascadeHold.Release(); }
bool SlotsEngineGetCurrentGameDialogManagerIsShowing() {
    return Machine() && Machine()->DialogManager().ShowingDialog();
}

// ---- Bonuses ----

Engine::Ref<IBonus> SlotsEngineCurrentGameNextOrActiveBonus() {
    return Machine() ? Machine()->BonusController().NextOrActiveBonus() : nullptr;
}
std::shared_ptr<SpinModel::FreeSpinBonusResult> SlotsEngineCurrentGameFreeSpinBonusResult() {
    const auto result = Machine() ? Machine()->CurrentSpinResult() : nullptr;
    // Null also for a spin whose result carries no free spin bonus.
    return result ? result->FreeSpinBonusResult : nullptr;
}
void SlotsEnginePauseActiveBonus() {
    if (Machine()) Machine()->BonusController().PauseActiveBonus();
}
void SlotsEngineResumeLastPausedBonus() {
    if (Machine()) Machine()->BonusController().ResumeLastPausedBonus();
}
int SlotsEnginePausedStackCount() {
    return Machine() ? int(Machine()->BonusController().PausedStack().size()) : 0;
}

}  // namespace Slots
