#pragma once

#include <optional>

#include "engine/object/Event.h"
#include "game/effects/tech_art/TechArtRendererList.h"
#include "game/ui/widgets/AnimColor.h"
#include "game/ui/widgets/AnimFloat.h"

namespace Slots {

// Lets renderers appear or disappear through one property of their materials. A number goes between 0 and 1,
// a colour between that of their material and that of `completeMaterial`.
//
// It switches on before a fade, and off after one that ends unseen, those that were on 0.1 s after its start.
// With `OnEnable` an object's first activation fades twice, and so toggles twice: `Trigger` is easier to
// foresee.
class TechArtMaterialFade : public Engine::Component {
public:
    enum class Type { Float, Color };
    BOOST_DESCRIBE_NESTED_ENUM(Type, Float, Color)
    enum class EnableBehaviors { OnEnable, Trigger };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, Trigger)
    enum class FadeBehaviors { None, FadeIn, FadeOut, ToggleOn, ToggleOff };  // toggles turn round each time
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
    bool StopRendererActivation = false;  // it switches none
    float duration = 1, delay = 0;
    std::string shaderProperty = "_Visibility";
    Material onEnableMaterial, transitionMaterial,
        completeMaterial;  // each is given at its moment, if it is set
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
