#pragma once

#include "game/effects/object_config/GameObjectConfig.h"

namespace Slots {

// A particle effect on a bone.
struct SpineParticleAttachment {
    std::string BoneName;
    std::string SlotName;  // only in states: the effect is drawn at the depth of this slot
    ObjectRef Particle;
    // True if the particles' size is replaced: in a state by that of the handler, in an event by `StartSize`.
    bool Override = false;
    float StartSize = Effects::kWorldUnit;
    std::string layer;  // this member and the next two are used in events only
    int SortingOrder = 0;
    Engine::Color color;
};
BOOST_DESCRIBE_STRUCT(SpineParticleAttachment, (),
                      (BoneName, SlotName, Particle, Override, StartSize, layer, SortingOrder, color))

struct SpineBoneTransform {
    std::string BoneName;
    float angle = 0;
    Engine::Vector3 scale;
};
BOOST_DESCRIBE_STRUCT(SpineBoneTransform, (), (BoneName, angle, scale))

// The lists of actions that a rig's states and events have in common.
struct SpineItemLists {
    std::vector<std::string> HideLayers, ShowLayers;  // names of slots
    std::vector<SpineParticleAttachment> ParticleAttachment;
    std::vector<GameObjectMaterialOverride> MaterialOverrides;  // apply to the rig if they have no target
    std::vector<GameObjectSortingOverride> SortingOverrides;    // apply to the rig if they have no target
    std::vector<GameObjectWaitEvent> WaitEvents;
};
BOOST_DESCRIBE_STRUCT(SpineItemLists, (),
                      (HideLayers, ShowLayers, ParticleAttachment, MaterialOverrides, SortingOverrides,
                       WaitEvents))

struct SpineObjectState : SpineItemLists {
    std::string StateName;
    bool initialState = false;  // the first state with this flag is set at the start
    std::vector<SpineBoneTransform> BoneTransforms;
};
BOOST_DESCRIBE_STRUCT(SpineObjectState, (SpineItemLists), (StateName, initialState, BoneTransforms))

// Each list is run by its own function of `SpineEventHandler`.
struct SpineObjectEvent : SpineItemLists {
    std::string EventName;
    std::string SetTrigger;  // a trigger of the animator
    std::vector<std::shared_ptr<AudioEvent>> AudioEvents;
    std::vector<Slots::PrefabAttachment> PrefabAttachment;
    std::vector<GameObjectConfigEvent> ObjectEvents;
    // The transforms of the events "OnParticleAdd" are applied to every new effect.
    std::vector<ParticleTransform> ParticleTransforms;
};
BOOST_DESCRIBE_STRUCT(SpineObjectEvent, (SpineItemLists),
                      (EventName, SetTrigger, AudioEvents, PrefabAttachment, ObjectEvents,
                       ParticleTransforms))

// The named states and events of a rig, for the `SpineEventHandler` beside it. Several can have the same
// name.
class SpineObjectConfig : public Engine::Component {
public:
    std::vector<SpineObjectState> States;
    std::vector<SpineObjectEvent> Events;
    // If true, a state is also set when the animator enters the state of the same name.
    bool CheckAnimator = false;

    AUTHORED(SpineObjectConfig, States, Events, CheckAnimator)
};

}  // namespace Slots
