/*
 * Builds one choice for each anchor and runs their entry and exit. Initialize fills
 * symbolContainers, which the other methods walk in the same order, so it has to run before
 * BeginIntro. BeginIntro clears the last showing and starts AnimateIntroAnimation, which sends the
 * scatters off and then reveals the choices by index. A state hook on the last choice ends the
 * intro in SymbolAnimationFinished, which turns the buttons on. From there the derived class takes
 * over through BeginPicking and FinishedPicking.
 */
#include "game/bonuses/free_spin_picks/FreeSpinChoicesDialog.h"

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"
#include "game/bonuses/free_spin_picks/FreeSpinPickSelection.h"
#include "game/core/text/Format.h"
#include "game/free_spins/AnimateSymbolsToPositions.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/RendererSorter.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(FreeSpinChoicesDialog, BaseDialog);

// Does nothing if no scatter belongs to this choice or the scatter has no animator, so callers
// need not check.
void FreeSpinChoicesDialog::SymbolContainer::SetSymbolAnimatorState(const char* state) const {
    if (auto* animator = Symbol ? Symbol->Get<Engine::Animator>() : nullptr) animator->Play(state);
}

void FreeSpinChoicesDialog::Initialize(SlotGame* slotGame) {
    BaseDialog::Initialize(slotGame);
    const std::size_t anchors = FreeSpinPickSelectionPositions.size();
    // The flight has positions of its own. A different count is only logged, and the dialog goes
    // on with one choice for each anchor.
    if (AnimateSymbolsToPositions && AnimateSymbolsToPositions->PositionCount() != anchors)
        Engine::LogError(Format("Mismatch of FreeSpinPickDialog data: {0}/{1}", anchors,
                                AnimateSymbolsToPositions->PositionCount()));

    const std::string& machine = slotGame->MachineName();
    const auto* original = slotGame->AssetLoader()->LoadComponent<FreeSpinPickSelection>(
        machine, machine + "/FreeSpinPick/Prefabs/FreeSpinPickSelection");
    if (!original) throw std::runtime_error("it has no choices");
    for (std::size_t index = 0; index < anchors; ++index) {
        FreeSpinPickSelection& selection =
            Engine::Content::Copy(*original, FreeSpinPickSelectionPositions[index]);
        selection.Host().SetName(Format("FreeSpinPickSelection{0}", index));
        selection.beginPicking.Add(this, &FreeSpinChoicesDialog::BeginPicking);
        selection.finishedPicking.Add(this, &FreeSpinChoicesDialog::FinishedPicking);
        selection.Initialize(std::int32_t(index));
        // The order of the anchors becomes the order in which the choices are revealed.
        symbolContainers.push_back({&selection});
    }
    // The buttons stay off until SymbolAnimationFinished, so that no choice can be pressed while
    // others are still to come.
    SetInteraction(false);
}

void FreeSpinChoicesDialog::SetInteraction(bool interactable) {
    for (const SymbolContainer& container : symbolContainers)
        container.FreeSpinPickSelection->Button().SetInteractable(interactable);
}

// ---- The choices come ----

void FreeSpinChoicesDialog::BeginIntro() {
    for (SymbolContainer& container : symbolContainers) {
        container.FreeSpinPickSelection->Host().SetActive(false);
        // Forgets the scatter of the last showing; otherwise a choice that gets none this time
        // would still animate the old symbol.
        container.Symbol = nullptr;
    }
    StartRoutine(AnimateIntroAnimation());
}

Engine::Routine FreeSpinChoicesDialog::AnimateIntroAnimation() {
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::FreeSpinPickReset));
    const auto scatters = _slotGame->ReelManager()->GetVisibleSymbols(SymbolEvaluationType::Scatter);
    std::vector<AnimatingSymbol> flying;
    // The shorter list sets the limit. With five scatters and three choices, three fly; with two
    // scatters, the third choice keeps a null Symbol but is still revealed below.
    for (std::size_t index = 0; index < std::min(scatters.size(), symbolContainers.size()); ++index) {
        symbolContainers[index].Symbol = scatters[index];
        flying.emplace_back(scatters[index]->Host(), scatters[index]->GetInChildren<RendererSorter>());
    }
    if (AnimateSymbolsToPositions) co_await AnimateSymbolsToPositions->Animate(std::move(flying));
    for (std::size_t index = 0; index < symbolContainers.size(); ++index)
        co_await RevealFreeSpinPickSelection(index, true);
}

// Waits for the delay but not for the choice's own animation. With a delay of 0.5 seconds and
// three choices, they start about 0.5, 1 and 1.5 seconds after the flight. Without delay,
// AnnounceChoice is skipped too.
Engine::Routine FreeSpinChoicesDialog::RevealFreeSpinPickSelection(std::size_t index, bool delay) {
    if (delay) {
        co_await Engine::Seconds(SymbolAnimationDelay);
        AnnounceChoice();
    }
    const SymbolContainer& container = symbolContainers[index];
    Engine::Animator& choice = container.FreeSpinPickSelection->Animator();
    container.FreeSpinPickSelection->Host().SetActive(true);
    // Only the last choice gets the listener, because its state marks the end of the whole intro.
    // It is added before BringIn plays "Intro", so that the entry is not missed.
    if (index + 1 == symbolContainers.size())
        for (auto* hook : choice.GetBehaviours<Engine::SimpleStateMachineBehavior>())
            hook->StateEnter.Add(this, &FreeSpinChoicesDialog::SymbolAnimationFinished);
    container.SetSymbolAnimatorState("SpecialAnimation");
    BringIn(*container.FreeSpinPickSelection);
}

void FreeSpinChoicesDialog::AnnounceChoice() {
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::FreeSpinPickRevealed));
}

void FreeSpinChoicesDialog::BringIn(FreeSpinPickSelection& selection) { selection.Animator().Play("Intro"); }

// Takes the listener off again before the buttons come on. If it stayed, a state entered after the
// pick could call this once more and make the choices pressable again.
void FreeSpinChoicesDialog::SymbolAnimationFinished(const Engine::StateInfo&) {
    for (const SymbolContainer& container : symbolContainers) {
        Engine::Animator& choice = container.FreeSpinPickSelection->Animator();
        for (auto* hook : choice.GetBehaviours<Engine::SimpleStateMachineBehavior>())
            hook->StateEnter.Remove(this, &FreeSpinChoicesDialog::SymbolAnimationFinished);
        container.SetSymbolAnimatorState("Idle");
    }
    if (AnimateSymbolsToPositions) AnimateSymbolsToPositions->Reset();
    SetInteraction(true);
}

// ---- The end ----

void FreeSpinChoicesDialog::SetBackdropState(int state) {
    BackdropAnimator->SetInteger(BackdropStateHash, state);
}

// Puts the backdrop back to 0 once the dialog is hidden, so that the next showing does not begin
// in the state of a finished pick.
void FreeSpinChoicesDialog::HidingFinished() {
    BaseDialog::HidingFinished();
    SetBackdropState(0);
}

}  // namespace Slots
