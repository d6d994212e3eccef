// Small components that authored scenes connect through their events. Used by content only.
#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/core/device/DeviceManager.h"

namespace Slots {

using Engine::Component;
using Engine::OptionalRef;
using Engine::Ref;
using Engine::SceneObject;

class CreateObject : public Component {
public:
    void Create() { Engine::Content::Copy(*_objectToCreate, _parentToInstantiateTo); }

private:
    Ref<SceneObject> _objectToCreate;
    OptionalRef<SceneObject> _parentToInstantiateTo;  // null for the top of the scene
    AUTHORED(CreateObject, _objectToCreate, _parentToInstantiateTo, Create)
};
DESCRIBED(CreateObject, Component);

class DestroyObject : public Component {
public:
    void DestroySceneObject(Ref<SceneObject> object) { Engine::Destroy(object.Get()); }

private:
    AUTHORED(DestroyObject, DestroySceneObject)
};
DESCRIBED(DestroyObject, Component);

// Reports the end of an animation. Content has to mark the state that plays it with a
// SimpleStateMachineBehavior.
class TimelineCompletedPlaying : public Component {
public:
    void OnStarted() override {
        if (!_director) return;
        for (auto* played : _director->GetBehaviours<Engine::SimpleStateMachineBehavior>())
            played->StateExit.Add(this, [this](const Engine::StateInfo&) { _finishedPlaying(); });
    }

private:
    OptionalRef<Engine::Animator> _director;
    Engine::Event<> _finishedPlaying;
    AUTHORED(TimelineCompletedPlaying, _director, _finishedPlaying)
};
DESCRIBED(TimelineCompletedPlaying, Component);

// Shows the version of the game, which the support asks for.
class GameVersionIdentifier : public Component {
public:
    void OnStarted() override {
        if (_textDisplay) _textDisplay->SetText(_prefix + DeviceManager::BundleVersion().ToString());
    }

private:
    OptionalRef<Engine::Label> _textDisplay;
    std::string _prefix;
    AUTHORED(GameVersionIdentifier, _textDisplay, _prefix)
};
DESCRIBED(GameVersionIdentifier, Component);

}  // namespace Slots
