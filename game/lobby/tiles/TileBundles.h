#pragma once

#include <string>
#include <vector>

namespace Slots {

// The bundles that the tiles of one strip have asked for. Each is an open file, so only the latest stay
// loaded, however many machines the player scrolls past.
class TileBundles {
public:
    static constexpr std::size_t kMost = 48;  // several screens of tiles: turning back finds them there

    // Where a machine has the pictures of its tiles.
    static std::vector<std::string> OfTallTile(const std::string& machineId);  // its own, and the title
    static std::vector<std::string> OfShortTile(const std::string& machineId);
    static std::string OfTitle(const std::string& machineId) { return machineId + "-machinetitle"; }

    void Add(const std::vector<std::string>& bundles);
    void ReleaseAllBut(const std::string& kept);

private:
    std::vector<std::string> _bundles;  // the latest last
};

}  // namespace Slots
