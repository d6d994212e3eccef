#pragma once

#include <string>
#include <vector>

namespace Slots {

// The bundles that the tiles of a strip have requested. Each bundle is an open file, so only the latest ones
// stay loaded, no matter how far the player scrolls.
class TileBundles {
public:
    // Enough for several screens of tiles, so that they are still loaded when the player scrolls back.
    static constexpr std::size_t kMost = 48;

    // The names of the bundles with a machine's tile pictures.
    // The bundles of the picture and of the title.
    static std::vector<std::string> OfTallTile(const std::string& machineId);
    static std::vector<std::string> OfShortTile(const std::string& machineId);
    static std::string OfTitle(const std::string& machineId) { return machineId + "-machinetitle"; }

    void Add(const std::vector<std::string>& bundles);
    void ReleaseAllBut(const std::string& kept);

private:
    std::vector<std::string> _bundles;  // in the order of the requests
};

}  // namespace Slots
