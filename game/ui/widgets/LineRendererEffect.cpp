/*
 * Draws a line from a start object through a chain of segments to a target object, and rebuilds it
 * in late frames so that it follows them. Creation records the segments' places, the line's width
 * and a shader value, and must come before the first enabling, which reads them. Enabling puts the
 * segments back and, if an animation is chosen, adds the particles and starts a routine that
 * brings the line in and may take it out again. Disabling ends that routine and destroys the
 * particles, so that the next enabling starts afresh.
 */
#include <vector>

#include "engine/animation/Tween.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/render/LineRenderer.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"

namespace Slots {

using Engine::Component;
using Engine::OptionalRef;
using Engine::Ref;
using Engine::Routine;
using Engine::SceneObject;
using Engine::Vector;

enum class SegmentAnimation { None, Sine };
// Has to list the same values as the enum, because reflection knows just the names given here.
BOOST_DESCRIBE_ENUM(SegmentAnimation, None, Sine)
enum class AnimationAxis { x, y, z };
BOOST_DESCRIBE_ENUM(AnimationAxis, x, y, z)
enum class OnTransitionAnimation { None, Width, ShaderFloat };
BOOST_DESCRIBE_ENUM(OnTransitionAnimation, None, Width, ShaderFloat)

// A lightning bolt between two places. The line on its object runs through segments that swing back and
// forth, with sparks at both ends. Used by content only.
class LineRendererEffect : public Component {
public:
    void OnCreated() override {
        // Comes before the check for a line, because OnEnabled reads one stored place per segment
        // even when the object has no line.
        for (const auto& segment : _segments) _startPositions.push_back(segment->WorldPosition());
        const auto* line = Get<Engine::LineRenderer>();
        if (!line) return;
        _lineWidth = line->WidthMultiplier();
        if (HasShaderFloat(*line))
            _lineMaterialFloat = line->SharedMaterial()->GetFloat(_shaderFloatProperty);
    }

    void OnEnabled() override {
        // Swing adds to the current places, so without this reset the segments would start from
        // wherever the last run left them.
        for (std::size_t i = 0; i < _segments.size(); ++i) _segments[i]->SetWorldPosition(_startPositions[i]);
        UpdateLine();
        // With None the segments stay still, and there are no particles and no transition either,
        // so the effect time has no influence.
        if (!Get<Engine::LineRenderer>() || _segmentAnimation == SegmentAnimation::None) return;

        _startTime = Engine::Time().game;
        AddParticles(_startParticleEffect, _startPosition);
        AddParticles(_endParticleEffect, _targetPosition);
        StartRoutine(ComeAndGo());
    }

    void OnLateFrame() override {
        // The segments move before the line is rebuilt; in the other order the line would lag one
        // frame behind them.
        if (_segmentAnimation == SegmentAnimation::Sine) Swing();
        UpdateLine();
    }

    void OnDisabled() override {
        StopRoutines();
        for (SceneObject* particles : _particles) Engine::Destroy(particles);
        _particles.clear();
    }

private:
    void UpdateLine() {
        auto* line = Get<Engine::LineRenderer>();
        if (!line) return;
        // The object itself moves to the start, and its place then serves as the first point.
        // Three segments give five points: the start, the segments in list order, and the target.
        Host().SetWorldPosition(_startPosition->WorldPosition() + _startPositionOffset);
        std::vector<Vector> points{Host().WorldPosition()};
        for (const auto& segment : _segments) points.push_back(segment->WorldPosition());
        points.push_back(_targetPosition->WorldPosition() + _targetPositionOffset);
        line->SetPositions(std::move(points));
    }

