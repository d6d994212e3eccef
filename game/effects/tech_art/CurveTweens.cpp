// Effects that change an opacity or a number of a material along a curve. Used by content only.
#include "engine/object/Described.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/effects/tech_art/StartMoments.h"
#include "game/effects/tech_art/TechArtRendererList.h"
#include "game/effects/tech_art/TimedEffect.h"

namespace Slots {

using Engine::Curve;

// Fades a group, once or repeatedly. The group does not change during the delay.
class TechArtCanvasFade : public TimedEffect {
public:
    enum class EnableBehaviors { OnEnable, Trigger };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, Trigger)
    enum class FadeType { In, Out };
    BOOST_DESCRIBE_NESTED_ENUM(FadeType, In, Out)

    TechArtCanvasFade() : TimedEffect(FrameWait::None) {}

    void Fade() { Begin(); }
    using TimedEffect::Stop;
    // The end is the complement of the first alpha: `In` builds a curve from 0 to 1, `Out` one
    // from 1 to 0. A curve authored in content is played as it is, whatever `fadeType` says.
    void Build() { _curve = Eased(FirstAlpha(), 1 - FirstAlpha()); }

    void OnEnabled() override {
        // `Build` and content supply the curve without regard to `wrapMode`, so the wrap is set at
        // each enabling, before the fade can start.
        SetWrap(_curve, wrapMode);
        if (StartsAt(enableBehavior, Moment::Enabled)) Fade();
    }

private:
    float FirstAlpha() const { return fadeType == FadeType::In ? 0 : 1; }
    // Takes the opening alpha from `fadeType` and not from the curve: 0 for `In`, 1 for `Out`.
    // `Apply` then overwrites it with the values of the curve.
    void Prepare() override { Show(FirstAlpha()); }
    void Apply(float seconds) override { Show(_curve.Evaluate(seconds)); }
    // Only this mode counts as looping. Another wrap mode affects the curve through `SetWrap`, but
    // not this answer.
    bool Loops() const override { return wrapMode == Wrap::loop; }
    void Show(float alpha) {
        if (_canvasGroup) _canvasGroup->SetAlpha(alpha);
    }

    Engine::OptionalRef<Engine::CanvasGroup> _canvasGroup;
    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    FadeType fadeType = FadeType::In;
    Wrap wrapMode = Wrap::once;
    Curve _curve{{0, 0}, {1, 1}};
    AUTHORED(TechArtCanvasFade, _canvasGroup, enableBehavior, fadeType, wrapMode, _curve, Fade, Stop, Build)
};
DESCRIBED(TechArtCanvasFade, TimedEffect);

// Changes a number of its renderers' materials.
class TechArtMatFloatTween : public TimedEffect {
public:
    enum class EnableBehaviors { OnEnable, Trigger };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, Trigger)
    enum class MaterialBehavior { Individual, Shared };
    BOOST_DESCRIBE_NESTED_ENUM(MaterialBehavior, Individual, Shared)

    TechArtMatFloatTween() : TimedEffect(FrameWait::BeforeStartEvent) {}

    void Tween() { Begin(); }
    void Build() {
        _floatCurve = Eased(_startValue, _endValue);
        // Only a built curve gets this ending. `OnEnabled` sets no wrap here, unlike in
        // `TechArtCanvasFade`, so an authored curve keeps its own.
        _floatCurve.after = Engine::CurveEnd::Loop;
    }

    void OnEnabled() override {
        if (StartsAt(enableBehavior, Moment::Enabled)) Tween();
    }

private:
    void Apply(float seconds) override {
        _renderSet.SetFloat(_shaderProperty, _floatCurve.Evaluate(seconds),
                            materialBehavior == MaterialBehavior::Shared);
    }

    TechArtRendererList _renderSet;
    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    MaterialBehavior materialBehavior = MaterialBehavior::Individual;
    float _startValue = 0, _endValue = 1;  // used by `Build` only
    // Until content or `Build` replaces this curve, each step sets the property to 1, whatever
    // `_startValue` and `_endValue` are.
    Curve _floatCurve = Curve::Constant(1);
    std::string _shaderProperty = "_Visibility";
    AUTHORED(TechArtMatFloatTween, _renderSet, enableBehavior, materialBehavior, _startValue, _endValue,
             _floatCurve, _shaderProperty, Tween, Build)
};
DESCRIBED(TechArtMatFloatTween, TimedEffect);

// Fades images and labels. They have the initial opacity as soon as the effect is enabled.
class TechArtOpacityTween : public TimedEffect {
public:
    // Has more values than the enums above, because this effect also asks `StartsAt` about
    // `Moment::Started`, not just about `Moment::Enabled`.
    enum class EnableBehaviors { OnEnable, Trigger, OnStart, StartEnable };
    BOOST_DESCRIBE_NESTED_ENUM(EnableBehaviors, OnEnable, Trigger, OnStart, StartEnable)

    TechArtOpacityTween() : TimedEffect(FrameWait::BeforeStartEvent) {}

    void Tween() { Begin(); }
    void Build() { _curve = Eased(_startOpacity, _endOpacity); }

    void OnEnabled() override { Init(Moment::Enabled); }
    void OnStarted() override { Init(Moment::Started); }

private:
    void Init(Moment moment) {
        // Comes before the start, so that it cannot overwrite a value that the tween has already
        // shown. It does not depend on `enableBehavior`: graphics that wait for a call of `Tween`
        // get this opacity too.
        Show(_startOpacity);
        if (StartsAt(enableBehavior, moment)) Tween();
    }
    void Apply(float seconds) override { Show(_curve.Evaluate(seconds)); }
    void Show(float alpha) {
        // Generic, because the two lists hold different reference types, which both convert to
        // `Graphic*`.
        const auto fadeAll = [alpha](const auto& graphics) {
            for (Engine::Graphic* graphic : graphics) {
                if (!graphic) return;
                graphic->SetAlpha(alpha);
            }
        };
        fadeAll(_image);
        fadeAll(_text);
    }

    std::vector<Engine::Ref<Engine::Image>> _image;
    std::vector<Engine::Ref<Engine::Label>> _text;
    EnableBehaviors enableBehavior = EnableBehaviors::OnEnable;
    float _startOpacity = 0, _endOpacity = 1;
    // With the default opacities and this constant curve, `Init` shows 0 and the first step of the
    // tween jumps to 1. A gradual change needs `Build` or an authored curve.
    Curve _curve = Curve::Constant(1);
    AUTHORED(TechArtOpacityTween, _image, _text, enableBehavior, _startOpacity, _endOpacity, _curve, Tween,
             Build)
};
DESCRIBED(TechArtOpacityTween, TimedEffect);

}  // namespace Slots
