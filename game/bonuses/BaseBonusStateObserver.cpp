/*
 * Subscribes to the start and the end of bonuses on the SlotGame above it, and plays an animator
 * state for each.
 */
#include "game/bonuses/BaseBonusStateObserver.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"

namespace Slots {

using Engine::Component;
DESCRIBED(BaseBonusStateObserver, Component);

void BaseBonusStateObserver::OnStarted() {
    // The component must sit below a SlotGame, since the result is used unchecked.
    BonusController& bonuses = GetInParents<SlotGame>()->BonusController();
    // The handlers are virtual, so an override in a derived class is called through these pointers
    // too.
    bonuses.StartNewBonus.Add(this, &BaseBonusStateObserver::StartBonus);
    bonuses.BonusEnded.Add(this, &BaseBonusStateObserver::ExitBonus);
}

void BaseBonusStateObserver::StartBonus(IBonus*) {
    if (_animator) _animator->Play("EnterBonus");
}
void BaseBonusStateObserver::ExitBonus(IBonus*) {
    if (_animator) _animator->Play("ExitBonus");
}

}  // namespace Slots
