/*
 * Keeps the count, its text and the visibility of the object in step: Add shows the object, and
 * Remove hides it when the count falls back to 0.
 */
#include "game/free_spins/FreeSpinSymbolCounter.h"

#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"

namespace Slots {

using Engine::Component;
DESCRIBED(FreeSpinSymbolCounter, Component);

void FreeSpinSymbolCounter::Add() {
    ++count;
    UpdateCounterText();
    Host().SetActive(true);
}

void FreeSpinSymbolCounter::Remove() {
    // At 0 nothing happens, so Remove cannot make the count negative.
    if (count < 1) return;
    --count;
    UpdateCounterText();
    if (count < 1) Host().SetActive(false);
}

void FreeSpinSymbolCounter::UpdateCounterText() { CounterText->SetText(Format("x{0}", count)); }

}  // namespace Slots
