#pragma once

#include <boost/describe/enum.hpp>
#include <vector>

#include "engine/scene/Component.h"
#include "game/slot/ISpinsBonus.h"

namespace Slots {

class SlotGame;

// Free spins on several machines at once.
class ZandrelBonus : public Engine::Component, public ISpinsBonus {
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
    BOOST_DESCRIBE_NESTED_ENUM(FreeSpinStates, None, Intro, Spinning, SpinningStopping, SpinningFinished,
                               Evaluating, PlayingWatermarks, RewardPaylines, UnlockingMachine,
                               EvaluatingFinished, Outro)
    Engine::Event<FreeSpinStates> StateChanged;

    std::vector<SlotGame*> ActiveSlotGames() const { return {}; }
};

}  // namespace Slots
