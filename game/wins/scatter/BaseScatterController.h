#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Component.h"

namespace Slots {

class IReel;
class SlotGame;
class Symbol;

// The base of what sits on a scatter symbol and makes more of its landing, the more of them land in a spin.
class BaseScatterController : public Engine::Component {
public:
    // What has happened to a reel in the running spin.
    struct LandingData {
        bool didReelStop = false, didScatterLand = false, didFastStop = false;

        void Reset() { *this = {}; }
    };

    virtual void Initialize(SlotGame* slotGame);
    Slots::Symbol* Symbol() const { return _symbol; }

protected:
    virtual void SymbolOnLanding(Slots::Symbol* argSymbol) = 0;  // its reel begins to bounce
    virtual void OnReelStopped(IReel* argReel) = 0;
    virtual void OnReelsStarted() = 0;

    // Whether the running spin can still bring `triggerValue` of them, when so many have landed.
    bool CanTriggerSymbolLand(const IReel& stoppedReel, const std::string& symbolNameTrigger,
                              std::uint32_t triggerValue, std::uint32_t countTrigger) const;

    Engine::Ref<SlotGame> _slotGame;
    bool FindAllSymbolsOnReel = false;  // a reel may bring several
    std::string ScatterSymbolName = "SCATTER";
    std::uint32_t SymbolTriggerCount = 3;
    Engine::Ref<Slots::Symbol> _symbol;

    AUTHORED(BaseScatterController, ScatterSymbolName, SymbolTriggerCount, FindAllSymbolsOnReel)
};

}  // namespace Slots
