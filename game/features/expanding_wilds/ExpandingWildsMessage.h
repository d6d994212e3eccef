#pragma once

#include <vector>

namespace Slots {

struct ExpandingWildsMessage {
    std::vector<int> ReelIndeces;  // indices of the reels that are all wild in this spin
};

// Sample messages, to try the wilds with.
namespace ExpandingWildsStubUtilities {
inline ExpandingWildsMessage BuildTripleReelExpandingWild() { return {{1, 2, 3}}; }
inline ExpandingWildsMessage BuildSingleReelExpandingWild() { return {{1}}; }
}  // namespace ExpandingWildsStubUtilities

}  // namespace Slots
