#pragma once

#include "game/core/logging/Logger.h"

namespace Slots {

// Writes messages to the engine's console.
class VexelTarget : public LogTarget {
public:
    void Write(const LogEvent& logEvent) override;
};

}  // namespace Slots
