/*
 * Switches the wild look of a symbol on and off through the flag of its decorator; a symbol
 * without one is left as it is.
 */
#include "game/bonuses/haunted/HauntedSymbolWildSwitch.h"

#include "engine/object/Described.h"
#include "game/effects/object_config/GameObjectDecorator.h"
#include "game/reels/symbols/Symbol.h"

namespace Slots {

DESCRIBED(HauntedSymbolWildSwitch, BaseSymbolPresentation);

void HauntedSymbolWildSwitch::OnCreated() {
    BaseSymbolPresentation::OnCreated();
    // Clears the look as soon as the symbol raises `OffReel`, without a call from the bonus.
    if (_symbol) _symbol->OffReel.Add(this, &HauntedSymbolWildSwitch::ClearDecoration);
}

void HauntedSymbolWildSwitch::AnimateWildSwitch() {
    if (_decorator) _decorator->decorate = true;
}
void HauntedSymbolWildSwitch::ClearDecoration() {
    if (_decorator) _decorator->decorate = false;
}

}  // namespace Slots
