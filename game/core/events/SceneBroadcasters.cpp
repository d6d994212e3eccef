// Components that send facts about the scene, such as places and sizes.
#include <numbers>

#include "engine/object/Described.h"
#include "engine/render/Camera.h"
#include "game/core/events/EventChannels.h"
#include "game/core/text/Format.h"

namespace Slots {
namespace {

using Engine::Component;
using Engine::NextFrame;
using Engine::Routine;
using Engine::SceneObject;
using Engine::Seconds;
using Engine::Vector3;

Vector3 PositionOf(const SceneObject& object) {
    float z = 0;
    for (const SceneObject* o = &object; o; o = o->Parent()) z += o->place.z;
    return {object.WorldPosition(), z};
}

// The object's rotation around each axis, from 0 to 360 degrees.
Vector3 AnglesOf(const SceneObject& object) {
    const Engine::Matrix toWorld = object.Area().toWorld;
    const float turn = std::atan2(toWorld.b, toWorld.a) * 180 / std::numbers::pi_v<float>;
    return {0, 0, turn < 0 ? turn + 360 : turn};
}

}  // namespace

// Sends the screen's width divided by its height once, as a text: "1.78", "1.33".
class SendAspectRatioToReceivers : public Component {
public:
    void SendRatioToReceivers(const std::string& ratio) { SendTo(_aspectRatioEvent, ratio); }

    void OnStarted() override {
        if (!_camera) return;
        _aspectRatio = ToText(_camera->Aspect(), "N2");
        StartRoutine(DelayedSendToReceivers());
    }

private:
    Routine DelayedSendToReceivers() {
        co_await Seconds(_delay);
        SendRatioToReceivers(_aspectRatio);
    }

    float _delay = 0;
    std::shared_ptr<StringEventIdentifier> _aspectRatioEvent;
    Engine::OptionalRef<Engine::Camera> _camera;
    std::string _aspectRatio;
    AUTHORED(SendAspectRatioToReceivers, _delay, _aspectRatioEvent, _camera, SendRatioToReceivers)
};
DESCRIBED(SendAspectRatioToReceivers, Component);

// Sends the position, the scale or the rotation of its object: when it is enabled, or in every frame.
class Vector3EventBroadcast : public Component {
public:
    enum class Behavior { OnEnable, Constant };
    enum class Type { Position, Scale, Angles };

    void OnEnabled() override {
        Begin();
        if (behavior == Behavior::Constant) update = true;
    }
    void OnStarted() override { Begin(); }

private:
    void Begin() {
        if (behavior == Behavior::Constant)
            StartRoutine(ConstantUpdate());
        else
            UpdateVector3();
    }
    // Enabling starts this routine while `update` is still false, so it ends at once, and `OnStarted` starts
    // the lasting one. If content has set `update`, both go on, and the event is sent twice in a frame.
    Routine ConstantUpdate() {
        while (update) {
            co_await NextFrame();
            UpdateVector3();
        }
    }
    void UpdateVector3() {
        switch (type) {
            case Type::Position: return SendTo(Vector3Event, PositionOf(Host()));
            case Type::Scale: return SendTo(Vector3Event, Vector3(Host().place.scale, 1));
            case Type::Angles: return SendTo(Vector3Event, AnglesOf(Host()));
        }
    }

    Behavior behavior = Behavior::OnEnable;
    Type type = Type::Position;
    bool update = false;
    std::shared_ptr<Vector3EventIdentifier> Vector3Event;

    BOOST_DESCRIBE_NESTED_ENUM(Behavior, OnEnable, Constant)
    BOOST_DESCRIBE_NESTED_ENUM(Type, Position, Scale, Angles)
    AUTHORED(Vector3EventBroadcast, behavior, type, update, Vector3Event)
};
DESCRIBED(Vector3EventBroadcast, Component);

// Sends the direction from a target to its own object, or the difference of their angles: on request, or in
// every frame.
class Vector3DeltaEventHandler : public Component {
public:
    enum class Type { Rotation, Position };
    enum class Behavior { Trigger, Update };

    void Init() {
        if (behavior != Behavior::Trigger) StartRoutine(UpdateDelta());
    }
    void GetDelta() {
        const auto read = type == Type::Position ? PositionOf : AnglesOf;
        const Vector3 own = read(Host()), target = read(*targetTransform);
        const Vector3 way(own.x - target.x, own.y - target.y, own.z - target.z);
        const float length = std::hypot(way.x, way.y, way.z);
        const float part = length > kShortest ? 1 / length : 0;
        SendTo(Vector3DeltaEvent,
               Vector3(way.x * part * scale.x, way.y * part * scale.y, way.z * part * scale.z));
    }

    void OnEnabled() override { Init(); }
    void OnStarted() override { Init(); }

private:
    static constexpr float kShortest = 0.00001f;

    Routine UpdateDelta() {
        do {
            GetDelta();
            co_await Seconds(interval);
        } while (behavior == Behavior::Update);
    }

    Type type = Type::Rotation;
    Behavior behavior = Behavior::Trigger;
    float interval = 0.25f;
    Engine::Ref<SceneObject> targetTransform;
    Vector3 scale{1, 1, 1};
    std::shared_ptr<Vector3EventIdentifier> Vector3DeltaEvent;

    BOOST_DESCRIBE_NESTED_ENUM(Type, Rotation, Position)
    BOOST_DESCRIBE_NESTED_ENUM(Behavior, Trigger, Update)
    AUTHORED(Vector3DeltaEventHandler, type, behavior, interval, targetTransform, scale, Vector3DeltaEvent,
             Init, GetDelta)
};
DESCRIBED(Vector3DeltaEventHandler, Component);

}  // namespace Slots
