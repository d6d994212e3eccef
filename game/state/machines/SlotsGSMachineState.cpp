/*
 * Describes what the backend stores about a player's machines and picks values out of it by tier
 * and rate. Times and coins stay texts here, except for the favourite's date, which is parsed on
 * request.
 */
#include "game/state/machines/SlotsGSMachineState.h"

#include "game/core/json/RecordType.h"
#include "game/core/text/Parse.h"

namespace Slots {

RECORD(SlotsGSMachineState, (),
       (machineName, unlocked, spinCount, Grand, Minor, Major, Major_coin, Minor_coin, IsFavorite,
        FavoriteDate));
RECORD(SlotsPlayerGlobalProgressiveState, (), (machineName, progressives)).Named("machineName", "name");

Engine::Instant SlotsGSMachineState::FavoriteTimeStamp() const {
    // Parses only the part before "GMT", here "Thu Jul 30 2026 14:05:00 ". If "GMT" is absent,
    // find() returns npos and the whole text is kept.
    return GameUtils::ParseDateTime(FavoriteDate.substr(0, FavoriteDate.find("GMT")), {});
}

// Returns a member pointer instead of a value, so that the caller can write to the field as well.
std::string SlotsGSMachineState::* SlotsGSMachineState::ResetOf(std::string_view jackpotTierName) {
    if (jackpotTierName == "Grand") return &SlotsGSMachineState::Grand;
    if (jackpotTierName == "Major") return &SlotsGSMachineState::Major;
    return jackpotTierName == "Minor" ? &SlotsGSMachineState::Minor : nullptr;
}

std::string SlotsGSMachineState::GetJackpotValueFromName(std::string_view jackpotTierName,
                                                         std::string_view accRate) const {
    const bool isPerSpin = accRate == PER_SPIN;
    std::string value;
    if (jackpotTierName == "Minor") value = isPerSpin ? Minor_coin : Minor;
    if (jackpotTierName == "Major") value = isPerSpin ? Major_coin : Major;
    // Grand has no coin member, so with "perSpin" it stays empty and the result is "0".
    if (jackpotTierName == "Grand" && !isPerSpin) value = Grand;
    return value.empty() ? "0" : value;
}

}  // namespace Slots
