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

// What the scatter symbols of a machine know together of the running spin. It stays with the machine.
class ScatterLandings : public Engine::Component {
public:
    struct Reel {
        bool didReelStop = false, didScatterLand = false, didFastStop = false;
    };
    struct Spin {
        std::vector<Reel> reels;
        std::map<std::string, std::uint32_t> SymbolLandingCounts;        // by name
        Engine::Ref<AnticipationController> triggeredAnticipation = {};  // of the first that has landed

        void Reset(const std::string& symbolName);
    };

    // Each kind of controller counts for itself.
    static Spin& Of(SlotGame& machine, const std::type_info& controller);

private:
    std::map<std::type_index, Spin> _spins;
};

}  // namespace Slots
