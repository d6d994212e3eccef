// Components that fit authored scenes to the shape of the screen. Used by content only.
#include <algorithm>

#include "engine/object/Described.h"
#include "engine/render/Camera.h"
#include "game/core/text/Format.h"
#include "game/ui/widgets/RectTransformExtensions.h"

namespace Slots {

using Engine::Component;
using Engine::OptionalRef;
using Engine::Ref;
using Engine::SceneObject;

// The name of a screen's shape: its width divided by its height, with two decimals.
static std::string AspectKey(float aspectRatio) { return ToText(aspectRatio, "n2"); }

// Moves a rectangle by an authored offset for the shape that the camera reports.
class ObjectCamAspectRatioOffset : public Component {
public:
    void OffsetObject(const std::string& aspectRatio) {
        if (aspectRatio == "1.78") Move(SixteenNine);
        if (aspectRatio == "1.33") Move(FourThree);
        if (aspectRatio == "2.17") Move(NineteenNine);
    }
    // These ignore their text.
    void SetSixteenNine(const std::string&) { Move(SixteenNine); }
    void SetFourThree(const std::string&) { Move(FourThree); }
    void SetNineteenNine(const std::string&) { Move(NineteenNine); }

private:
    void Move(Engine::Vector3 offset) {
        if (!transform) return;
        transform->place.position += offset;
        transform->place.z += offset.z;
    }

    OptionalRef<SceneObject> transform;
    Engine::Vector3 SixteenNine, FourThree, NineteenNine;
    AUTHORED(ObjectCamAspectRatioOffset, transform, SixteenNine, FourThree, NineteenNine, OffsetObject,
             SetSixteenNine, SetFourThree, SetNineteenNine)
};
DESCRIBED(ObjectCamAspectRatioOffset, Component);

// Makes the object as large as its parent is at that moment. Later changes are not followed.
class SetToParentSize : public Component {
public:
    void SetSize() {
        if (SetWidth) Cover(Engine::kHorizontal);
        if (SetHeight) Cover(Engine::kVertical);
    }

    void OnCreated() override {
        if (OnAwake) SetSize();
    }
    void OnStarted() override {
        if (OnStart) SetSize();
    }
    void OnLateFrame() override {
        if (OnFirstLateUpdate && !std::exchange(_lateUpdateSet, true)) SetSize();
    }

private:
    void Cover(Engine::Axis axis) {
        if (!Host().Parent()) return;
        Host().place.anchorMin.*axis = Host().place.anchorMax.*axis = 0;
        PlaceInParent(Host(), axis, 0, SizeOf(*Host().Parent()).*axis);
    }

    bool SetWidth = false, SetHeight = false;
    bool OnAwake = true, OnStart = false, OnFirstLateUpdate = false;
    AUTHORED(SetToParentSize, SetWidth, SetHeight, OnAwake, OnStart, OnFirstLateUpdate, SetSize)

    bool _lateUpdateSet = false;
};
DESCRIBED(SetToParentSize, Component);

struct RectTransformOffsetProperty {
    float left = 0, right = 0, top = 0, bottom = 0;
};
BOOST_DESCRIBE_STRUCT(RectTransformOffsetProperty, (), (left, right, top, bottom))

// When a rectangle has reached its largest size, keeps it at these distances from its anchors.
class RectTransformMaxSizeOffset : public Component {
public:
    void OnStarted() override {
        using namespace RectTransformExtensions;
        const Engine::Vector size = SizeOf(*_transform);
        if (_width && size.x >= _maxSize.x) {
            SetLeft(_transform->place, _offsets.left);
            SetRight(_transform->place, _offsets.right);
        }
        if (_height && size.y >= _maxSize.y) {
            SetTop(_transform->place, _offsets.top);
            SetBottom(_transform->place, _offsets.bottom);
        }
    }

private:
    bool _width = false, _height = false;
    Ref<SceneObject> _transform;
    Engine::Vector _maxSize;
    RectTransformOffsetProperty _offsets;
    AUTHORED(RectTransformMaxSizeOffset, _transform, _width, _height, _maxSize, _offsets)
};
DESCRIBED(RectTransformMaxSizeOffset, Component);

struct CameraAspectProperty {
    std::string name;  // a note for authors
    float AspectRatio = 1.78f;
    float CameraZ = 0;
};
BOOST_DESCRIBE_STRUCT(CameraAspectProperty, (), (name, AspectRatio, CameraZ))

// Notes of authors about screen shapes. The game doesn't use them.
class CameraAspectProperties : public Component {
    std::vector<CameraAspectProperty> AspectSettings;
    AUTHORED(CameraAspectProperties, AspectSettings)
};
DESCRIBED(CameraAspectProperties, Component);

class CameraPropertyConfig : public Component {
public:
    const std::vector<CameraAspectProperty>& CameraAspects() const { return CameraAspect; }

private:
    std::vector<CameraAspectProperty> CameraAspect;
    AUTHORED(CameraPropertyConfig, CameraAspect)
};
DESCRIBED(CameraPropertyConfig, Component);

// Keeps the camera on its object at the depth that belongs to the screen's shape.
class CameraAdjustForAspectRatio : public Component {
public:
    void OnFrame() override {
        const auto* camera = Get<Engine::Camera>();
        if (!camera) return;
        const auto* config = Get<CameraPropertyConfig>();
        const auto& known = config ? config->CameraAspects() : kUsual;
        const auto found = std::ranges::find(known, AspectKey(camera->Aspect()), [](const auto& aspect) {
            return AspectKey(aspect.AspectRatio);
        });
        if (found != known.end())
            Host().place.z = found->CameraZ;
        else if (!config)
            Host().place.z = kUsual.front().CameraZ;
    }

private:
    static inline const std::vector<CameraAspectProperty> kUsual = {
        {"16:9", 1.78f, -0.4f}, {"4:3", 1.33f, -4.75f}, {"7:5", 1.4f, -2.73f}, {"5:3", 1.67f, -0.58f}};
};
DESCRIBED(CameraAdjustForAspectRatio, Component);

}  // namespace Slots
