/*
 * Animates a symbol that can be shown big or small, and the indicator that marks it before it
 * grows. The tagged states of the animator are passed on as events of the symbol, which tell the
 * feature when an animation has got far enough. Small symbols under a big one hand their awarding
 * over to it.
 */
#include "game/features/expanding_symbol/ZevoderIvUroDuzePresentations.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

using Engine::StateBehaviour;
DESCRIBED(ZevoderIvUroDuzeStateMachineBehaviour, StateBehaviour);
DESCRIBED(ZevoderIvUroDuzeSymbolPresentation, PaylineSymbolPresentation);
DESCRIBED(ZevoderIvUroDuzePaylineIndicator, PaylineIndicator);

using TaggedState = ZevoderIvUroDuzeStateMachineBehaviour;

// ---- The symbol ----

void ZevoderIvUroDuzeSymbolPresentation::OnEnabled() {
    PaylineSymbolPresentation::OnEnabled();
    for (TaggedState* state : _animator->GetBehaviours<TaggedState>()) {
        // Adds the symbol itself to the tag, so that one listener can follow many symbols.
        state->StateEnter.Add(this, [this](const std::string& tag) { StateEnter(this, tag); });
        state->StateExit.Add(this, [this](const std::string& tag) { StateExit(this, tag); });
    }
}

void ZevoderIvUroDuzeSymbolPresentation::OnDisabled() {
    // The animator may already be gone when the symbol is disabled.
    if (_animator)
        for (TaggedState* state : _animator->GetBehaviours<TaggedState>()) {
            state->StateEnter.RemoveListenersOf(this);
            state->StateExit.RemoveListenersOf(this);
        }
    PaylineSymbolPresentation::OnDisabled();
}

void ZevoderIvUroDuzeSymbolPresentation::CheckContent() {
    auto* animator = Get<Engine::Animator>();
    if (!animator || !animator->HasState("IN") || !animator->HasState("OUT") ||
        !animator->HasParameter("int_Size"))
        throw std::runtime_error("its animator needs the states IN and OUT, and the parameter int_Size");
    // The feature waits for both tags. Without a state that reports them, its wait for the
    // animations would not end.
    for (const std::string tag : {kShownTag, kHiddenTag})
        if (std::ranges::count(animator->GetBehaviours<TaggedState>(), tag, &TaggedState::Tag) == 0)
            throw std::runtime_error("its animator needs a state with the tag " + tag);
}

void ZevoderIvUroDuzeSymbolPresentation::SetIsBig(bool isBig) {
    _isBig = isBig;
    // The animator receives 1 for big and 0 for small.
    if (_animator) _animator->SetInteger("int_Size", isBig);
}

void ZevoderIvUroDuzeSymbolPresentation::ShowAs(bool isBig) {
    // The size is set first, so that it is known when `IN` starts.
    SetIsBig(isBig);
    Show("IN");
}

void ZevoderIvUroDuzeSymbolPresentation::HandleReset() {
    // A symbol that was big must not keep its size for its next use.
    SetIsBig(false);
    PaylineSymbolPresentation::HandleReset();
}

void ZevoderIvUroDuzeSymbolPresentation::HandleActiveAwarding() {
    if (BigSymbol) return BigSymbol->HandleActiveAwarding();
    if (_isBig) return Show("Awarding_Active");  // not lifted, because it would hide the lines that cross it
    PaylineSymbolPresentation::HandleActiveAwarding();
}

void ZevoderIvUroDuzeSymbolPresentation::HandleInactiveAwarding() {
    // A line that leaves out this cell must not dim it, since the big symbol covers it.
    if (!BigSymbol) PaylineSymbolPresentation::HandleInactiveAwarding();
}

// ---- The indicator ----

void ZevoderIvUroDuzePaylineIndicator::EnterActiveAwarding() {
    PaylineIndicator::EnterActiveAwarding();
    if (auto* animator = Get<Engine::Animator>()) animator->SetBool("bool_IsAddShown", IsExpandingSymbol);
}

void ZevoderIvUroDuzePaylineIndicator::EnterActiveNonAwarding() {
    // Keeps the mark visible while other cells are dimmed or reset; the feature clears the flag
    // before it removes the mark.
    if (!IsExpandingSymbol) PaylineIndicator::EnterActiveNonAwarding();
}

void ZevoderIvUroDuzePaylineIndicator::EnterReset() {
    if (!IsExpandingSymbol) PaylineIndicator::EnterReset();
}

}  // namespace Slots
