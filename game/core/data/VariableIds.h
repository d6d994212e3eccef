#pragma once

#include "game/core/data/DataVar.h"

// The variables that code expects in the tables "Economy", "GameGlobals" and "Slots".
namespace Slots {

namespace EconomyInts {
inline constexpr DVarId TRANSACTION_VALUE{"TRANSACTION_VALUE"};
}
namespace EconomyFloats {
inline constexpr DVarId XP_METER{"XP_METER"};
}
namespace EconomyStrings {
inline constexpr DVarId TRANSACTION_CURRENCY{"TRANSACTION_CURRENCY"}, MESSAGE_HEADER{"MESSAGE_HEADER"},
    MESSAGE_BODY{"MESSAGE_BODY"};
}
namespace EconomyULong {
inline constexpr DVarId COINS{"COINS"}, XP{"XP"}, SWEEPSTAKE_TICKETS{"SWEEPSTAKE_TICKETS"}, LEVEL{"LEVEL"},
    VAVUR{"VAVUR"};
}

namespace GameGlobalsBools {
inline constexpr DVarId PAUSED{"PAUSED"}, SHOW_COIN_PURCHASE_PANEL{"SHOW_COIN_PURCHASE_PANEL"},
    EDITOR_BUILD{"EDITOR_BUILD"};
}
namespace GameGlobalsInts {
inline constexpr DVarId SCORE{"SCORE"}, COINS{"COINS"}, AWARD_COINS{"AWARD_COINS"},
    SESSION_COINS{"SESSION_COINS"}, XP{"XP"}, AWARD_XP{"AWARD_XP"}, SWEEPSTAKE_TICKETS{"SWEEPSTAKE_TICKETS"},
    AWARD_SWEEPSTAKE_TICKETS{"AWARD_SWEEPSTAKE_TICKETS"}, CREDITS_PLAYED{"CREDITS_PLAYED"},
    WINNER_PAID{"WINNER_PAID"}, HOURLY_BONUS_AWARD{"HOURLY_BONUS_AWARD"}, LEVEL{"LEVEL"};
}
namespace GameGlobalsFloats {
inline constexpr DVarId XP_METER{"XP_METER"};
}
namespace GameGlobalsStrings {
inline constexpr DVarId GAME_LAST_PLAYED{"GAME_LAST_PLAYED"}, APP_VERSION_NUMBER{"APP_VERSION_NUMBER"},
    ECONOMY_PAYLOAD{"ECONOMY_PAYLOAD"}, SPIN_REQUEST{"SPIN_REQUEST"};
}
namespace GameGlobalsULong {
inline constexpr DVarId COINS{"COINS"}, XP{"XP"}, VAVUR{"VAVUR"};
}

namespace SlotsBools {
inline constexpr DVarId CAN_SPIN{"CAN_SPIN"};  // whether the spin button may be pressed
}
// What the player wants to do, what the machine allows, and the backend's last error.
namespace SlotsStrings {
inline constexpr DVarId UI_INTENTION_EVENT{"UI_INTENTION_EVENT"}, UI_ACTION_REQUEST{"UI_ACTION_REQUEST"},
    UI_ACTION_APPROVAL{"UI_ACTION_APPROVAL"}, UI_GS_REQUEST_ERROR{"UI_GS_REQUEST_ERROR"};
}

}  // namespace Slots
