#pragma once

#include "game/effects/object_config/GameObjectConfig.h"

namespace Slots {

// A particle effect on a bone.
struct SpineParticleAttachment {
    std::string BoneName;
    std::string SlotName;  // of a state's effect: it is drawn where that slot is
    ObjectRef Particle;
    bool Override = false;  // of the particles' size: in a state by the handler's, in an event by this one
    float StartSize = Effects::kWorldUnit;
    std::string layer;  // these three in events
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

// The lists that a rig's states and events both have.
struct SpineItemLists {
    std::vector<std::string> HideLayers, ShowLayers;  // slots
    std::vector<SpineParticleAttachment> ParticleAttachment;
    std::vector<GameObjectMaterialOverride> MaterialOverrides;  // without a target, of the rig
    std::vector<GameObjectSortingOverride> SortingOverrides;    // likewise
    std::vector<GameObjectWaitEvent> WaitEvents;
};
BOOST_DESCRIBE_STRUCT(SpineItemLists, (),
                      (HideLayers, ShowLayers, ParticleAttachment, MaterialOverrides, SortingOverrides,
                       WaitEvents))

struct SpineObjectState : SpineItemLists {
    std::string StateName;
    bool initialState = false;  // the first such one is set at the start
    std::vector<SpineBoneTransform> BoneTransforms;
};
BOOST_DESCRIBE_STRUCT(SpineObjectState, (SpineItemLists), (StateName, initialState, BoneTransforms))

// Each of its lists is run by an operation of its own.
struct SpineObjectEvent : SpineItemLists {
    std::string EventName;
    std::string SetTrigger;  // of the animator
    std::vector<std::shared_ptr<AudioEvent>> AudioEvents;
    std::vector<Slots::PrefabAttachment> PrefabAttachment;
    std::vector<GameObjectConfigEvent> ObjectEvents;
    std::vector<ParticleTransform> ParticleTransforms;  // those of "OnParticleAdd" shape new effects
};
BOOST_DESCRIBE_STRUCT(SpineObjectEvent, (SpineItemLists),
                      (EventName, SetTrigger, AudioEvents, PrefabAttachment, ObjectEvents,
                       ParticleTransforms))

// A rig's named states and events, for the `SpineEventHandler` beside it. Several may share a name.
class SpineObjectConfig : public Engine::Component {
public:
    std::vector<SpineObjectState> States;
    std::vector<SpineObjectEvent> Events;
    bool CheckAnimator = false;  // a state is also set when the animator enters one of its name

    AUTHORED(SpineObjectConfig, States, Events, CheckAnimator)
};

}  // namespace Slots
