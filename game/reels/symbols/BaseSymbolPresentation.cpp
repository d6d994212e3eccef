#include "game/reels/symbols/BaseSymbolPresentation.h"

#include "engine/object/Described.h"
#include "game/reels/symbols/RendererSorter.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"

namespace Slots {

using Engine::Component;
DESCRIBED(BaseSymbolPresentation, Component);

void BaseSymbolPresentation::OnCreated() { _symbol = Get<Symbol>(); }

void BaseSymbolPresentation::Initialize(SlotGame& argSlotGame) {
    _slotGame = &argSlotGame;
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
