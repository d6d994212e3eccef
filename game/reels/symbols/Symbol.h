#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

class IMachine;
class IReel;
class PaylineSymbolPresentation;

// What a symbol means to the evaluation of a spin.
enum class SymbolEvaluationType {
    None = 0,
    Default = 1,
    Wild = 50,
    Scatter = 51,
    Special1 = 100,
    Special2 = 101,
    Special3 = 102
};
BOOST_DESCRIBE_ENUM(SymbolEvaluationType, None, Default, Wild, Scatter, Special1, Special2, Special3)

// A symbol on a reel: templates/Symbol_NAME.json of its machine. Reels move it, win presentations judge it,
// and its own presentations answer both through its events.
class Symbol : public Engine::Component {
public:
    // For a name without a template: it stands on the reel like any other, and nothing of it is seen.
    static Symbol& CreateDefault(const std::string& symbolName);
    void Initialize(IMachine& slotGame);  // it is shown by this machine

    // ---- What it is ----

    const std::string& ReelStripName() const { return _reelStripName; }  // on strips and in results
    const std::string& HumanName() const { return _humanName; }
    SymbolEvaluationType Type() const { return _type; }
    std::int32_t RepresentedSymbolsTall() const;  // cells that it covers
    std::int32_t RepresentedSymbolsWide() const;
    PaylineSymbolPresentation* SymbolPresentation() const;  // or none

    // ---- Where it is ----

    Engine::Ref<IReel> ParentReel() const { return _parentReel; }  // none: in the pool
    void SetParentReel(IReel* reel);
    std::uint32_t ReelWindowIndex() const { return _reelWindowIndex; }  // its row; 0 waits above the window
    void SetReelWindowIndex(std::uint32_t row);
    std::uint32_t ReelStripStopIndex() const { return _reelStripStopIndex; }  // its entry on the strip
    void SetReelStripStopIndex(std::uint32_t index) { _reelStripStopIndex = index; }

    bool IsVisible() const;
    void ResetHasBeenVisible() { _hasBeenVisible = false; }
    bool IsLanding() const;  // its reel has begun to bring the result in
    // The visible row in which the symbol that comes in now will land; none in the pool.
    std::optional<std::int32_t> LandingReelIndex() const;

    const std::string& PoolName() const { return _poolName; }
    void SetPoolName(std::string name) { _poolName = std::move(name); }

    // ---- What happens to it. Of a pair, the one without the symbol comes first ----

    Engine::Event<> OnPlacedInReel;                     // it has come in at the edge
    Engine::Event<> OnIncrementSymbolsReelWindowIndex;  // it has gone down by a row
    Engine::Event<> OnReel;                             // it stands in a visible row: once for each
    Engine::Event<> OffReel;                            // it has left the window
    Engine::Event<Symbol*> OffReelSymbol;
    Engine::Event<> Hitching;
    Engine::Event<> Bouncing;  // its reel stops: the bounce begins
    Engine::Event<Symbol*> BouncingSymbol;
    Engine::Event<> Landing;  // the bounce is over
    Engine::Event<Symbol*> LandingSymbol;
    Engine::Event<> ActiveAwarding;  // it is part of the win that is shown
    Engine::Event<Symbol*> ActiveAwardingSymbol;
    Engine::Event<> InactiveAwarding;  // another win is shown
    Engine::Event<Symbol*> InactiveAwardingSymbol;
    Engine::Event<> Resetting;  // no win is shown any more

    void InvokedSymbolPlacedInReel() { OnPlacedInReel(); }
    void InvokeOnIncrementSymbolsReelWindowIndex() { OnIncrementSymbolsReelWindowIndex(); }
    void InvokeOnReel() { OnReel(); }
    void InvokeOffReel();
    void InvokeHitching() { Hitching(); }
    void InvokeBouncing();
    void InvokeLanding();
    void InvokeActiveAwarding();
    void InvokeInactiveAwarding();
    void InvokeResetting() { Resetting(); }

private:
    std::string _reelStripName;
    std::string _humanName;
    std::int32_t _representedSymbolsTall = 1, _representedSymbolsWide = 1;
    std::uint32_t _reelWindowIndex = 0;
    SymbolEvaluationType _type = SymbolEvaluationType::None;

    std::string _poolName;
    std::uint32_t _reelStripStopIndex = 0;
    Engine::Ref<IReel> _parentReel;
    Engine::Ref<PaylineSymbolPresentation> _symbolPresentation;
    bool _hasBeenVisible = false;

    AUTHORED(Symbol, _reelStripName, _humanName, _representedSymbolsTall, _representedSymbolsWide,
             _reelWindowIndex, _type, InvokeBouncing, InvokeLanding, InvokeActiveAwarding,
             InvokeInactiveAwarding, InvokeResetting)
};

}  // namespace Slots
