#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Slots {

// A part of the content that is downloaded: "store", "pearldivers", "pearldivers-scene".
struct Bundle {
    std::string Id;    // in lower case
    std::string Hash;  // identifies this version: 32 hexadecimal digits
};

// Lists the bundles that the content server offers.
struct Manifest {
    static constexpr int PROTOCOL_VERSION = 1;

    // Ignores case; null if the bundle is not offered.
    const Bundle* GetBundleForId(std::string_view bundleId) const;
    bool ProtocolMismatch() const { return ProtocolVersion != PROTOCOL_VERSION; }

    int ProtocolVersion = PROTOCOL_VERSION;
    std::vector<Bundle> Bundles;
};

}  // namespace Slots
