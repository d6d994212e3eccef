/*
 * Connects a presentation to the events of its symbol while it is enabled. OnEnabled adds
 * InvokePresentation to the events that content has chosen, and OnDisabled removes it again.
 * ObjectToggler fills in the two hooks by switching its objects on and off.
 */
#include "game/reels/symbols/SymbolEventPresentation.h"

#include "engine/object/Described.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

DESCRIBED(SymbolEventPresentation, BaseSymbolPresentation);
DESCRIBED(ObjectToggler, SymbolEventPresentation);

void SymbolEventPresentation::OnEnabled() {
    const std::pair<bool, Engine::Event<>*> moments[] = {
        {_onReel, &_symbol->OnReel},    {_offReel, &_symbol->OffReel},
        {_onHitch, &_symbol->Hitching}, {_onBounce, &_symbol->Bouncing},
        {_onLanded, &_symbol->Landing}, {_onPaylineWin, &_symbol->ActiveAwarding},
    };
    // A symbol raises OnReel for each visible row, so with _onReel chosen InvokePresentation runs
    // several times and must bear repetition.
    for (const auto& [isChosen, moment] : moments)
        if (isChosen) moment->Add(this, &SymbolEventPresentation::InvokePresentation);
    _symbol->Resetting.Add(this, &SymbolEventPresentation::ResetPresentation);
}

void SymbolEventPresentation::OnDisabled() {
    // The flags are not read here, so listeners are removed even if a flag has changed since
    // OnEnabled.
    for (Engine::Event<>* moment :
         {&_symbol->OnReel, &_symbol->OffReel, &_symbol->Hitching, &_symbol->Bouncing, &_symbol->Landing,
          &_symbol->ActiveAwarding, &_symbol->Resetting})
        moment->RemoveListenersOf(this);
}

void ObjectToggler::Switch(bool on) {
    for (const auto& object : _gameObject) object->SetActive(on);
}

}  // namespace Slots
