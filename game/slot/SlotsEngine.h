#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"

// The functions through which the bars around a machine talk to it. Without a machine they do nothing, and
// return what an idle machine would: null, false, 0 or an empty text.
namespace Slots {

class IBonus;
class SpinConfig;
struct DebugConfig;
struct RequestSpinMessage;

Engine::Ref<SlotGame> SlotsEngineGetCurrentGame();
std::string SlotsEngineMachineName();

// The paths at which a machine may have its own versions of these templates.
std::string SlotsEngineJackpotCountersPath();
std::string SlotsEngineJackpotWelcomePath();

// ---- The bet ----

void SlotsEngineCurrentGameSetBetIndex(std::int32_t betIndex);
std::int32_t SlotsEngineCurrentGameGetBetIndex();
std::int64_t SlotsEngineCurrentGameGetTotalbetAmount();
std::int64_t SlotsEngineCurrentGameGetMinBetAmount();
bool SlotsEngineCurrentGameIsBettingMax();  // this and the next one are true if there is no machine
bool SlotsEngineCurrentGameIsBettingMin();

// ---- Spinning ----

using SpinFailed = std::function<void(std::exception_ptr)>;
// Returns true if a result was requested, which costs the bet.
bool SlotsEngineRequestSpin(SpinFailed pOnActionFunc);
bool SlotsEngineRequestFailedSpin(SpinFailed pOnActionFunc);
bool SlotsEngineRequestGaffedSpin(RequestSpinMessage spinMessage, SpinFailed pOnActionFunc);
void SlotsEngineSetDebugConfig(std::shared_ptr<DebugConfig> debugConfig);
std::vector<std::shared_ptr<SpinConfig>> SlotsEngineGetDebugMenuDataGaffedFreeSpins();
bool SlotsEngineIsSpinning();  // true while the reels spin
void SlotsEngineStopReels();
bool SlotsEngineIsAnticipationActive();
void SlotsEngineInterruptAnticipation();
SlotGame::SlotStates SlotsEngineCurrentGameState();
std::vector<std::optional<int>> SlotsEngineGetInitialReelStops();
void SlotsEnginePause();
bool SlotsEngineIsPaused();
void SlotsEngineResume();

// ---- The win of the last spin, in coins ----

std::int64_t SlotsEngineCurrentGamePreviousWin();
std::int64_t SlotsEngineCurrentGamePreviousCascadePaylineResult();
std::int64_t SlotsEngineCurrentGamePreviousReelsResult();  // lines, scatters and features
bool SlotsEngineCurrentGameAllReelsMatch();

// ---- The display of wins ----

void SlotsEngineStopPaylineCycle();
void SlotsEngineLoopPaylines(bool loop);
PaylineManager::PaylineAnimationType SlotsEnginePaylineAnimationType();
void SlotsEngineSetPaylineAnimationType(PaylineManager::PaylineAnimationType paylineType);
bool SlotsEngineIsCascadingReels();
void SlotsEngineIsCascadingPaylineControllerPause();  // does nothing on a machine without cascades
void SlotsEngineIsCascadingPaylineControllerResume();
bool SlotsEngineGetCurrentGameDialogManagerIsShowing();

// ---- Bonuses ----

Engine::Ref<IBonus> SlotsEngineCurrentGameNextOrActiveBonus();
std::shared_ptr<SpinModel::FreeSpinBonusResult> SlotsEngineCurrentGameFreeSpinBonusResult();
void SlotsEnginePauseActiveBonus();
void SlotsEngineResumeLastPausedBonus();
int SlotsEnginePausedStackCount();

}  // namespace Slots
