#pragma once

#include "game/bonuses/doors/LevelPick.h"

namespace Slots {

// A tile of the genie's board, which hides a step up the ladder or a stop.
class GeniePickemBonusPick : public LevelPick {
public:
    void Select(bool isStop);
    void PlaySelectSound(bool isStop);
    void Reveal(bool isStop);  // opens a tile that was not picked

private:
    void Open(State state, bool isStop, const char* trigger);
};

}  // namespace Slots
