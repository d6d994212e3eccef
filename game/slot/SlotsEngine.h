#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"

// What the bars around a machine ask it and tell it. While there is no machine, nothing happens, and the
// answers are those of one that rests: none, false, 0 or an empty text.
namespace Slots {

class IBonus;
class SpinConfig;
struct DebugConfig;
struct RequestSpinMessage;

Engine::Ref<SlotGame> SlotsEngineGetCurrentGame();
std::string SlotsEngineMachineName();

// Where a machine would keep such templates of its own.
std::string SlotsEngineJackpotCountersPath();
std::string SlotsEngineJackpotWelcomePath();

// ---- The bet ----

void SlotsEngineCurrentGameSetBetIndex(std::int32_t betIndex);
std::int32_t SlotsEngineCurrentGameGetBetIndex();
std::int64_t SlotsEngineCurrentGameGetTotalbetAmount();
std::int64_t SlotsEngineCurrentGameGetMinBetAmount();
bool SlotsEngineCurrentGameIsBettingMax();  // without a machine both are true
bool SlotsEngineCurrentGameIsBettingMin();

// ---- Spinning ----

using SpinFailed = std::function<void(std::exception_ptr)>;
// True if a result was asked for, which costs the bet.
bool SlotsEngineRequestSpin(SpinFailed pOnActionFunc);
bool SlotsEngineRequestFailedSpin(SpinFailed pOnActionFunc);
bool SlotsEngineRequestGaffedSpin(RequestSpinMessage spinMessage, SpinFailed pOnActionFunc);
void SlotsEngineSetDebugConfig(std::shared_ptr<DebugConfig> debugConfig);
std::vector<std::shared_ptr<SpinConfig>> SlotsEngineGetDebugMenuDataGaffedFreeSpins();
bool SlotsEngineIsSpinning();  // its reels
void SlotsEngineStopReels();
bool SlotsEngineIsAnticipationActive();
void SlotsEngineInterruptAnticipation();
SlotGame::SlotStates SlotsEngineCurrentGameState();
std::vector<std::optional<int>> SlotsEngineGetInitialReelStops();
void SlotsEnginePause();
bool SlotsEngineIsPaused();
void SlotsEngineResume();

// ---- What the last spin has paid, in coins ----

std::int64_t SlotsEngineCurrentGamePreviousWin();
std::int64_t SlotsEngineCurrentGamePreviousCascadePaylineResult();
std::int64_t SlotsEngineCurrentGamePreviousReelsResult();  // lines, scatters and features
bool SlotsEngineCurrentGameAllReelsMatch();

// ---- How it shows its wins ----

void SlotsEngineStopPaylineCycle();
void SlotsEngineLoopPaylines(bool loop);
PaylineManager::PaylineAnimationType SlotsEnginePaylineAnimationType();
void SlotsEngineSetPaylineAnimationType(PaylineManager::PaylineAnimationType paylineType);
bool SlotsEngineIsCascadingReels();
void SlotsEngineIsCascadingPaylineControllerPause();  // the cascade, if it has one
void SlotsEngineIsCascadingPaylineControllerResume();
bool SlotsEngineGetCurrentGameDialogManagerIsShowing();

// ---- Bonuses ----

Engine::Ref<IBonus> SlotsEngineCurrentGameNextOrActiveBonus();
std::shared_ptr<SpinModel::FreeSpinBonusResult> SlotsEngineCurrentGameFreeSpinBonusResult();
void SlotsEnginePauseActiveBonus();
void SlotsEngineResumeLastPausedBonus();
int SlotsEnginePausedStackCount();

}  // namespace Slots
