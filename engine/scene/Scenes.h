#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

enum class SceneMode { Alone, Added };  // alone: all other scenes are unloaded

// A scene that is being loaded. It ends at nine tenths until its activation is allowed.
class SceneLoading {
public:
    float Progress() const { return _progress; }
    bool IsDone() const { return _done; }
    bool HasFailed() const { return _failed; }
    void AllowActivation(bool allow) { _allowed = allow; }

private:
    friend class Scenes;
    std::string _name;
    SceneMode _mode = SceneMode::Alone;
    std::unique_ptr<SceneObject> _built;
    float _progress = 0;
    bool _allowed = true, _done = false, _failed = false;
};

// The scenes that are loaded, and the change from one to the next. A change takes place between two frames:
// whoever asks for it can still finish what it is doing.
class Scenes {
public:
    std::shared_ptr<SceneLoading> Load(std::string_view name, SceneMode mode = SceneMode::Alone);
    void Unload(std::string_view name);  // one that was added
    static bool Exists(std::string_view name);

    std::string ActiveName() const;  // of the scene that new objects come into
    std::vector<std::string> Names() const;
    bool IsLoaded(std::string_view name) const;
    bool IsChanging() const { return !_loading.empty() || !_leaving.empty(); }

    // A scene that is on its way out takes no presses: from the moment that another is to take its place, or
    // earlier if somebody says so, because a curtain closes first.
    bool IsLeaving() const;
    void BeginToLeave() { _left = &Active(); }

    Event<const std::string&> Loaded;
    Event<const std::string&> Unloaded;  // also for scenes that were added

    // The object with all below it goes to the top and outlives every change of scene.
    void KeepAcrossScenes(SceneObject& object);
    SceneObject& Active();  // holds the objects of the active scene
    SceneObject& Persistent();

    void Step();  // by the frame loop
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
