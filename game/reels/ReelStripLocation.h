#pragma once

#include <cstdint>

namespace Slots {

// A position on a reel strip. The strip is a circle: after its last entry comes the first one.
class ReelStripLocation {
public:
    ReelStripLocation() = default;
    ReelStripLocation(std::int64_t startingIndex, std::uint32_t reelStripLength);
    static ReelStripLocation AtRandom(std::uint32_t reelStripLength);
    static ReelStripLocation AtEnd(std::uint32_t reelStripLength);

    std::uint32_t CurrentIndex() const { return _currentIndex; }
    std::uint32_t SetIndex(std::int64_t index);  // -1 is the last entry
    std::uint32_t MoveIndexForward();
    std::uint32_t MoveIndexBackwards();

    // Setting the length does not change the index. The caller has to set that as well.
    std::uint32_t ReelStripLength() const { return _reelStripLength; }
    void SetReelStripLength(std::uint32_t length) { _reelStripLength = length; }

private:
    std::uint32_t _currentIndex = 0, _reelStripLength = 0;
};

struct ReelWindowData {
    Slots::ReelStripLocation ReelStripLocation;
};

}  // namespace Slots
