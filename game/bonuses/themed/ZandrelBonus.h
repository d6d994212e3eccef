/*
 * Declares the phases of a round of free spins and the event that carries a change of phase to its
 * listeners. `ActiveSlotGames` returns an empty list, so a loop over it does nothing.
 */
#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/slot/IBonus.h"

namespace Slots {

class SlotGame;

// Free spins on several machines at once.
class ZandrelBonus : public Engine::Component, public IBonus {
public:
    enum class FreeSpinStates {
        None,
        Intro,
        Spinning,
        SpinningStopping,
        SpinningFinished,
        Evaluating,
        PlayingWatermarks,
        RewardPaylines,
        UnlockingMachine,
        EvaluatingFinished,
        Outro
    };
    Engine::Event<FreeSpinStates> StateChanged;

    std::vector<SlotGame*> ActiveSlotGames() const { return {}; }
};

}  // namespace Slots
