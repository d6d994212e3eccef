/*
 * Opens a tile, either as the player's pick or in the reveal at the end. Both ways go through
 * Open, which sets the icon before the animation is triggered.
 */
#include "game/bonuses/genie/GeniePickemBonusPick.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(GeniePickemBonusPick, LevelPick);

void GeniePickemBonusPick::Select(bool isStop) {
    Open(State::Selected, isStop, "trg_Select");
    PlaySound("select");
}
void GeniePickemBonusPick::PlaySelectSound(bool isStop) { PlaySound(isStop ? "stop" : "collect"); }

void GeniePickemBonusPick::Reveal(bool isStop) {
    // A tile in another state, such as one already selected, keeps its look.
    if (CurrentState() == State::Disabled) Open(State::Revealed, isStop, "trg_Reveal");
}

void GeniePickemBonusPick::Open(State state, bool isStop, const char* trigger) {
    IconRootStop->SetActive(isStop);
    IconRootCollect->SetActive(!isStop);
    Enter(state);
    Animator->SetTrigger(trigger);
}

}  // namespace Slots
