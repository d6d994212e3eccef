#pragma once

#include <string>

namespace Slots {

// Shows advertisements.
class AdControl {
public:
    bool isRewardedAdAvailable() const { return false; }
    bool displayRewardedAd() { return false; }  // whether the player has seen all of it
    std::string getAdControlError() const { return "there are no advertisements"; }
};

class AdControlController {
public:
    static AdControlController& Instance() {
        static AdControlController controller;
        return controller;
    }

    void Initialize() {}  // with what the player has consented to

    Slots::AdControl AdControl;
};

}  // namespace Slots
