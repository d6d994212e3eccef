#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <typeindex>
#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

class AnticipationController;
class SlotGame;

// What the scatter symbols of a machine have to know about each other in the current spin. Added to the
// machine, and never removed.
class ScatterLandings : public Engine::Component {
public:
    struct Reel {
        bool didReelStop = false, didScatterLand = false, didFastStop = false;
    };
    struct Spin {
        std::vector<Reel> reels;
        std::map<std::string, std::uint32_t> SymbolLandingCounts;  // by the symbol's name
        // The anticipation of the first symbol that has landed.
        Engine::Ref<AnticipationController> triggeredAnticipation = {};

        void Reset(const std::string& symbolName);
    };

    // Each class of controllers has counts of its own.
    static Spin& Of(SlotGame& machine, const std::type_info& controller);

private:
    std::map<std::type_index, Spin> _spins;
};

}  // namespace Slots
