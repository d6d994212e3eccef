/*
 * Provides components for start and test scenes, which trace scene changes and object lifetimes in
 * the developer log and lead on to the loading scene. The component for attaching a debugger
 * creates the scene logger on a child object as soon as it is created itself, so the logger has
 * subscribed by the time `GotoLoadingView` requests the next scene. The component for rewarded
 * videos writes its steps to a label and requests the same loading scene when it starts.
 */
#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/content/BundleManager.h"
#include "game/core/text/Format.h"
#include "game/debug/samples/DeveloperLog.h"
#include "game/state/MasterSceneNames.h"

namespace Slots {

using Engine::Component;

// Logs every change of scene from now on.
class ZeroSceneShowSceneChanges : public Component {
public:
    void OnCreated() override {
        // The logger has to outlive the scene that created it, or the log would end with the first
        // change of scene.
        Engine::TheScenes().KeepAcrossScenes(Host());
        // The first activeSceneChanged message needs this name as the scene that was left.
        _active = Engine::TheScenes().ActiveName();
        Engine::TheScenes().Loaded.Add(this, &ZeroSceneShowSceneChanges::OnLoaded);
        Engine::TheScenes().Unloaded.Add(this, [](const std::string& name) {
            LogForDeveloper(Format("SceneManager.sceneUnloaded( '{0}'", name));
        });
    }

private:
    void OnLoaded(const std::string& name) {
        // A loaded scene that is also the active one has taken over; otherwise it was added beside
        // the active scene, and `_active` stays as it is.
        const bool isAlone = Engine::TheScenes().ActiveName() == name;
        // `std::exchange` stores the new name and returns the old one: a change from A to B logs A
        // and B, and keeps B for the next change.
        if (isAlone)
            LogForDeveloper(
                Format("SceneManager.activeSceneChanged( '{0}', '{1}'", std::exchange(_active, name), name));
        LogForDeveloper(Format("SceneManager.sceneLoaded( '{0}', '{1}'", name, isAlone ? "Alone" : "Added"));
    }

    std::string _active;
};
DESCRIBED(ZeroSceneShowSceneChanges, Component);

// Clears the caches, and waits until a developer has attached a debugger and starts loading the game.
class ZeroSceneForAttachingDebugger : public Component {
public:
    void OnCreated() override {
        BundleManager::CleanCachedFiles();
        Host().AddChild("ZeroSceneShowSceneChanges").Add<ZeroSceneShowSceneChanges>();
    }

private:
    void GotoLoadingView() {
        for (const auto& object : ToSetInactive) object->SetActive(false);
        Engine::TheScenes().Load(MasterSceneNames::s_LoadingView);
    }

    std::vector<Engine::Ref<Engine::SceneObject>> ToSetInactive;

    AUTHORED(ZeroSceneForAttachingDebugger, ToSetInactive, GotoLoadingView)
};
DESCRIBED(ZeroSceneForAttachingDebugger, Component);

// The start of a test of rewarded videos: shows the steps of the test, and then loads the game.
class TestingV4VCOperation : public Component {
public:
    void OnStarted() override {
        buttonPlay->OnClick().Add(this, &TestingV4VCOperation::PlayButtonPressed);
        buttonPlay->SetInteractable(false);
        output("TestingV4VCOperation.Start(): Begin...\n");
        output("TestingV4VCOperation.Start(): Waiting for AdParams\n");
        output("TestingV4VCOperation.Start(): AdParams ready...\n");
        Engine::TheScenes().Load(MasterSceneNames::s_LoadingView);
        buttonPlay->SetInteractable(true);
    }

private:
    // Appends to the text that is already on the label, so the earlier steps stay readable.
    void output(const std::string& s) { textOutput->SetText(textOutput->Text() + s); }
    void PlayButtonPressed() { output("PlayButtonPressed\n"); }

    Engine::Ref<Engine::Label> textOutput;
    Engine::Ref<Engine::Button> buttonPlay;

    AUTHORED(TestingV4VCOperation, textOutput, buttonPlay)
};
DESCRIBED(TestingV4VCOperation, Component);

// Logs when its object is enabled and disabled.
class DebugLifetimeScript : public Component {
public:
    void OnEnabled() override { LogForDeveloper("I am Alive: " + Host().Name()); }
    void OnDisabled() override { LogForDeveloper("Dead I am: " + Host().Name()); }
};
DESCRIBED(DebugLifetimeScript, Component);

}  // namespace Slots
