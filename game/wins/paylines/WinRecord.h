#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/render/Picture.h"

namespace Slots {

enum class WinRecordType { Jackpot };

// A win that is told to others.
struct WinRecord {
    std::int64_t VisiblePayout = 0, ActualPayout = 0;
    std::string MachineName;
    std::string Name;
    std::shared_ptr<Engine::Picture> Picture;
    Slots::WinRecordType WinRecordType = Slots::WinRecordType::Jackpot;
    std::string RecordId;
};

}  // namespace Slots
