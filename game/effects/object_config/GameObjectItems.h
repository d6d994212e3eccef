#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"
#include "game/audio/AudioEvent.h"
#include "game/effects/EffectTools.h"
#include "game/ui/widgets/AnimColor.h"
#include "game/ui/widgets/AnimFloat.h"

// The things that a state or an event can do, as artists list them. Each does nothing where what it needs is
// missing.
namespace Slots {

using ObjectRef = Engine::Ref<Engine::SceneObject>;

// Holds the ramp that was last started for a record.
class RampHolder {
public:
    const std::shared_ptr<AnimFloat>& GetAnimFloat() const { return animFloat; }  // or none
    void SetAnimFloat(std::shared_ptr<AnimFloat> ramp) { animFloat = std::move(ramp); }

private:
    std::shared_ptr<AnimFloat> animFloat;
};

struct GameObjectFade : RampHolder {
    enum class Types { FadeIn, FadeOut, FadeTarget };  // 0 to 1, 1 to 0, `floatStart` to `floatTarget`
    BOOST_DESCRIBE_NESTED_ENUM(Types, FadeIn, FadeOut, FadeTarget)
    enum class FadeTypes { Canvas, Alpha, Color, Float };  // what changes
    BOOST_DESCRIBE_NESTED_ENUM(FadeTypes, Canvas, Alpha, Color, Float)
    enum class RenderTypes {
        Canvas,
        Material,
        Image
    };  // where: a group, a renderer's or an image's material
    BOOST_DESCRIBE_NESTED_ENUM(RenderTypes, Canvas, Material, Image)
    enum class MaterialTypes { Shared, Split };
    BOOST_DESCRIBE_NESTED_ENUM(MaterialTypes, Shared, Split)

    std::string name;
    Types Type = Types::FadeIn;
    FadeTypes FadeType = FadeTypes::Canvas;
    RenderTypes RenderType = RenderTypes::Canvas;
    MaterialTypes MaterialType = MaterialTypes::Shared;
    bool spine = false;  // all materials have their alpha in "_Color", so it changes nothing
    ObjectRef target;
    float duration = 1, floatStart = 0, floatTarget = 0.5f;
    AnimColor animColor;  // with a duration of its own; it also names the property of a float fade
};
BOOST_DESCRIBE_STRUCT(GameObjectFade, (),
                      (name, Type, FadeType, RenderType, MaterialType, spine, target, duration, floatStart,
                       floatTarget, animColor))

struct GameObjectTrigger {
    std::string name;  // of the trigger, and of the state in which it is not needed
    std::vector<ObjectRef> targets;
};
BOOST_DESCRIBE_STRUCT(GameObjectTrigger, (), (name, targets))

struct GameObjectShake {
    std::string name;
    float value = 1;  // of trauma
    std::vector<ObjectRef> targets;
};
BOOST_DESCRIBE_STRUCT(GameObjectShake, (), (name, value, targets))

// Set twice, both overrides remember themselves.
struct GameObjectSortingOverride {
    void SetSorting();
    void ResetSorting();

    std::optional<std::string> OverrideSortingLayerName;
    ObjectRef Target;

    std::optional<std::string> _defaultSortingLayerName;
};
BOOST_DESCRIBE_STRUCT(GameObjectSortingOverride, (), (OverrideSortingLayerName, Target))

struct GameObjectMaterialOverride {
    enum class Types { Default, Spine, SpineSlot };  // of a renderer, of all slots of a rig, of the one named
    BOOST_DESCRIBE_NESTED_ENUM(Types, Default, Spine, SpineSlot)

    void SetMaterial();
    void ResetMaterial();
    void SetSpineMaterial(const std::shared_ptr<Engine::Material>& material) const;
    void SetSpineSlotMaterial(const std::string& slotName,
                              const std::shared_ptr<Engine::Material>& material) const;

    std::string name;
    Types Type = Types::Default;
    bool spine = false;  // it is reset on the slots
    std::shared_ptr<Engine::Material> overrideMaterial;
    ObjectRef target;

    std::optional<std::shared_ptr<Engine::Material>> defaultMaterial;  // a renderer may have had none
};
BOOST_DESCRIBE_STRUCT(GameObjectMaterialOverride, (), (name, Type, spine, overrideMaterial, target))

// After its time, one list of the rig's events of that name is run.
struct GameObjectWaitEvent : RampHolder {
    enum class Types {
        None,
        AudioEvent,
        ParticleAttachment,
        PrefabAttachment,
        ObjectEvent,
        MaterialOverride,
        ShowLayer,
        HideLayer,
        SortingOverride
    };
    BOOST_DESCRIBE_NESTED_ENUM(Types, None, AudioEvent, ParticleAttachment, PrefabAttachment, ObjectEvent,
                               MaterialOverride, ShowLayer, HideLayer, SortingOverride)

    std::string name;
    Types Type = Types::None;
    float duration = 1;
};
BOOST_DESCRIBE_STRUCT(GameObjectWaitEvent, (), (name, Type, duration))

struct GameObjectAudioEvent {
    enum class Types { OneShot, Music, LoopedSfx };
    BOOST_DESCRIBE_NESTED_ENUM(Types, OneShot, Music, LoopedSfx)

    void Play() const;

    std::string audioName;
    Types Type = Types::OneShot;
    bool mute = false;
    std::vector<std::shared_ptr<AudioEvent>> Events;
};
BOOST_DESCRIBE_STRUCT(GameObjectAudioEvent, (), (audioName, Type, mute, Events))

// What particle effects and other copies have in common.
struct GameObjectAttachment {
    void AssignID();

    std::string name;
    ObjectRef AttachTo;
    Engine::Vector3 Offset;

    std::string id;  // of the copy that was made last
};
BOOST_DESCRIBE_STRUCT(GameObjectAttachment, (), (name, AttachTo, Offset))

struct ParticleAttachment : GameObjectAttachment {
    enum class Types { Spawn, Destoy };  // the second removes all children of `AttachTo`, whoever made them
    BOOST_DESCRIBE_NESTED_ENUM(Types, Spawn, Destoy)

    Types Type = Types::Spawn;
    ObjectRef Particle;
    std::string layer;      // a sorting layer, and an object layer if a camera names one so
    std::string cullLayer;  // its parent's layer comes first
    int SortingOrder = 0;
    bool Override = false;  // of the particles' size
    float StartSize = Effects::kWorldUnit;
    float LifeSpan = -1;
    Engine::Color color;
};
BOOST_DESCRIBE_STRUCT(ParticleAttachment, (GameObjectAttachment),
                      (Type, Particle, layer, cullLayer, SortingOrder, Override, StartSize, LifeSpan, color))

struct PrefabAttachment : GameObjectAttachment {
    enum class Types { Child, Sibling };
    BOOST_DESCRIBE_NESTED_ENUM(Types, Child, Sibling)

    Types Type = Types::Child;
    ObjectRef Prefab;
    std::shared_ptr<Engine::Material> overrideMaterial;
    bool persist = false;       // a rig does not list such a sibling, and so never destroys it
    bool keepSettings = false;  // a rig leaves such a sibling at the top of the scene
};
BOOST_DESCRIBE_STRUCT(PrefabAttachment, (GameObjectAttachment),
                      (Type, Prefab, overrideMaterial, persist, keepSettings))

}  // namespace Slots
