#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

// Counters for the analytics.
namespace Slots {

// Counted since the game was opened, or since the player has come back to it.
struct SessionCounters {
    std::vector<std::string> SessionMachinesPlayed;
    Engine::Instant SessionStart = Engine::Now();
    double SessionIAPPurchaseAmount = 0;
    std::int64_t SessionBet = 0, SessionCoinout = 0, SessionScatterCoinout = 0, SessionFreeSpinCoinout = 0,
                 SessionMiniGameCoinout = 0;
    std::int64_t SessionXPRewarded = 0, SessionIAPCoinsRewarded = 0, SessionV4VCCoinsRewarded = 0;
    bool SessionIAPPurchaseMade = false, SessionV4VCCompleted = false;
    int SessionSpins = 0, SessionNormalSpinNumber = 0, SessionAutoSpinNumber = 0, SessionFreeSpinNumber = 0,
        SessionMiniGameNumber = 0;
    int SessionInsufficientFundCount = 0, SessionIAPPurchaseCount = 0, SessionV4VCCount = 0;
};

// Counted from the first spin in a machine, or from the first one after a pause.
struct RoundCounters {
    std::vector<std::string> RoundMachinesPlayed;
    Engine::Instant RoundStart;  // `Engine::Instant{}` before the first round
    double RoundIAPPurchaseAmount = 0;
    std::int64_t RoundBet = 0, RoundCoinout = 0, RoundScatterCoinout = 0, RoundFreeSpinCoinout = 0,
                 RoundMiniGameCoinout = 0;
    std::int64_t RoundXPRewarded = 0, RoundIAPCoinsRewarded = 0, RoundV4VCCoinsRewarded = 0;
    bool RoundIAPPurchaseMade = false, RoundV4VCCompleted = false;
    int RoundSpins = 0, RoundNormalSpinNumber = 0, RoundAutoSpinNumber = 0, RoundFreeSpinNumber = 0,
        RoundMiniGameNumber = 0;
    int RoundInsufficientFundCount = 0, RoundIAPPurchaseCount = 0, RoundV4VCCount = 0;
};

// Counted since auto-spin was switched on.
struct AutoSpinCounters {
    std::int64_t AutoSpinCoinin = 0, AutoSpinCoinout = 0, AutoSpinXPRewarded = 0;
    int AutoSpinNumber = 0;
    int AutoSpinActualWin = 0;  // the number of spins with a win
};

}  // namespace Slots
