#pragma once

#include <string>

namespace Slots {

// Keeps the crash reports told where the player is.
class CrashlyticsExtender {
public:
    static CrashlyticsExtender& Instance() {
        static CrashlyticsExtender extender;
        return extender;
    }

    static void AddKey(const std::string& /*argKey*/, const std::string& /*argVal*/) {}
    void InitializeSlotUtils() {}  // scenes, and warnings of low memory
};

}  // namespace Slots
