/*
 * Drives a chooser through its states: BonusStart enters Intro, the player's choice leads to
 * Outro, and from there it resets, finishes and returns to Idle.
 */
#include "game/bonuses/ChooserBonus.h"

#include "engine/object/Described.h"
#include "game/machine_view/BonusFrame.h"

namespace Slots {

DESCRIBED(ChooserBonus, SimpleBonus);

static const FramesBonus<ChooserBonus> chooserFrame({.beginsItsMusic = true});

void ChooserBonus::BonusStart() {
    Started();
    _states.Change(States::Intro);
}

void ChooserBonus::EnterState(States state) {
    switch (state) {
        case States::None:
        case States::Idle: return;
        // The chooser stays in Intro until the derived class calls the function it gets here.
        case States::Intro: return ShowChoices(Tied(this, [this] { _states.Change(States::Outro); }));
        // Reset is requested before BonusEnd, which finishes with a win of 0.
        case States::Outro: _states.Change(States::Reset); return BonusEnd();
        case States::Reset: return _states.Change(States::Idle);
    }
}

}  // namespace Slots
