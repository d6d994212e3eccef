/*
 * Connects a symbol's extra component with the symbol beside it, the machine and an optional
 * renderer sorter, and passes the ends of animations on as events. The symbol is found on
 * creation, the machine only in Initialize.
 */
#include "game/reels/symbols/BaseSymbolPresentation.h"

#include "engine/object/Described.h"
#include "game/reels/IMachine.h"
#include "game/reels/symbols/RendererSorter.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

using Engine::Component;
DESCRIBED(BaseSymbolPresentation, Component);

void BaseSymbolPresentation::OnCreated() { _symbol = Get<Symbol>(); }

void BaseSymbolPresentation::Initialize(IMachine& argSlotGame) {
    _slotGame = &argSlotGame;
    // An authored sorter takes precedence over one found on the object.
    if (!_rendererSorter) _rendererSorter = Get<Slots::RendererSorter>();
}

void BaseSymbolPresentation::HandleReset() {
    if (_rendererSorter) _rendererSorter->ResetToOriginalSorting();
}

Slots::RendererSorter* BaseSymbolPresentation::RendererSorter() const { return _rendererSorter; }

void BaseSymbolPresentation::AwardingActiveCompleted() {
    AwardingActiveComplete();
    AwardingActive();
}
void BaseSymbolPresentation::RevealingSymbolCompleted() { RevealingSymbolComplete(_symbol); }

}  // namespace Slots
