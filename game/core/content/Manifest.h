#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Slots {

// A part of the content that is downloaded: "store", "pearldivers", "pearldivers-scene".
struct Bundle {
    std::string Id;    // in lower case
    std::string Hash;  // of this version: 32 hexadecimal digits
};

// What the content server has to offer.
struct Manifest {
    static constexpr int PROTOCOL_VERSION = 1;

    const Bundle* GetBundleForId(std::string_view bundleId) const;  // in any case; none: it is not offered
    bool ProtocolMismatch() const { return ProtocolVersion != PROTOCOL_VERSION; }

    int ProtocolVersion = PROTOCOL_VERSION;
    std::vector<Bundle> Bundles;
};

}  // namespace Slots
