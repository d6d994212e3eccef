#include "game/bonuses/animators/BonusFollowingAnimator.h"

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickBonus.h"
#include "game/features/cascades/CascadingFreeSpinBonus.h"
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
    // The lines of a paid spin are shown by a step after it, which begins no cycle.
    machine.StateChanged.Add(this, [this](SlotGame::SlotStates state) {
        if (state == SlotGame::SlotStates::RewardingPaylines) StateChanged(PaylineState::FirstCycle);
    });
    machine.BonusController().StartNewBonus.Add(this, [this](IBonus* bonus) {
        if (!inBonus) Follow(*bonus);
    });
}

void BonusFollowingAnimator::Play(const char* state) const { OwnAnimator()->Play(state); }

// ---- Wins ----

void BonusFollowingAnimator::StateChanged(PaylineState state) {
    cachedPaylineState = state;
    if (!animatingBonus) UpdatePaylineState();
}

void BonusFollowingAnimator::UpdatePaylineState() {
    if (cachedPaylineState == PaylineState::FirstCycle) PlayActiveAnimation();
    if (cachedPaylineState == PaylineState::Reset) PlayIdleAnimation();
}

// ---- Bonuses ----

void BonusFollowingAnimator::Follow(IBonus& bonus) {
    if (auto* freeSpins = dynamic_cast<FreeSpinBonus*>(&bonus)) FollowFreeSpins(*freeSpins);
    if (auto* pick = dynamic_cast<FreeSpinPickBonus*>(&bonus))
        pick->StateChanged.Add(this, [this, pick](auto) { FreeSpinPickBonusStateChanged(*pick); });
    if (auto* cascading = dynamic_cast<CascadingFreeSpinBonus*>(&bonus)) {
        cascading->StateChanged.RemoveListenersOf(this);
        cascading->StateChanged.Add(this, [this](CascadingFreeSpinStates state) {
            if (state == CascadingFreeSpinStates::Intro) EnterBonus();
            if (state == CascadingFreeSpinStates::Outro) ExitBonus();
        });
    }
}

void BonusFollowingAnimator::FreeSpinPickBonusStateChanged(FreeSpinPickBonus& pick) {
    if (pick.CurrentState() == FreeSpinPickBonus::States::Intro) EnterBonus();
    if (pick.CurrentState() != FreeSpinPickBonus::States::FreeSpins) return;
    pick.StateChanged.RemoveListenersOf(this);
    FollowFreeSpins(*pick.FreeSpinBonus());
}

void BonusFollowingAnimator::FollowFreeSpins(FreeSpinBonus& bonus) {
    freeSpinBonus = &bonus;
    bonus.StateChanged.RemoveListenersOf(this);
    bonus.StateChanged.Add(this, &BonusFollowingAnimator::FreeSpinStateChanged);
}

void BonusFollowingAnimator::FreeSpinStateChanged(FreeSpinStates state) {
    if (state == FreeSpinStates::Intro) EnterBonus();
    if (state != FreeSpinStates::Outro) return;
    freeSpinBonus->StateChanged.RemoveListenersOf(this);
    ExitBonus();
}

// Once: a pick may have come before its free spins, and a state may be announced again.
void BonusFollowingAnimator::EnterBonus() {
    if (std::exchange(inBonus, true)) return;
    animatingBonus = true;
    PlayEnterBonusAnimation();
}

void BonusFollowingAnimator::ExitBonus() {
    inBonus = false;
    animatingBonus = true;
    PlayExitBonusAnimation();
}

void BonusFollowingAnimator::AnimationFinished() {
    animatingBonus = false;
    StateChanged(PaylineState::Reset);
}

// ---- Its kinds ----

Engine::Animator* ReelAnimator::OwnAnimator() const { return ReelAnimationAnimator; }

Engine::Animator* AuxiliarySpinAnimator::OwnAnimator() const { return Animator; }

void AuxiliarySpinAnimator::PlayIfThere(const char* state) const {
    if (Animator->HasState(state)) Play(state);
}

}  // namespace Slots
