/*
 * Lists the fields of the small configurations for the JSON code, and builds the summary of an
 * account from the backend's data.
 */
#include "game/state/GameConfigs.h"

#include <algorithm>

#include "game/core/json/RecordType.h"
#include "services/backend/client/GSData.h"

namespace Slots {

RECORD(GSPromptConfig, (), (showInsufficientFundsPrompt));
RECORD(GSMachineEnteredConfig, (), (enabled));
RECORD(Gender, (), (type, value));
RECORD(GSPlayerProfileConfig, (),
       (defaultAvatarUrl, displayNameMinLength, displayNameMaxLength, profileUnlockLevel, genderTypes));
RECORD(VIPStatusConfig, (), (enabled));
RECORD(JackpotConfig, (), (enabled));
RECORD(PlayerSpinTrackData, (), (MachineId, SpinTrackId, SpinNumber))
    .Named("MachineId", "machineId")
    .Named("SpinTrackId", "spinTrackId")
    .Named("SpinNumber", "spinNumber");

GSGameState::GSGameState(const Services::GSData& data)
    : CoinBalance(data.GetLong("currency1")),
      XP(data.GetLong("currency2")),
      Level(data.GetInt("currency3")),
      UserID(data.GetString("userId").value_or("")) {
    // A level that is present becomes at least 1, so 0 turns into 1. An absent one stays empty,
    // and `HasData` is then false.
    if (Level) Level = std::max(*Level, 1);
}

}  // namespace Slots
