#pragma once

#include <vector>

#include "engine/object/Event.h"
#include "engine/object/Object.h"
#include "engine/object/Routine.h"

namespace Slots {

class SlotGame;
class Symbol;

// Lets the scatter symbols that have won play their animations, one after another.
class ScatterWinPresentation : public Engine::Object {
public:
    explicit ScatterWinPresentation(SlotGame* slotGame);

    // To be run by the caller. `PresentationCompleted` follows in any case, unless it is stopped.
    Engine::Routine Play(float argDelayBetweenSymbols);
    Engine::Event<> PresentationCompleted;
    void Stop();

    const std::vector<Engine::Ref<Symbol>>& ActiveScatterSymbols() const { return _activeScatterSymbols; }

private:
    Engine::Ref<SlotGame> _slotGame;
    std::vector<Engine::Ref<Symbol>> _activeScatterSymbols;
};

}  // namespace Slots