    // Adds a sine-shaped speed to the places instead of setting them from a sine. With magnitude 1
    // and speed 1, a segment covers about 120 units between two turning points, and doubling the
    // speed halves that.
    void Swing() {
        constexpr float kFramesPerSecond = 60;  // the magnitude is the movement in one such frame
        const double now = Engine::Time().game;
        // Scaling by the frame time keeps the movement independent of the frame rate: the factor
        // is 1 at 60 frames per second and 2 at 30.
        const float way = _animationMagnitude * float(std::sin(now * _animationSpeed)) *
                          Engine::Time().delta * kFramesPerSecond;
        for (std::size_t i = 0; i < _segments.size(); ++i) {
            // With an offset of 0.5, the third segment (index 2) waits for 1 second. All moving
            // segments get the same step in a frame, so the different starts are what sets them
            // apart.
            if (now - _startTime < _animationOffset * float(i)) continue;
            const auto along = [&](AnimationAxis axis) { return axis == _animationAxis ? way : 0; };
            _segments[i]->SetWorldPosition(_segments[i]->WorldPosition() +
                                           Vector{along(AnimationAxis::x), along(AnimationAxis::y)});
            _segments[i]->place.z += along(AnimationAxis::z);
        }
    }

    void AddParticles(const OptionalRef<SceneObject>& effect, SceneObject* anchor) {
        if (!effect) return;
        SceneObject& added = Engine::Content::Copy(*effect, anchor);
        // Puts the copy exactly on its anchor, whatever position the template had.
        added.SetPosition({});
        _particles.emplace_back(&added);
    }

    Routine ComeAndGo() {
        // Taken before the line appears, so the effect time includes the first transition. With an
        // effect time of 2 and a transition of 0.5, the wait lasts 1.5 seconds and the line fades
        // from 2 to 2.5.
        const double end = Engine::Time().game + _effectTime;
        const auto show = [this](float share) { Show(share); };
        co_await Engine::Tween(_onTransitionDuration, Engine::Curve::Linear(), show);
        if (_effectTime <= 0) co_return;
        co_await Engine::Seconds(end - Engine::Time().game);
        co_await Engine::Tween(_onTransitionDuration, Engine::Curve::Linear(0, 1, 1, 0), show);
    }

    // Scales the recorded value and not the current one, because shares would otherwise multiply
    // from frame to frame. A width of 0.4 becomes 0.2 at share 0.5. Needs a line, which OnEnabled
    // checks before it starts the routine.
    void Show(float share) {
        auto& line = *Get<Engine::LineRenderer>();
        if (_onStartAnimation == OnTransitionAnimation::Width) line.SetWidthMultiplier(_lineWidth * share);
        if (_onStartAnimation == OnTransitionAnimation::ShaderFloat && HasShaderFloat(line))
            line.OwnMaterial().SetFloat(_shaderFloatProperty, _lineMaterialFloat * share);
    }

    bool HasShaderFloat(const Engine::LineRenderer& line) const {
        return line.SharedMaterial() && line.SharedMaterial()->HasProperty(_shaderFloatProperty);
    }

    // Both must be set before the object is enabled, because UpdateLine uses them without a check.
    Ref<SceneObject> _startPosition, _targetPosition;
    Vector _startPositionOffset, _targetPositionOffset;
    std::vector<Ref<SceneObject>> _segments;
    SegmentAnimation _segmentAnimation = SegmentAnimation::None;  // `None` keeps the line still
    AnimationAxis _animationAxis = AnimationAxis::x;
    float _animationMagnitude = 1;
    float _animationSpeed = 1;      // radians per second
    float _animationOffset = 0.5f;  // seconds between the starts of two neighbouring segments
    float _effectTime = -1;         // seconds until the line disappears; 0 or less to stay
    // How the line appears and disappears.
    OnTransitionAnimation _onStartAnimation = OnTransitionAnimation::None;
    float _onTransitionDuration = 0.5f;  // seconds
    std::string _shaderFloatProperty = "_Transparency";
    OptionalRef<SceneObject> _startParticleEffect, _endParticleEffect;
    AUTHORED(LineRendererEffect, _startPosition, _targetPosition, _startPositionOffset, _targetPositionOffset,
             _segments, _segmentAnimation, _animationAxis, _animationMagnitude, _animationSpeed,
             _animationOffset, _effectTime, _onStartAnimation, _onTransitionDuration, _shaderFloatProperty,
             _startParticleEffect, _endParticleEffect)

    float _lineWidth = 0, _lineMaterialFloat = 0;  // the authored values
    std::vector<Vector> _startPositions;           // of the segments, as they were authored
    std::vector<Ref<SceneObject>> _particles;
    double _startTime = 0;
};
DESCRIBED(LineRendererEffect, Component);

}  // namespace Slots
