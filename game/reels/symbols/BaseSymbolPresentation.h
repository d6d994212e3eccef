#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

class IMachine;
class RendererSorter;
class Symbol;

// A part of how a symbol looks and sounds: a component beside it.
class BaseSymbolPresentation : public Engine::Component {
public:
    virtual void Initialize(IMachine& argSlotGame);
    virtual void HandleReset();  // it looks as if nothing had happened

    // ---- An animation of the symbol is over ----

    Engine::Event<> AwardingActiveComplete, AwardingActive;  // of its win; both, in this order
    Engine::Event<> AwardingSpecialComplete;
    Engine::Event<Symbol*> RevealingSymbolComplete;
    Engine::Event<> LandingComplete;

    Slots::RendererSorter* RendererSorter() const;  // or none

    void OnCreated() override;

protected:
    void AwardingActiveCompleted();
    void AwardingSpecialCompleted() { AwardingSpecialComplete(); }
    void RevealingSymbolCompleted();
    void LandingCompleted() { LandingComplete(); }

    Engine::Ref<Symbol> _symbol;
    Engine::Ref<IMachine> _slotGame;
    Engine::OptionalRef<Slots::RendererSorter> _rendererSorter;

    AUTHORED(BaseSymbolPresentation, _rendererSorter, HandleReset)
};

}  // namespace Slots
