#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "services/backend/spins/MathModel.h"

namespace Services {

struct Outcome;

using Stops = std::array<int, kMaxReels>;
using Window = std::array<std::array<Symbol, kMaxRows>, kMaxReels>;  // by reel, then row from the top

// A winning line or way.
struct PaylineWin {
    int index = 0;
    int count = 0;
    std::array<int, kMaxReels> rows{};
    Coins payout = 0;          // before multipliers
    Coins compoundPayout = 0;  // after them
    bool fromRight = false;
};

struct ScatterWin {
    Symbol symbol = 0;
    int count = 0;
    Coins payout = 0;
    Coins compoundPayout = 0;
};

struct CascadeStep {
    std::vector<PaylineWin> wins;
    Window after{};
    Coins totalPayout = 0;
};

struct SpinResult;

// Free spins that a spin won. On a free spin it marks a retrigger, and `spins` stays empty.
struct FreeSpins {
    int triggerCount = 0;
    int spinsAwarded = 0;
    int multiplier = 1;
    Coins totalPayout = 0;
    std::vector<SpinResult> spins;
};

// One spin's outcome. Reused from spin to spin: a losing spin allocates nothing.
struct SpinResult {
    const MathModel* model = nullptr;
    const ReelSet* reelSet = nullptr;
    Stops stops{};
    Window window{};
    std::vector<PaylineWin> wins;       // without cascades
    std::vector<CascadeStep> cascades;  // on a cascading machine
    std::optional<ScatterWin> scatter;
    std::shared_ptr<FreeSpins> freeSpins;
    const Outcome* outcome = nullptr;  // a bonus that an author has written down
    Coins bet = 0;
    Coins totalPayout = 0;  // of everything the spin won, its free spins and its bonus included
};

// The result as the client reads it.
boost::json::object SpinReply(const SpinResult& result);

}  // namespace Services
