#pragma once

#include <vector>

namespace Slots {

struct ExpandingWildsMessage {
    std::vector<int> ReelIndeces;  // of the reels that are all wild on this spin
};

// Samples, for trying the wilds out.
namespace ExpandingWildsStubUtilities {
inline ExpandingWildsMessage BuildTripleReelExpandingWild() { return {{1, 2, 3}}; }
inline ExpandingWildsMessage BuildSingleReelExpandingWild() { return {{1}}; }
}  // namespace ExpandingWildsStubUtilities

}  // namespace Slots
