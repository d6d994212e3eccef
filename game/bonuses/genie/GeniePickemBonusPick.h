#pragma once

#include "game/bonuses/doors/LevelPick.h"

namespace Slots {

// A tile of the genie's board: beneath it the ladder goes on, or stops.
class GeniePickemBonusPick : public LevelPick {
public:
    void Select(bool isStop);
    void PlaySelectSound(bool isStop);
    void Reveal(bool isStop);  // one that was not picked

private:
    void Open(State state, bool isStop, const char* trigger);
};

}  // namespace Slots
