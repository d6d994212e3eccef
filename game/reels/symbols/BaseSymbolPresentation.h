#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

class IMachine;
class RendererSorter;
class Symbol;

// The base of components beside a symbol that add to its look or its sound.
class BaseSymbolPresentation : public Engine::Component {
public:
    virtual void Initialize(IMachine& argSlotGame);
    virtual void HandleReset();  // removes all signs of earlier events

    // ---- Raised at the end of the symbol's animations ----

    Engine::Event<> AwardingActiveComplete, AwardingActive;  // both at the end of a win, in this order
    Engine::Event<> AwardingSpecialComplete;
    Engine::Event<Symbol*> RevealingSymbolComplete;
    Engine::Event<> LandingComplete;

    Slots::RendererSorter* RendererSorter() const;  // may be null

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
