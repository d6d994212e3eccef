/*
 * Turns the events of a symbol into animator states, and the ends of these animations into the
 * events of the base class. OnEnabled subscribes to the symbol and to the animator's behaviours,
 * and OnDisabled removes the same subscriptions. The handlers meet in Show, which needs the
 * machine from Initialize and does nothing before that.
 */
#include "game/reels/symbols/PaylineSymbolPresentation.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/reels/IMachine.h"
#include "game/reels/symbols/RendererSorter.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolStateBehaviours.h"

namespace Slots {

DESCRIBED(PaylineSymbolPresentation, BaseSymbolPresentation);

void PaylineSymbolPresentation::Initialize(IMachine& slotGame) {
    BaseSymbolPresentation::Initialize(slotGame);
    // The base class has already searched this object, so children are searched only if neither
    // authoring nor that search gave a sorter.
    if (!_rendererSorter) _rendererSorter = GetInChildren<Slots::RendererSorter>();
}

// ---- Events of the symbol ----

void PaylineSymbolPresentation::OnEnabled() {
    if (_symbol) {
        _symbol->ActiveAwarding.Add(this, &PaylineSymbolPresentation::HandleActiveAwarding);
        _symbol->InactiveAwarding.Add(this, &PaylineSymbolPresentation::HandleInactiveAwarding);
        _symbol->Bouncing.Add(this, &PaylineSymbolPresentation::HandleBouncing);
        _symbol->Resetting.Add(this, &PaylineSymbolPresentation::HandleReset);
        _symbol->Hitching.Add(this, &PaylineSymbolPresentation::HandleHitching);
    }
    // The behaviours are fetched again each time the component is enabled, and any of them may be
    // missing; its event is then not forwarded.
    if (!_animator) _animator = Get<Engine::Animator>();
    if (_animator) {
        _awarding = _animator->GetBehaviour<Slots::PaylineSymbolStateMachineBehaviour>();
        _special = _animator->GetBehaviour<PaylineSymbolSpecialStateMachineBehaviour>();
        _reveal = _animator->GetBehaviour<PaylineSymbolRevealStateMachineBehaviour>();
        _landing = _animator->GetBehaviour<LandingSymbolStateMachineBehaviour>();
    }
    using Self = PaylineSymbolPresentation;
    if (_awarding) _awarding->AwardingActiveCompleted.Add(this, &Self::AwardingActiveCompleted);
    if (_special) _special->AwardingSpecialCompleted.Add(this, &Self::AwardingSpecialCompleted);
    if (_reveal) _reveal->RevealingSymbolCompleted.Add(this, &Self::RevealingSymbolCompleted);
    if (_landing) _landing->LandingCompleted.Add(this, &Self::LandingCompleted);
    // Must follow the lookup of the animator, or Show could not play "Idle" the first time.
    HandleReset();
}

void PaylineSymbolPresentation::OnDisabled() {
    // Must name the same events as OnEnabled. A subscription left out here would stay active while
    // disabled and be added again on the next enable.
    if (_symbol)
        for (Engine::Event<>* event : {&_symbol->ActiveAwarding, &_symbol->InactiveAwarding,
                                       &_symbol->Bouncing, &_symbol->Resetting, &_symbol->Hitching})
            event->RemoveListenersOf(this);
    if (_awarding) _awarding->AwardingActiveCompleted.RemoveListenersOf(this);
    if (_special) _special->AwardingSpecialCompleted.RemoveListenersOf(this);
    if (_reveal) _reveal->RevealingSymbolCompleted.RemoveListenersOf(this);
    if (_landing) _landing->LandingCompleted.RemoveListenersOf(this);
}

// ---- Animations ----

void PaylineSymbolPresentation::HandleReset() {
    // Sorting is restored first; "Idle" then plays without a lift and leaves it alone.
    BaseSymbolPresentation::HandleReset();
    Show("Idle");
}
// Plays even while the renderers are switched off, unlike the handlers below.
void PaylineSymbolPresentation::HandleActiveAwarding() { Show("Awarding_Active", 1); }
void PaylineSymbolPresentation::HandleInactiveAwarding() {
    if (_isRendererEnabled) Show("Awarding_Inactive", -1);
}
void PaylineSymbolPresentation::HandleBouncing() {
    if (_isRendererEnabled) Show("Landing");
}
void PaylineSymbolPresentation::HandleHitching() {
    if (_isRendererEnabled) Show("Hitching");
}
// OnEnabled connects no symbol event to this handler or to HandleRevealingSymbol, so they have to
// be called directly.
void PaylineSymbolPresentation::HandleSpecialAwarding() {
    if (_isRendererEnabled) Show("Awarding_Special", 1);
}
void PaylineSymbolPresentation::HandleRevealingSymbol() {
    if (_isRendererEnabled) Show("Revealing_Symbol", 1);
}

// The lift is a number of sorting steps: with a delta of 10, 1 adds 10, -1 subtracts 10 and 0
// keeps the present sorting. A state that the animator lacks is skipped before the sorting is
// touched, so a symbol is not lifted without its animation.
void PaylineSymbolPresentation::Show(Engine::NameHash state, int lift) {
    if (!_slotGame || !_animator || !_animator->HasState(state)) return;
    if (lift != 0 && _rendererSorter) _rendererSorter->AddToDefault(lift * _slotGame->SymbolSortingDelta());
    _animator->Play(state, 0);
}

// The flag is stored even without a sorter, since the handlers test it. Only the renderers that
// the sorter lists are switched.
void PaylineSymbolPresentation::EnableRenderers(bool argEnable) {
    _isRendererEnabled = argEnable;
    if (!_rendererSorter) return;
    for (const SortingState& sorting : _rendererSorter->Sortings()) sorting.Renderer->SetEnabled(argEnable);
}

// ---- Behaviours of the animator ----

Slots::PaylineSymbolStateMachineBehaviour* PaylineSymbolPresentation::PaylineSymbolStateMachineBehaviour()
    const {
    return _awarding;
}
PaylineSymbolSpecialStateMachineBehaviour* PaylineSymbolPresentation::PaylineSymbolSpecialMachineBehaviour()
    const {
    return _special;
}
PaylineSymbolRevealStateMachineBehaviour* PaylineSymbolPresentation::PaylineSymbolRevealMachineBehaviour()
    const {
    return _reveal;
}
LandingSymbolStateMachineBehaviour* PaylineSymbolPresentation::LandingSymbolMachineBehaviour() const {
    return _landing;
}

}  // namespace Slots
