/*
 * Keeps an index on a circular strip between 0 and the length minus one, wrapping arbitrary signed
 * indexes by modulo and single steps by a comparison.
 */
#include "game/reels/ReelStripLocation.h"

#include "engine/object/Clock.h"

namespace Slots {

ReelStripLocation::ReelStripLocation(std::int64_t startingIndex, std::uint32_t reelStripLength)
    : _reelStripLength(reelStripLength) {
    SetIndex(startingIndex);
}

ReelStripLocation ReelStripLocation::AtRandom(std::uint32_t reelStripLength) {
    return {Engine::RandomInteger(0, int(reelStripLength)), reelStripLength};
}

ReelStripLocation ReelStripLocation::AtEnd(std::uint32_t reelStripLength) { return {-1, reelStripLength}; }

std::uint32_t ReelStripLocation::SetIndex(std::int64_t index) {
    // Signed, because `%` keeps the sign of the dividend. With a length of 10, -1 stays -1 after
    // the first modulo, and 9 + 0 tens remain after the addition.
    const std::int64_t length = _reelStripLength;
    if (length == 0) return _currentIndex = 0;
    return _currentIndex = std::uint32_t((index % length + length) % length);
}

std::uint32_t ReelStripLocation::MoveIndexForward() {
    return _currentIndex = _currentIndex + 1 > _reelStripLength - 1 ? 0 : _currentIndex + 1;
}

std::uint32_t ReelStripLocation::MoveIndexBackwards() {
    return _currentIndex = _currentIndex == 0 ? _reelStripLength - 1 : _currentIndex - 1;
}

}  // namespace Slots
