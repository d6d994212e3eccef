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

    // A routine for the caller to run. It always ends with `PresentationCompleted`, unless it is stopped or
    // the reels start.
    Engine::Routine Play(float argDelayBetweenSymbols);
    Engine::Event<> PresentationCompleted;
    void Stop();

    const std::vector<Engine::Ref<Symbol>>& ActiveScatterSymbols() const { return _activeScatterSymbols; }

private:
    std::vector<Engine::Ref<Symbol>> FindScatterSymbols() const;

    Engine::Ref<SlotGame> _slotGame;
    std::vector<Engine::Ref<Symbol>> _activeScatterSymbols;
    int _stopCount = 0;
};

}  // namespace Slots
