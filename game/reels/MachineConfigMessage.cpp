/*
 * Registers the message's two fields for JSON conversion, which ToString uses to write unindented
 * text.
 */
#include "game/reels/MachineConfigMessage.h"

#include "game/core/json/Record.h"
#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(MachineConfigMessage, (), (AvailableBets, IsProgressive));

std::string MachineConfigMessage::ToString() const { return ToJson(*this, {.indented = false}); }

}  // namespace Slots
