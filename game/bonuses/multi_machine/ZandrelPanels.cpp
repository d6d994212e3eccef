/*
 * Drives the animated panels of the bonus by letting their animators report when a named state
 * ends. The wipe and the upcoming machine panel each wait for two such states: the first tells the
 * owner that it can change what lies behind, the second that the animation is over, after which
 * the panel switches itself off. `CheckContent` verifies that the animator has what these reports
 * depend on. The count panels remember their last number, so that an unchanged one does not start
 * the update animation again.
 */
#include "game/bonuses/multi_machine/ZandrelPanels.h"

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/effects/object_config/GameObjectDataConfig.h"

namespace Slots {

DESCRIBED(ZandrelBasicWipe, Engine::Component);
DESCRIBED(ZandrelUpcomingMachine, Engine::Component);
DESCRIBED(ZandrelBonusWatermarkTracker, Engine::Component);
DESCRIBED(ZandrelTextContainer, Engine::Component);

namespace {

constexpr const char *UpdateTrigger = "updateTrigger", *kWipeCovers = "Main", *kWipeLeaves = "Outro",
                     *kUnlockBegins = "ActivateMachine_Delay", *kUnlockEnds = "ActivateMachine_Outro";

// Listens on each behaviour of the animator, since any of them may report the state, and filters
// by name. The listener keeps its own copies of `state` and `action`, because it runs long after
// this call has returned.
void WhenStateEnds(Engine::Animator& animator, const char* state, Engine::Object* owner,
                   const std::function<void()>& action) {
    for (auto* behaviour : animator.GetBehaviours<Engine::SimpleStateMachineBehavior>())
        behaviour->StateExit.Add(owner, [=](const Engine::StateInfo& left) {
            if (left.IsName(state)) action();
        });
}

// A missing animator is passed over here; only an animator that cannot report both states is
// refused. The count of two allows one behaviour for each state, but does not check which state
// each belongs to.
void RequireReportingStates(Engine::Animator* animator, const char* first, const char* second) {
    if (!animator) return;
    if (!animator->HasState(first) || !animator->HasState(second) ||
        animator->GetBehaviours<Engine::SimpleStateMachineBehavior>().size() < 2)
        throw std::runtime_error(std::string("its animator needs the states ") + first + " and " + second +
                                 ", each with a SimpleStateMachineBehavior");
}

}  // namespace

// ---- The wipe ----

void ZandrelBasicWipe::OnCreated() {
    WhenStateEnds(*_animator, kWipeCovers, this, [this] { EnteredMainState(); });
    WhenStateEnds(*_animator, kWipeLeaves, this, [this] {
        // Listeners run while the wipe is still switched on.
        FinishedAnimating();
        Host().SetActive(false);
    });
}

void ZandrelBasicWipe::BeginAnimation() {
    // The view creates the wipe switched off, so it has to be on before the trigger is set.
    Host().SetActive(true);
    _animator->SetTrigger("PlayTrigger");
}

void ZandrelBasicWipe::CheckContent() { RequireReportingStates(_animator, kWipeCovers, kWipeLeaves); }

// ---- The panel of an upcoming machine ----

void ZandrelUpcomingMachine::OnCreated() {
    WhenStateEnds(*_animator, kUnlockBegins, this, [this] {
        // The elements vanish before the event, so that a machine placed here by a listener does
        // not share the spot with them.
        _parentVisibleElements->SetActive(false);
        EnteredDelayState();
    });
    WhenStateEnds(*_animator, kUnlockEnds, this, [this] {
        FinishedAnimating();
        Host().SetActive(false);
        // Restored so that the panel is complete when it is next switched on.
        _parentVisibleElements->SetActive(true);
    });
}

void ZandrelUpcomingMachine::SetText(std::uint32_t watermarksCollected) {
    constexpr std::string_view kExplosions = "ExplosionCount";
    // Runs before the check for an unchanged number, so the explosion count follows each call. A
    // negative count in the data is left alone.
    if (auto* data = Get<GameObjectDataConfig>(); data && data->GetInt(kExplosions) >= 0)
        data->SetInt(kExplosions, std::int32_t(watermarksCollected));
    // `exchange` stores the new number and returns the old one: going from 3 to 2 animates, a
    // second 2 returns here.
    if (std::exchange(_backingValue, watermarksCollected) == watermarksCollected) return;
    _animator->SetTrigger(UpdateTrigger);
    _textWatermarksCollected->SetText(std::to_string(watermarksCollected));
}

void ZandrelUpcomingMachine::PlayActivateMachineTransition() {
    _animator->SetTrigger("activateMachineTrigger");
}

void ZandrelUpcomingMachine::CheckContent() { RequireReportingStates(_animator, kUnlockBegins, kUnlockEnds); }

// ---- Counts ----

void ZandrelBonusWatermarkTracker::UpdateTrackingText(std::uint32_t watermarkCounter) {
    // The stored number starts empty, which differs from 0, so even a first reset writes the
    // label.
    if (std::exchange(_backingValue, watermarkCounter) == watermarkCounter) return;
    _animator->SetTrigger(UpdateTrigger);
    _textWatermarkCounter->SetText(std::to_string(watermarkCounter));
}

void ZandrelTextContainer::UpdateAllText(int firstMachineText, int secondMachineText,
                                         int secondMachineCondensedText) {
    _firstMachineUnlockText->SetText(std::to_string(firstMachineText));
    _secondMachineUnlockText->SetText(std::to_string(secondMachineText));
    _secondMachineUnlockCondensedText->SetText(std::to_string(secondMachineCondensedText));
}

// Group 0 shows both full texts, 1 the condensed one, 2 none. Other numbers change nothing.
void ZandrelTextContainer::ActivateByPositionGroup(int positionGroup) {
    if (positionGroup < 0 || positionGroup > 2) return;
    _firstMachineParent->SetActive(positionGroup == 0);
    _secondMachineParent->SetActive(positionGroup == 0);
    _secondMachineCondensedParent->SetActive(positionGroup == 1);
}

}  // namespace Slots
