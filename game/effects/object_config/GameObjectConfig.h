#pragma once

#include "game/audio/AudioEventSet.h"
#include "game/effects/object_config/GameObjectDataConfig.h"
#include "game/effects/object_config/GameObjectItems.h"
#include "game/effects/particles/ParticleTransform.h"

namespace Slots {

// The lists that states and events both have.
struct GameObjectItemLists {
    std::vector<ObjectRef> HideObjects;
    std::vector<ObjectRef> ShowObjects;  // their animators play "OnShow"
    std::vector<GameObjectFade> FadeObjects;
    std::vector<ParticleAttachment> ParticleAttachments;
    std::vector<Slots::PrefabAttachment> PrefabAttachment;
    std::vector<GameObjectAudioEvent> AudioEvents;
    std::vector<GameObjectMaterialOverride> MaterialOverrides;
    std::vector<GameObjectSortingOverride> SortingOverrides;
};
BOOST_DESCRIBE_STRUCT(GameObjectItemLists, (),
                      (HideObjects, ShowObjects, FadeObjects, ParticleAttachments, PrefabAttachment,
                       AudioEvents, MaterialOverrides, SortingOverrides))

struct GameObjectConfigState : GameObjectItemLists {
    enum class Types {
        Default,
        OnState,  // is also set when the animator of `StateObject` enters a state of its name
        OnStart,  // has the state "OnStart" set at the set-up
        Toggle    // is applied and undone by turns; "On" and "Off" follow the animator
    };
    BOOST_DESCRIBE_NESTED_ENUM(Types, Default, OnState, OnStart, Toggle)
    // What follows its items: the particles of the events "Special" or "Data", or the events `EventName`.
    enum class Events { None, Special, SetState, Data };
    BOOST_DESCRIBE_NESTED_ENUM(Events, None, Special, SetState, Data)

    std::string StateName;
    Types Type = Types::Default;
    ObjectRef StateObject;  // none: the handler's
    bool initialState = false;
    bool singular = false;    // it loses its name once it has been applied
    bool persistent = false;  // the animator is still watched after that
    bool isOn = false;        // of a toggle
    std::string EventName;
    Events Event = Events::None;
};
BOOST_DESCRIBE_STRUCT(GameObjectConfigState, (GameObjectItemLists),
                      (StateName, Type, StateObject, initialState, singular, persistent, isOn, EventName,
                       Event))

struct GameObjectConfigEvent : GameObjectItemLists {
    enum class Types {
        None,
        Selected,
        Special,
        SetState,  // then sets the state of its own name on `Target`
        Decorate   // lets a `GameObjectDecorator` work
    };
    BOOST_DESCRIBE_NESTED_ENUM(Types, None, Selected, Special, SetState, Decorate)

    std::string EventName;
    bool singular = false;
    Types Type = Types::None;
    ObjectRef Target;
    std::vector<GameObjectTrigger> TriggerObjects;
    std::vector<ParticleTransform> ParticleTransforms;  // those of "OnParticleAdd" shape every new effect
    std::vector<GameObjectShake> ShakeObjects;
};
BOOST_DESCRIBE_STRUCT(GameObjectConfigEvent, (GameObjectItemLists),
                      (EventName, singular, Type, Target, TriggerObjects, ParticleTransforms, ShakeObjects))

// An object's named states and events, for the `GameObjectConfigHandler` beside it. Several may share a name,
// and then all apply, in this order.
//
//     "GameObjectConfig": {
//         "States": [{"StateName": "Won", "HideObjects": "Lid", "ShowObjects": ["Gold", "Glow"]}],
//         "Events": [{"EventName": "Grand", "ParticleAttachments": {"Particle": "@CoinBurst"}}],
//         "Data": [{"name": "Amount", "Type": "Score", "target": "AmountText"}]},
//     "GameObjectConfigHandler": {}
class GameObjectConfig : public Engine::Component {
public:
    std::vector<GameObjectConfigState> States;
    std::vector<GameObjectConfigEvent> Events;
    std::vector<GameObjectDataConnection> Data;

    bool Disabled = false;  // the handler ignores it meanwhile
    bool DisableAfterStart = false;
    bool Special = false;  // each set-up fires the events "Special"
    std::shared_ptr<Engine::Material> overrideMaterial;
    std::shared_ptr<AudioEventSet> aes;

    AUTHORED(GameObjectConfig, States, Events, Data, Disabled, DisableAfterStart, Special, overrideMaterial,
             aes)
};

}  // namespace Slots
