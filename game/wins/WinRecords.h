#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/render/Picture.h"

namespace Slots {

enum class WinRecordType { Jackpot };

// The win of a single line.
struct PaylineWinData {
    std::uint64_t payout = 0;
    std::uint32_t winningSymbolsCount = 0;
    std::uint32_t paylineIndex = 0;
    float paylineMultiplier = 0;
};

// A win that other players are told of.
struct WinRecord {
    std::int64_t VisiblePayout = 0, ActualPayout = 0;
    std::string MachineName;
    std::string Name;
    std::shared_ptr<Engine::Picture> Picture;
    Slots::WinRecordType WinRecordType = Slots::WinRecordType::Jackpot;
    std::string RecordId;
};

}  // namespace Slots
