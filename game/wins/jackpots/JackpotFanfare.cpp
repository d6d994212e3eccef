/*
 * Plays the fanfare of a tier and passes the current theme along after an underscore. The names
 * must match exactly; any other name gets the minor fanfare.
 */
#include "game/wins/jackpots/JackpotFanfare.h"

#include "game/audio/AudioManager.h"
#include "game/state/GameState.h"

namespace Slots {

void PlayJackpotFanfare(std::string_view tier, float delay) {
    const char* const fanfare = tier == "Grand"   ? "jackpot_03_grand_event"
                                : tier == "Major" ? "jackpot_02_major_event"
                                                  : "jackpot_01_minor_event";
    AudioManager::Instance()->TriggerOneShot(fanfare, '_' + TheGameState().GetCurrentTheme(), delay);
}

}  // namespace Slots
