/*
 * Drives a number or a colour property of a set of renderers over time and swaps their materials
 * along the way. Creation, activation and TriggerFadeBehavior all lead to Init, which lets Prepare
 * fill the ramp and write its first value, and then starts the routine Fade. Fade writes a value
 * in each frame and ends in OnFadeComplete. Depending on `type`, either _animFloat or _animColor
 * is in use. Toggles also change the stored values and completeMaterial between runs, so Prepare
 * must copy the values into the ramp before that.
 */
#include "game/effects/tech_art/TechArtMaterialFade.h"

#include "engine/object/Described.h"
#include "game/effects/EffectTools.h"

namespace Slots {

using Engine::Color, Engine::Component, Engine::RendererComponent;
DESCRIBED(TechArtMaterialFade, Component);

void TechArtMaterialFade::OnCreated() {
    // Taken before OnEnabled can put onEnableMaterial on the renderers, so startMaterial is the
    // one they had originally.
    TakeMaterials();
    if (enableBehavior == EnableBehaviors::OnEnable) Init();
}

void TechArtMaterialFade::OnEnabled() {
    if (onEnableMaterial) SetMaterials(onEnableMaterial);
    _onEnable();
    if (enableBehavior == EnableBehaviors::OnEnable) Init();
}

// Waits until other components have chosen which of the renderers are enabled.
void TechArtMaterialFade::OnStarted() {
    // Until this runs, the record holds only what TurnOnRenderers or TurnOffRenderers put there,
    // so a fade that begins sooner may find nothing to enable.
    StartRoutine(Effects::After(0.1f, [this] { _renderSet.UpdateAllRenderLists(); }));
    _onStart();
}

void TechArtMaterialFade::TriggerFadeBehavior() {
    if (!Host().IsActive()) return;
    // Toggles keep the pair they took at creation. They overwrite completeMaterial, so taking it
    // again as endMaterial could lose the real end material.
    if (!IsToggle()) TakeMaterials();
    Init();
}

// ---- Preparing ----

void TechArtMaterialFade::TakeMaterials() {
    // The first living renderer stands for all of them. If there is none, the previous
    // startMaterial stays.
    if (const auto renderers = _renderSet.Living(); !renderers.empty())
        startMaterial = renderers.front()->SharedMaterial();
    endMaterial = completeMaterial;
    if (type != Type::Color || !endMaterial) return;
    _startColorValue = startMaterial ? startMaterial->GetColor(shaderProperty) : Color();
    _endColorValue = endMaterial->GetColor(shaderProperty);
}

void TechArtMaterialFade::Init() {
    if (type == Type::Color) {
        Prepare(_animColor, _startColorValue, _endColorValue);
        if (IsToggle()) HandleToggleColors();
        Effects::Start(*this, Fade(&TechArtMaterialFade::_animColor));
        return;
    }
    // After a new activation the renderers may still carry onEnableMaterial or the
    // completeMaterial of the last fade. A one-way fade starts over from startMaterial.
    if (fadeBehavior == FadeBehaviors::FadeIn || fadeBehavior == FadeBehaviors::FadeOut)
        SetMaterials(startMaterial);
    Prepare(_animFloat, _offValue, _onValue);
    if (IsToggle()) HandleToggleValues();
    Effects::Start(*this, Fade(&TechArtMaterialFade::_animFloat));
}

template <class Ramp, class Value>
void TechArtMaterialFade::Prepare(std::optional<Ramp>& ramp, Value off, Value on) {
    // A new ramp replaces the old one, so no progress of an earlier fade is left in it.
    ramp.emplace().duration = duration;
    if (fadeBehavior == FadeBehaviors::None) {
        if constexpr (std::is_same_v<Value, Color>) ramp->start = ramp->goal = {0, 0, 0, 0};
        return;
    }
    const bool goesOn = fadeBehavior == FadeBehaviors::FadeIn || fadeBehavior == FadeBehaviors::ToggleOn;
    ramp->start = ramp->value = goesOn ? off : on;
    ramp->goal = goesOn ? on : off;
    // The material is set before the first value, which would otherwise go to the material being
    // replaced. This happens before the delay, so the start value already shows while Fade waits.
    if (transitionMaterial) SetMaterials(transitionMaterial);
    Write(ramp->start, true);
}

// Prepares the values for the next toggle. The ramp of the current one is already set.
void TechArtMaterialFade::HandleToggleValues() {
    // This choice is for the current toggle, so it must come before the swap. The first ToggleOn
    // runs from 0 to 1 and ends with endMaterial; after the swap, the next runs from 1 to 0 and
    // ends with startMaterial.
    completeMaterial = _onValue != 0 ? endMaterial : startMaterial;
    std::swap(_onValue, _offValue);
}

void TechArtMaterialFade::HandleToggleColors() {
    if (!startMaterial || !endMaterial) return;
    const bool isAtEnd = endMaterial->GetColor(shaderProperty) == _startColorValue;
    completeMaterial = isAtEnd ? startMaterial : endMaterial;
    _startColorValue = (isAtEnd ? endMaterial : startMaterial)->GetColor(shaderProperty);
    _endColorValue = completeMaterial->GetColor(shaderProperty);
}

// ---- Fading ----

// If another fade is prepared meanwhile, this routine continues with the new ramp.
template <class Ramp>
Engine::Routine TechArtMaterialFade::Fade(std::optional<Ramp> TechArtMaterialFade::* ramp) {
    co_await Engine::Seconds(delay);
    if (!StopRendererActivation) _renderSet.ActiveRenderersOn();
    (this->*ramp)->StartLerp();
    // Also ends when the last renderer is gone; the end event is still raised then.
    while ((this->*ramp)->inTransition && !_renderSet.Living().empty()) {
        co_await Engine::EndOfFrame();
        (this->*ramp)->Update();
        Write((this->*ramp)->value, false);
    }
    OnFadeComplete();
}

void TechArtMaterialFade::OnFadeComplete() {
    constexpr float kUnseen = 0.01f;
    // Numbers are compared with 0.01, alpha with 2.55, because alpha is measured on a scale up to
    // 255 here.
    const bool isUnseen =
        (_animFloat && _animFloat->value < kUnseen) || (_animColor && _animColor->value.a < kUnseen * 255);
    // This leaves the record of active renderers as it is, so the next fade can enable the same
    // ones again.
    if (isUnseen && !StopRendererActivation) _renderSet.ActiveRenderersOff();
    if (completeMaterial) SetMaterials(completeMaterial);
    _onEnd();
}

// ---- The materials ----

// Sets a shared material. With `Individual` each renderer makes a copy of its own at the next write.
void TechArtMaterialFade::SetMaterials(const Material& material) const {
    for (RendererComponent* renderer : _renderSet.Living()) renderer->SetMaterial(material);
}

void TechArtMaterialFade::Write(float value, bool) const {
    // Numbers are written to disabled renderers in every frame too, so the flag makes no
    // difference here.
    _renderSet.SetFloat(shaderProperty, value, materialBehavior == MaterialBehavior::Shared);
}

void TechArtMaterialFade::Write(Color value, bool isFirst) const {
    for (RendererComponent* renderer : _renderSet.Living())
        if (isFirst || renderer->IsEnabled())
            Effects::MaterialOf(*renderer, materialBehavior == MaterialBehavior::Shared)
                .SetColor(shaderProperty, value);
}

}  // namespace Slots
