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

// The actions that states and events can contain, as authors list them. An action whose target is missing
// does nothing.
namespace Slots {

using ObjectRef = Engine::Ref<Engine::SceneObject>;

// Holds the ramp that was started last for a record.
class RampHolder {
public:
    const std::shared_ptr<AnimFloat>& GetAnimFloat() const { return animFloat; }  // may be null
    void SetAnimFloat(std::shared_ptr<AnimFloat> ramp) { animFloat = std::move(ramp); }

private:
    std::shared_ptr<AnimFloat> animFloat;
};

struct GameObjectFade : RampHolder {
    // From 0 to 1, from 1 to 0, or from `floatStart` to `floatTarget`.
    enum class Types { FadeIn, FadeOut, FadeTarget };
    BOOST_DESCRIBE_NESTED_ENUM(Types, FadeIn, FadeOut, FadeTarget)
    enum class FadeTypes { Canvas, Alpha, Color, Float };  // the property that changes
    BOOST_DESCRIBE_NESTED_ENUM(FadeTypes, Canvas, Alpha, Color, Float)
    // Where the property is: in a group, in a renderer's material, or in an image's material.
    enum class RenderTypes { Canvas, Material, Image };
    BOOST_DESCRIBE_NESTED_ENUM(RenderTypes, Canvas, Material, Image)
    enum class MaterialTypes { Shared, Split };
    BOOST_DESCRIBE_NESTED_ENUM(MaterialTypes, Shared, Split)

    std::string name;
    Types Type = Types::FadeIn;
    FadeTypes FadeType = FadeTypes::Canvas;
    RenderTypes RenderType = RenderTypes::Canvas;
    MaterialTypes MaterialType = MaterialTypes::Shared;
    bool spine = false;  // has no effect: all materials have their alpha in "_Color"
    ObjectRef target;
    float duration = 1, floatStart = 0, floatTarget = 0.5f;
    AnimColor animColor;  // has its own duration, and names the shader property of a `Float` fade
};
BOOST_DESCRIBE_STRUCT(GameObjectFade, (),
                      (name, Type, FadeType, RenderType, MaterialType, spine, target, duration, floatStart,
                       floatTarget, animColor))

struct GameObjectTrigger {
    // The name of the trigger; it is not set if the animator is already in the state of this name.
    std::string name;
    std::vector<ObjectRef> targets;
};
BOOST_DESCRIBE_STRUCT(GameObjectTrigger, (), (name, targets))

struct GameObjectShake {
    std::string name;
    float value = 1;  // the trauma to add (see `Shake`)
    std::vector<ObjectRef> targets;
};
BOOST_DESCRIBE_STRUCT(GameObjectShake, (), (name, value, targets))

// Both overrides store the original value when they are set. If they are set twice, they store their own
// value, and a reset no longer restores the original.
struct GameObjectSortingOverride {
    void SetSorting();
    void ResetSorting();

    std::optional<std::string> OverrideSortingLayerName;
    ObjectRef Target;

    std::optional<std::string> _defaultSortingLayerName;
};
BOOST_DESCRIBE_STRUCT(GameObjectSortingOverride, (), (OverrideSortingLayerName, Target))

struct GameObjectMaterialOverride {
    // Replaces the material of a renderer, of all slots of a rig, or of the named slot.
    enum class Types { Default, Spine, SpineSlot };
    BOOST_DESCRIBE_NESTED_ENUM(Types, Default, Spine, SpineSlot)

    void SetMaterial();
    void ResetMaterial();
    void SetSpineMaterial(const std::shared_ptr<Engine::Material>& material) const;
    void SetSpineSlotMaterial(const std::string& slotName,
                              const std::shared_ptr<Engine::Material>& material) const;

    std::string name;
    Types Type = Types::Default;
    bool spine = false;  // a reset also applies to the slots
    std::shared_ptr<Engine::Material> overrideMaterial;
    ObjectRef target;

    // The inner pointer is null if the renderer had no material.
    std::optional<std::shared_ptr<Engine::Material>> defaultMaterial;
};
BOOST_DESCRIBE_STRUCT(GameObjectMaterialOverride, (), (name, Type, spine, overrideMaterial, target))

// When the time is over, runs one kind of list of the rig's events with this name.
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

// The members that particle effects and other copies have in common.
struct GameObjectAttachment {
    void AssignID();

    std::string name;
    ObjectRef AttachTo;
    Engine::Vector3 Offset;

    std::string id;  // identifies the copy that was made last
};
BOOST_DESCRIBE_STRUCT(GameObjectAttachment, (), (name, AttachTo, Offset))

struct ParticleAttachment : GameObjectAttachment {
    // `Destoy` removes all children of `AttachTo`, even those that were not attached here.
    enum class Types { Spawn, Destoy };
    BOOST_DESCRIBE_NESTED_ENUM(Types, Spawn, Destoy)

    Types Type = Types::Spawn;
    ObjectRef Particle;
    std::string layer;      // a sorting layer; also an object layer if a camera shows one of this name
    std::string cullLayer;  // used only if the parent has no layer
    int SortingOrder = 0;
    bool Override = false;  // true if `StartSize` replaces the particles' size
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
    // A sibling of this kind is not listed by the rig's handler, and so never destroyed by it.
    bool persist = false;
    bool keepSettings = false;  // a sibling of this kind stays at the top level of the scene
};
BOOST_DESCRIBE_STRUCT(PrefabAttachment, (GameObjectAttachment),
                      (Type, Prefab, overrideMaterial, persist, keepSettings))

}  // namespace Slots
