// Effects that rotate their object, or keep it upright. Used by content only.
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/effects/EffectTools.h"

namespace Slots {

using Engine::Component, Engine::Vector, Engine::Vector3;

// Rotates its object by fixed or random angles. With `Loop` it continues to rotate by these angles per
// second. It runs both when it is enabled and when it starts, so after the first activation it rotates twice
// as fast.
class TechArtRandomRotation : public Component {
public:
    enum class Types { Static, Random };
    BOOST_DESCRIBE_NESTED_ENUM(Types, Static, Random)
    enum class Animate { None, Loop };
    BOOST_DESCRIBE_NESTED_ENUM(Animate, None, Loop)

    void Init() {
        const auto draw = [](Vector range) { return Engine::RandomNumber(range.x, range.y); };
        _angles = type == Types::Random ? Vector3{draw(rangeX), draw(rangeY), draw(rangeZ)} : AxisDegrees;
        Turn(1);
        if (animate == Animate::Loop) Effects::Start(*this, AnimateRotation());
    }

    void OnEnabled() override { Init(); }
    void OnStarted() override { Init(); }
    void OnDisabled() override { StopRoutines(); }

private:
    Engine::Routine AnimateRotation() {
        while (animate == Animate::Loop) {
            co_await Engine::EndOfFrame();
            Turn(Engine::Time().delta * speed);
        }
    }
    void Turn(float times) {
        const auto add = [times](float& angle, float step) {
            angle = std::fmod(angle + step * times, 360.f);
        };
        Engine::Placement& place = Host().place;
        add(place.tilt.x, _angles.x), add(place.tilt.y, _angles.y), add(place.turn, _angles.z);
    }

    Vector3 AxisDegrees;
    Types type = Types::Static;
    Vector rangeX{0, 1}, rangeY{0, 1}, rangeZ{0, 1};
    Animate animate = Animate::None;
    float speed = 1;
    Vector3 _angles;
    AUTHORED(TechArtRandomRotation, AxisDegrees, type, rangeX, rangeY, rangeZ, animate, speed, Init)
};
DESCRIBED(TechArtRandomRotation, Component);

// Keeps its object upright while its parents rotate, like a gondola on a big wheel. The object is mirrored if
// it looked backwards along its axis when it was first enabled.
class TechArtLookToward : public Component {
public:
    enum class Axis { x, y, z };
    BOOST_DESCRIBE_NESTED_ENUM(Axis, x, y, z)

    void OnEnabled() override {
        if (_transform) return;
        _transform = &Host();
        const Vector from = Host().Area().toWorld(Host().WorldPosition());
        float lookVector[] = {from.x, from.y, 0};
        lookVector[int(axis)] += (negative ? -100 : 100) * Effects::kWorldUnit;
        if (lockX || lockY || lockZ) lookVector[lockX ? 0 : lockY ? 1 : 2] = 0;
        _looksBackwards = lookVector[int(axis)] < 0;
    }
    // Runs after the parents have been rotated.
    void OnLateFrame() override {
        if (!_transform) return;
        _transform->place.turn = -Effects::WorldTurnOf(_transform->Parent());
        _transform->place.tilt = {0, _looksBackwards ? 180.f : 0};
    }

private:
    Axis axis = Axis::x;
    bool negative = false, lockX = false, lockY = false, lockZ = false;
    // Another object to keep upright; it is never mirrored.
    Engine::OptionalRef<Engine::SceneObject> _transform;
    bool _looksBackwards = false;
    AUTHORED(TechArtLookToward, axis, negative, lockX, lockY, lockZ, _transform)
};
DESCRIBED(TechArtLookToward, Component);

}  // namespace Slots
