#pragma once

namespace Slots {

// Coins for watching a video.
class V4VCDataManager {
public:
    static V4VCDataManager& Instance();

    void Load();  // the rules, and whether there is a video now
};

}  // namespace Slots
