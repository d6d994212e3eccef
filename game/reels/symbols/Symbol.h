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

// The role of a symbol when a spin is evaluated.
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

// A symbol on a reel, built from the template Symbol_NAME of its machine. Reels move it, and classes that
// show wins tell it when it wins. Its presentations react to the events that it raises.
class Symbol : public Engine::Component {
public:
    // Creates a symbol for a name without a template. It behaves like any other symbol, but is invisible.
    static Symbol& CreateDefault(const std::string& symbolName);
    void Initialize(IMachine& slotGame);  // called once, by the machine that shows the symbol

    // ---- Properties ----

    const std::string& ReelStripName() const { return _reelStripName; }  // the name on strips and in results
    const std::string& HumanName() const { return _humanName; }
    SymbolEvaluationType Type() const { return _type; }
    std::int32_t RepresentedSymbolsTall() const;  // how many cells it covers
    std::int32_t RepresentedSymbolsWide() const;
    PaylineSymbolPresentation* SymbolPresentation() const;  // may be null

    // ---- Position ----

    Engine::Ref<IReel> ParentReel() const { return _parentReel; }  // null while the symbol is in the pool
    void SetParentReel(IReel* reel);
    // The row on the reel. Row 0 waits above the window.
    std::uint32_t ReelWindowIndex() const { return _reelWindowIndex; }
    void SetReelWindowIndex(std::uint32_t row);
    // The index of the symbol's entry on the strip.
    std::uint32_t ReelStripStopIndex() const { return _reelStripStopIndex; }
    void SetReelStripStopIndex(std::uint32_t index) { _reelStripStopIndex = index; }

    bool IsVisible() const;
    void ResetHasBeenVisible() { _hasBeenVisible = false; }
    bool IsLanding() const;  // true as soon as the result comes in on its reel
    // The visible row in which the symbol that is just coming in will land. Nullopt in the pool.
    std::optional<std::int32_t> LandingReelIndex() const;

    const std::string& PoolName() const { return _poolName; }
    void SetPoolName(std::string name) { _poolName = std::move(name); }

    // ---- Events. Where there are two for the same moment, the one without an argument comes first ----

    Engine::Event<> OnPlacedInReel;                     // the symbol has come in at the edge of the reel
    Engine::Event<> OnIncrementSymbolsReelWindowIndex;  // the symbol has moved down by a row
    Engine::Event<> OnReel;                             // raised for each visible row that the symbol reaches
    Engine::Event<> OffReel;                            // the symbol has left the window
    Engine::Event<Symbol*> OffReelSymbol;
    Engine::Event<> Hitching;
    Engine::Event<> Bouncing;  // the reel stops and begins to bounce
    Engine::Event<Symbol*> BouncingSymbol;
    Engine::Event<> Landing;  // the bounce has ended
    Engine::Event<Symbol*> LandingSymbol;
    Engine::Event<> ActiveAwarding;  // the symbol is part of the win that is being shown
    Engine::Event<Symbol*> ActiveAwardingSymbol;
    Engine::Event<> InactiveAwarding;  // a win without this symbol is being shown
    Engine::Event<Symbol*> InactiveAwardingSymbol;
    Engine::Event<> Resetting;  // no win is being shown any more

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
