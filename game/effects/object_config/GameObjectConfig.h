#pragma once

#include "game/audio/AudioEventSet.h"
#include "game/effects/object_config/GameObjectDataConfig.h"
#include "game/effects/object_config/GameObjectItems.h"
#include "game/effects/particles/ParticleTransform.h"

namespace Slots {

// The lists of actions that states and events have in common.
struct GameObjectItemLists {
    std::vector<ObjectRef> HideObjects;
    std::vector<ObjectRef> ShowObjects;  // also plays "OnShow" on their animators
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
        OnState,  // is also set when the animator of `StateObject` enters the state of the same name
        OnStart,  // sets the state "OnStart" during the set-up
        Toggle    // is applied and undone alternately; toggles named "On" and "Off" follow the animator
    };
    BOOST_DESCRIBE_NESTED_ENUM(Types, Default, OnState, OnStart, Toggle)
    // What happens after the actions of the state: `Special` and `Data` spawn the particles of the events
    // with these names, and `SetState` fires the events `EventName`.
    enum class Events { None, Special, SetState, Data };
    BOOST_DESCRIBE_NESTED_ENUM(Events, None, Special, SetState, Data)

    std::string StateName;
    Types Type = Types::Default;
    ObjectRef StateObject;  // the handler's object if not set
    bool initialState = false;
    bool singular = false;    // can be applied only once, because it then loses its name
    bool persistent = false;  // the animator is still watched after the state was applied
    bool isOn = false;        // the current position of a toggle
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
        SetState,  // afterwards sets the state of the same name on `Target`
        Decorate   // used by a `GameObjectDecorator`
    };
    BOOST_DESCRIBE_NESTED_ENUM(Types, None, Selected, Special, SetState, Decorate)

    std::string EventName;
    bool singular = false;
    Types Type = Types::None;
    ObjectRef Target;
    std::vector<GameObjectTrigger> TriggerObjects;
    // The transforms of the events "OnParticleAdd" are applied to every new effect.
    std::vector<ParticleTransform> ParticleTransforms;
    std::vector<GameObjectShake> ShakeObjects;
};
BOOST_DESCRIBE_STRUCT(GameObjectConfigEvent, (GameObjectItemLists),
                      (EventName, singular, Type, Target, TriggerObjects, ParticleTransforms, ShakeObjects))

// The named states and events of an object, for the `GameObjectConfigHandler` beside it. If several have the
// same name, all of them are applied, in their order.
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

    bool Disabled = false;  // while true, the handler ignores the configuration
    bool DisableAfterStart = false;
    bool Special = false;  // each set-up fires the events "Special"
    std::shared_ptr<Engine::Material> overrideMaterial;
    std::shared_ptr<AudioEventSet> aes;

    AUTHORED(GameObjectConfig, States, Events, Data, Disabled, DisableAfterStart, Special, overrideMaterial,
             aes)
};

}  // namespace Slots
