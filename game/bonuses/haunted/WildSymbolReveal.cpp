/*
 * Plays the animation that turns a card over and calls back when the animator leaves the "Show"
 * state. `CleanUp` covers the card again and hides it for the next use.
 */
#include "game/bonuses/haunted/WildSymbolReveal.h"

#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "game/core/collections/Lists.h"
#include "game/core/events/AnimatorStates.h"

namespace Slots {

using Engine::Component;
DESCRIBED(WildSymbolReveal, Component);

void WildSymbolReveal::CheckContent() { RequireStateExit(*_animator, "Show"); }

void WildSymbolReveal::OnEnabled() {
    HearStateExits(*_animator, this, [this](const Engine::StateInfo& state) {
        if (state.IsName("Base Layer.Show")) SafeInvoke(_revealFinishedAction);
    });
}
void WildSymbolReveal::OnDisabled() {
    if (_animator) StopHearingStates(*_animator, this);
}

void WildSymbolReveal::PlayReveal(std::function<void()> revealFinished) {
    // Stored before the trigger, so that it is in place when the state ends. It stays stored until
    // the next reveal or `CleanUp`.
    _revealFinishedAction = std::move(revealFinished);
    _animator->SetTrigger("triggerShow");
}

void WildSymbolReveal::CleanUp() {
    Host().SetPosition({});
    _symbolImage->Host().SetActive(false);
    _symbolCover->Host().SetActive(true);
    Host().SetActive(false);
    // Dropped so that a state exit heard after the clean-up cannot call back into a finished
    // reveal.
    _revealFinishedAction = nullptr;
    _symbolImage->SetPicture(nullptr);
}

}  // namespace Slots
