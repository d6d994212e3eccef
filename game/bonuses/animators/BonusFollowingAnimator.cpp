/*
 * Switches an animator between a win look, an idle look and the passages into and out of free
 * spins. Once the machine is ready, payline and machine states arrive in StateChanged, while a
 * starting bonus goes to Follow, which waits for its spins to be shown or hidden. Two flags steer
 * this: inBonus selects the bonus looks, and animatingBonus holds back wins until the animator
 * reports the end of a passage.
 */
#include "game/bonuses/animators/BonusFollowingAnimator.h"

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickBonus.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"

namespace Slots {

using Engine::Component;
DESCRIBED(BonusFollowingAnimator, Component);
DESCRIBED(ReelAnimator, BonusFollowingAnimator);
DESCRIBED(AuxiliarySpinAnimator, BonusFollowingAnimator);

using PaylineState = PaylineManager::PaylineState;

void BonusFollowingAnimator::OnCreated() {
    SlotGod::Instance()->StartingMachineIsReady.Add(this, &BonusFollowingAnimator::Started);
}

void BonusFollowingAnimator::OnStarted() {
    // Entering a state with this behaviour counts as the end of a passage, whichever passage was
    // playing. A missing report would leave animatingBonus set and keep wins from being animated.
    for (auto* end : OwnAnimator()->GetBehaviours<Engine::SimpleStateMachineBehavior>())
        end->StateEnter.Add(this, [this](const Engine::StateInfo&) { AnimationFinished(); });
}

void BonusFollowingAnimator::CheckContent() {
    Engine::Animator* animator = OwnAnimator();
    if (!animator || !animator->HasState("EnterBonus") || !animator->HasState("ExitBonus") ||
        !animator->GetBehaviour<Engine::SimpleStateMachineBehavior>())
        throw std::runtime_error("its animator needs EnterBonus, ExitBonus and a state that tells their end");
}

void BonusFollowingAnimator::Started() {
    SlotGame& machine = *SlotGod::Instance()->CurrentSlotGame();
    machine.PaylineManager()->StateChanged.Add(this, &BonusFollowingAnimator::StateChanged);
    // A paid spin shows its lines without starting a payline cycle, so the machine's state stands in for
    // that.
    machine.StateChanged.Add(this, [this, &machine](SlotGame::SlotStates state) {
        if (state == SlotGame::SlotStates::Evaluating && SpinModel::HasAny(machine.PaylineResults()))
            StateChanged(PaylineState::FirstCycle);
    });
    machine.BonusController().StartNewBonus.Add(this, [this](IBonus* bonus) {
        // A bonus that starts within free spins is not followed, so it can't end the bonus look of
        // the spins around it.
        if (!inBonus) Follow(*bonus);
    });
}

void BonusFollowingAnimator::Play(const char* state) const { OwnAnimator()->Play(state); }

// ---- Wins ----

void BonusFollowingAnimator::StateChanged(PaylineState state) {
    // Stored even during a passage, but not played then. AnimationFinished later replaces it with
    // Reset, so a win that came meanwhile is not caught up on.
    cachedPaylineState = state;
    if (!animatingBonus) UpdatePaylineState();
}

void BonusFollowingAnimator::UpdatePaylineState() {
    // Other payline states match neither line and leave the current animation running.
    if (cachedPaylineState == PaylineState::FirstCycle) PlayActiveAnimation();
    if (cachedPaylineState == PaylineState::Reset) PlayIdleAnimation();
}

// ---- Bonuses ----

void BonusFollowingAnimator::Follow(IBonus& bonus) {
    if (auto* spins = dynamic_cast<ISpinsBonus*>(&bonus)) FollowSpins(*spins);
    if (auto* pick = dynamic_cast<FreeSpinPickBonus*>(&bonus))
        pick->StateChanged.Add(this, [this, pick](auto) { FreeSpinPickBonusStateChanged(*pick); });
}

void BonusFollowingAnimator::FreeSpinPickBonusStateChanged(FreeSpinPickBonus& pick) {
    if (pick.CurrentState() == FreeSpinPickBonus::States::Intro) EnterBonus();
    // The free spins are taken from the pick only in this state. From then on their own show event
    // drives the animator, so the pick needs no listener any more.
    if (pick.CurrentState() != FreeSpinPickBonus::States::FreeSpins) return;
    pick.StateChanged.RemoveListenersOf(this);
    FollowSpins(*pick.FreeSpinBonus());
}

void BonusFollowingAnimator::FollowSpins(ISpinsBonus& spins) {
    // Removing first keeps a single listener when the same bonus object is followed again, which
    // would otherwise play each passage twice.
    spins.OnShowChanged.RemoveListenersOf(this);
    spins.OnShowChanged.Add(this, [this](bool isOnShow) { isOnShow ? EnterBonus() : ExitBonus(); });
}

// May be called twice for one bonus: by the pick before its free spins, and by the free spins themselves.
void BonusFollowingAnimator::EnterBonus() {
    // The exchange sets the flag and returns its old value, so a second call leaves the running
    // passage alone instead of restarting it.
    if (std::exchange(inBonus, true)) return;
    animatingBonus = true;
    PlayEnterBonusAnimation();
}

void BonusFollowingAnimator::ExitBonus() {
    // Cleared before the passage plays, so that the idle look chosen at its end is already the one
    // for ordinary spins.
    inBonus = false;
    animatingBonus = true;
    PlayExitBonusAnimation();
}

void BonusFollowingAnimator::AnimationFinished() {
    // Has to be cleared before the Reset, which StateChanged would otherwise only store, leaving
    // the animator without its idle look.
    animatingBonus = false;
    StateChanged(PaylineState::Reset);
}

// ---- Its kinds ----

Engine::Animator* ReelAnimator::OwnAnimator() const { return ReelAnimationAnimator; }

Engine::Animator* AuxiliarySpinAnimator::OwnAnimator() const { return Animator; }

void AuxiliarySpinAnimator::PlayIfThere(const char* state) const {
    // For an animator without "BonusWin", a win in free spins changes nothing and the current
    // state plays on.
    if (Animator->HasState(state)) Play(state);
}

}  // namespace Slots
