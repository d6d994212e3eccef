#pragma once

#include "game/core/logging/Logger.h"

namespace Slots {

// The engine's console.
class VexelTarget : public LogTarget {
public:
    void Write(const LogEvent& logEvent) override;
};

}  // namespace Slots
