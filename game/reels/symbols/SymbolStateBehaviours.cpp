/*
 * Turns the end of animator states into events. Each OnStateExit compares the hash of the state
 * that is left with the hashes its class knows, and raises the matching event. Leaving a state
 * with another hash raises nothing.
 */
#include "game/reels/symbols/SymbolStateBehaviours.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Animator, Engine::StateBehaviour, Engine::StateInfo;
DESCRIBED(PaylineSymbolStateMachineBehaviour, StateBehaviour);
DESCRIBED(PaylineSymbolSpecialStateMachineBehaviour, StateBehaviour);
DESCRIBED(PaylineSymbolRevealStateMachineBehaviour, StateBehaviour);
DESCRIBED(LandingSymbolStateMachineBehaviour, StateBehaviour);

void PaylineSymbolStateMachineBehaviour::OnStateExit(Animator&, const StateInfo& state) {
    if (state.nameHash == AwardingActiveHash) AwardingActiveCompleted();
    if (state.nameHash == AwardingInactiveHash) AwardingInactiveCompleted();
}

void PaylineSymbolSpecialStateMachineBehaviour::OnStateExit(Animator&, const StateInfo& state) {
    if (state.nameHash == AwardingSpecialHash) AwardingSpecialCompleted();
    // The event belongs to this behaviour alone. The reveal behaviour below checks the same hash
    // but raises its own event, so listeners have to subscribe to the behaviour that their
    // animator state carries.
    if (state.nameHash == RevelaingSymbolHash) RevealingSymbolCompleted();
}

void PaylineSymbolRevealStateMachineBehaviour::OnStateExit(Animator&, const StateInfo& state) {
    if (state.nameHash == RevelaingSymbolHash) RevealingSymbolCompleted();
}

void LandingSymbolStateMachineBehaviour::OnStateExit(Animator&, const StateInfo& state) {
    if (state.nameHash == LandingHash) LandingCompleted();
}

}  // namespace Slots
