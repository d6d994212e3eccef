/*
 * Lists the members of a bet tier's record and formats its boost.
 */
#include "game/state/machines/BetTier.h"

#include "game/core/json/RecordType.h"
#include "game/core/text/Format.h"

namespace Slots {

RECORD(BetTier, (), (betAmount, boostAmount, boostTier, boostName, boostColor, unlockLevel));

// Shows at most two decimals and no trailing zeros: 2 gives "2".
std::string BetTier::BoostAmountString() const { return ToText(boostAmount, "0.##"); }

}  // namespace Slots
