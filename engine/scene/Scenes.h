#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

enum class SceneMode { Alone, Added };  // `Alone` unloads all other scenes

// A scene that is being loaded. Its progress stops at 0.9 until the activation is allowed.
class SceneLoading {
public:
    float Progress() const { return _progress; }
    bool IsDone() const { return _done; }
    void AllowActivation(bool allow) { _allowed = allow; }

private:
    friend class Scenes;
    std::string _name;
    SceneMode _mode = SceneMode::Alone;
    std::unique_ptr<SceneObject> _built;
    float _progress = 0;
    bool _allowed = true, _done = false;
};

// The loaded scenes, and the change from one to the next. Scenes change between two frames, so the code that
// asks for it can finish its work.
class Scenes {
public:
    std::shared_ptr<SceneLoading> Load(std::string_view name, SceneMode mode = SceneMode::Alone);
    void Unload(std::string_view name);  // for scenes that were added
    static bool Exists(std::string_view name);

    std::string ActiveName() const;  // of the scene that gets new objects
    std::vector<std::string> Names() const;
    bool IsLoaded(std::string_view name) const;
    bool IsChanging() const { return !_loading.empty() || !_leaving.empty(); }

    // True once another scene is to take the place of this one, or when it was announced earlier, because a
    // curtain closes first. Touches are then ignored.
    bool IsLeaving() const;
    void BeginToLeave() { _left = &Active(); }

    Event<const std::string&> Loaded;
    Event<const std::string&> Unloaded;  // also for scenes that were added

    // Moves the object, with all below it, out of its scene, so that it outlives every change of scene.
    void KeepAcrossScenes(SceneObject& object);
    SceneObject& Active();  // holds the objects of the active scene
    SceneObject& Persistent();

    void Step();  // called by the frame loop
    void Reset();

private:
    void Activate(SceneLoading& loading);
    SceneObject* Find(std::string_view name) const;
    void Drop(SceneObject& scene);
    SceneObject& AddHolder(const char* name);

    std::vector<std::shared_ptr<SceneLoading>> _loading;
    std::vector<std::string> _leaving;
    Ref<SceneObject> _active, _persistent, _left;
};
Scenes& TheScenes();

}  // namespace Engine
