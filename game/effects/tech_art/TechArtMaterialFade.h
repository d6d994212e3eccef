#pragma once

#include <optional>

#include "engine/object/Event.h"
#include "game/effects/tech_art/TechArtRendererList.h"
#include "game/ui/widgets/AnimColor.h"
#include "game/ui/widgets/AnimFloat.h"

namespace Slots {

// Fades renderers in or out through a property of their materials. A number changes between 0 and 1, a colour
// between that of the renderer's material and that of `completeMaterial`.
//
// Before a fade the renderers are enabled, and after a fade that ends invisibly they are disabled. This
// applies only to those that were enabled 0.1 s after the start. With `OnEnable` the first activation of an
// object fades twice, and so toggles twice: `Trigger` is easier to control.
class TechArtMaterialFade : public Engine::Component {
public:
    enum class Type { Float, Color };
    BOOST_DESCRIBE_NESTED_ENUM(Type, Float, Color)
    enum class EnableBehaviors { OnEnable, Trigger };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, Trigger)
    // Toggles change their direction each time.
    enum class FadeBehaviors { None, FadeIn, FadeOut, ToggleOn, ToggleOff };
    BOOST_DESCRIBE_NESTED_ENUM(FadeBehaviors, None, FadeIn, FadeOut, ToggleOn, ToggleOff)
    enum class MaterialBehavior { Shared, Individual };
    BOOST_DESCRIBE_NESTED_ENUM(MaterialBehavior, Shared, Individual)

    void TriggerFadeBehavior();
    void TurnOnRenderers() { _renderSet.On(); }
    void TurnOffRenderers() { _renderSet.Off(); }
    void Load() { _renderSet.Load(Host()); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;

private:
    using Material = std::shared_ptr<Engine::Material>;

    bool IsToggle() const { return fadeBehavior >= FadeBehaviors::ToggleOn; }
    void TakeMaterials();
    void Init();
    template <class Ramp, class Value>
    void Prepare(std::optional<Ramp>& ramp, Value off, Value on);
    void HandleToggleValues();
    void HandleToggleColors();
    template <class Ramp>
    Engine::Routine Fade(std::optional<Ramp> TechArtMaterialFade::* ramp);
    void OnFadeComplete();

    void SetMaterials(const Material& material) const;
    void Write(float value, bool isFirst) const;
    void Write(Engine::Color value, bool isFirst) const;

    TechArtRendererList _renderSet;
    Type type = Type::Float;
    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    FadeBehaviors fadeBehavior = FadeBehaviors::None;
    MaterialBehavior materialBehavior = MaterialBehavior::Shared;
    bool StopRendererActivation = false;  // if true, renderers are never enabled or disabled
    float duration = 1, delay = 0;
    std::string shaderProperty = "_Visibility";
    Material onEnableMaterial, transitionMaterial,
        completeMaterial;  // optional; each is applied when the fade reaches that moment
    Engine::Event<> _onStart, _onEnable, _onEnd;

    float _onValue = 1, _offValue = 0;
    Engine::Color _startColorValue{0, 0, 0, 0}, _endColorValue{0, 0, 0, 0};
    std::optional<AnimFloat> _animFloat;
    std::optional<AnimColor> _animColor;
    Material startMaterial, endMaterial;

    AUTHORED(TechArtMaterialFade, _renderSet, type, enableBehavior, fadeBehavior, materialBehavior,
             StopRendererActivation, duration, delay, shaderProperty, onEnableMaterial, transitionMaterial,
             completeMaterial, _onStart, _onEnable, _onEnd, TriggerFadeBehavior, TurnOnRenderers,
             TurnOffRenderers, Load)
};

}  // namespace Slots
