/*
 * Answers the questions about the running machine with fixed values: no payline manager, no
 * maximum bet and amounts of 0. Callers have to expect the null pointer.
 */
#include "game/startup/state/GameState.h"

// The machine that runs.
namespace Slots {

PaylineManager* GameState::SlotsEnginePaylineManager() const { return nullptr; }
bool GameState::SlotsEngineIsBettingMax() const { return false; }
double GameState::SlotsEngineCurrentBetAmount() const { return 0; }
std::int64_t GameState::SlotsEngineGetMaxBetAmount() const { return 0; }
std::int64_t GameState::SlotsEngineGetMinBetAmount() const { return 0; }
std::int64_t GameState::SlotsEngineGetTotalBetAmount() const { return 0; }
void GameState::SetFastPaylineAnimations(bool) {}

}  // namespace Slots
