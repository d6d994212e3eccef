/*
 * Drives two kinds of flame symbols through the animator states IN and OUT. A mark on the
 * machine's reels carries its own copy of a flame prefab, which is switched on and off as an
 * object, while a flame of the game is animated by the symbol's own animator. The flame game plays
 * these animations and polls IsAnimating() before it goes on.
 */
#include "game/bonuses/flames/FlamePresentations.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"

namespace Slots {

DESCRIBED(FlamePaylineSymbolPresentation, PaylineSymbolPresentation);
DESCRIBED(FlameFeatureSymbolPresentation, PaylineSymbolPresentation);

constexpr const char *kFlameIn = "IN", *kFlameOut = "OUT";

// ---- A mark ----

void FlamePaylineSymbolPresentation::OnCreated() {
    PaylineSymbolPresentation::OnCreated();
    _flameInst = &Engine::Content::Copy(*_flamePrefab, _flamePlaceholder);
    SetIsFlameEnabled(false);
}

void FlamePaylineSymbolPresentation::OnEnabled() {
    PaylineSymbolPresentation::OnEnabled();
    // The flame is off whenever the symbol is enabled, so a mark from an earlier use does not
    // carry over.
    SetIsFlameEnabled(false);
}

bool FlamePaylineSymbolPresentation::IsFlameEnabled() const {
    return _flameInst && _flameInst->Host().IsActive();
}

void FlamePaylineSymbolPresentation::SetIsFlameEnabled(bool isEnabled) {
    if (_flameInst) _flameInst->Host().SetActive(isEnabled);
}

void FlamePaylineSymbolPresentation::Hide() {
    // This only plays the animation; the flame object stays active, so IsFlameEnabled() remains
    // true.
    if (IsFlameEnabled()) _flameInst->Play(kFlameOut);
}

void FlamePaylineSymbolPresentation::EnableRenderers(bool enable) {
    PaylineSymbolPresentation::EnableRenderers(enable);
    // Turning the renderers on again does not bring the flame back, which takes a call of
    // SetIsFlameEnabled(true).
    if (!enable) SetIsFlameEnabled(false);
}

// ---- A flame of the game ----

void FlameFeatureSymbolPresentation::OnEnabled() {
    PaylineSymbolPresentation::OnEnabled();
    if (_animator->HasParameter("int_Size")) _animator->SetInteger("int_Size", 1);
}

void FlameFeatureSymbolPresentation::Show() { _animator->Play(kFlameIn); }
void FlameFeatureSymbolPresentation::Hide() { _animator->Play(kFlameOut); }

bool FlameFeatureSymbolPresentation::IsAnimating() const {
    // Every state but IN and OUT counts as rest, so the animator has to leave both by itself for
    // the waits to end.
    return _animator->IsInTransition() || _animator->StateName() == kFlameIn ||
           _animator->StateName() == kFlameOut;
}

void FlameFeatureSymbolPresentation::CheckContent() {
    const auto* animator = Get<Engine::Animator>();
    if (!animator || !animator->HasState(kFlameIn) || !animator->HasState(kFlameOut))
        throw std::runtime_error("it needs an animator with the states IN and OUT");
}

}  // namespace Slots
