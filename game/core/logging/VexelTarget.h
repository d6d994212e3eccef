#pragma once

#include "game/core/logging/Logger.h"

namespace Slots {

// The engine's console: "2026-07-30 14:05:00.2500|ERROR|StoreWindow|the message".
class VexelTarget : public LogTarget {
public:
    void Write(const LogEvent& logEvent) override;
};

}  // namespace Slots
