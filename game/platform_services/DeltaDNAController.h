#pragma once

namespace Slots {

// Hands what the game reports to the analytics service.
class DeltaDNAController {
public:
    static void InitPushNotifications() {}  // once in each run
};

}  // namespace Slots
