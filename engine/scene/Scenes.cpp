/*
 * Loads, activates and unloads scenes, which are child nodes of the world's root. `Load` and
 * `Unload` only put down requests, and `Step` carries them out between frames: it drops the scenes
 * to be unloaded, then builds each requested one and activates it once that is allowed. The
 * persistent holder lies beside the scenes, but is left out of look-ups and survives each change.
 */
#include "engine/scene/Scenes.h"

#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"

namespace Engine {

constexpr float kBuilt = 0.9f;  // the progress of a scene that only waits for its activation

Scenes& TheScenes() {
    static Scenes scenes;
    return scenes;
}

std::shared_ptr<SceneLoading> Scenes::Load(std::string_view name, SceneMode mode) {
    auto loading = std::make_shared<SceneLoading>();
    loading->_name = name;
    loading->_mode = mode;
    // Nothing is looked up yet, so an unknown name also gets a handle, which is done after the
    // failure in `Step`.
    _loading.push_back(loading);
    return loading;
}

bool Scenes::Exists(std::string_view name) { return Resources::Find("scenes", name); }

bool Scenes::IsLeaving() const {
    return _left || std::ranges::any_of(_loading, [](const auto& loading) {
               return loading->_mode == SceneMode::Alone && loading->_allowed;
           });
}

// A scene whose activation is not allowed yet does not delay later ones.
void Scenes::Step() {
    // The list is taken out first, so an `Unload` from a hook or listener waits for the next step.
    // The name is looked up again because the scene may have gone since.
    for (const std::string& name : std::exchange(_leaving, {}))
        if (SceneObject* scene = Find(name)) Drop(*scene);
    // A copy, since listeners may call `Load` and the loop erases from `_loading`.
    const auto asked = _loading;
    for (const auto& loading : asked) {
        // Built only once. A scene that waits for its permission is kept in `_built` over the
        // frames.
        if (!loading->_built) try {
                ResourceFile* file = Resources::Find("scenes", loading->_name);
                if (!file) throw std::runtime_error("there is none");
                loading->_built = Content::BuildScene(*file);
                loading->_progress = kBuilt;
            } catch (const std::exception& e) {
                LogError("The scene \"" + loading->_name + "\" cannot be loaded: " + e.what());
                loading->_done = true;
                // The announced change will not come, so `IsLeaving` must not stay true because of
                // it.
                _left = nullptr;
                std::erase(_loading, loading);
                continue;
            }
        if (!loading->_allowed) continue;
        // Erased before the activation, so `IsChanging` no longer counts this scene when `Loaded`
        // is raised.
        std::erase(_loading, loading);
        Activate(*loading);
    }
}

void Scenes::Activate(SceneLoading& loading) {
    SceneObject& root = TheWorld().Root();
    if (loading._mode == SceneMode::Alone) {
        // Collected first, because `Drop` changes the root's children, and its hooks may destroy
        // further scenes of the list.
        std::vector<Ref<SceneObject>> leaving;
        for (const auto& scene : root.Children())
            if (scene.get() != _persistent) leaving.emplace_back(scene.get());
        for (const auto& scene : leaving)
            if (scene) Drop(*scene);
    }
    // Set before `AddChild`, which runs hooks: these must already see the scene as a holder, and
    // find it through `Active` if it becomes the active one.
    loading._built->_isScene = true;
    SceneObject* scene = loading._built.get();
    if (loading._mode == SceneMode::Alone || !_active) _active = scene;
    root.AddChild(std::move(loading._built));
    loading._progress = 1;
    loading._done = true;
    Loaded(loading._name);
}

void Scenes::Unload(std::string_view name) {
    if (!Find(name)) return LogWarning("The scene \"" + std::string(name) + "\" is not loaded");
    _leaving.emplace_back(name);
}

SceneObject* Scenes::Find(std::string_view name) const {
    for (const auto& scene : TheWorld().Root().Children())
        if (scene->Name() == name && scene.get() != _persistent) return scene.get();
    return nullptr;
}

void Scenes::Drop(SceneObject& scene) {
    // Copied, because the scene and its name are deleted before the listeners are told.
    const std::string name = scene.Name();
    TheWorld().DestroyNow(scene);
    Unloaded(name);
}

// Unlike `Active`, this creates no holder when there is none.
std::string Scenes::ActiveName() const { return _active ? _active->Name() : ""; }

std::vector<std::string> Scenes::Names() const {
    std::vector<std::string> names;
    for (const auto& scene : TheWorld().Root().Children())
        if (scene.get() != _persistent) names.push_back(scene->Name());
    return names;
}

bool Scenes::IsLoaded(std::string_view name) const { return Find(name); }

SceneObject& Scenes::Active() {
    // Objects can thus be created before the first scene is loaded. The holder has an empty name
    // and is dropped like a scene by the next `Alone` load.
    if (!_active) _active = &AddHolder("");
    return *_active;
}

SceneObject& Scenes::Persistent() {
    if (!_persistent) _persistent = &AddHolder("Persistent");
    return *_persistent;
}

SceneObject& Scenes::AddHolder(const char* name) {
    auto holder = std::make_unique<SceneObject>(name);
    holder->_isScene = true;
    SetAnchors(holder->place, "fill");
    return TheWorld().Root().AddChild(std::move(holder));
}

void Scenes::KeepAcrossScenes(SceneObject& object) {
    // The whole tree up to the top of its scene moves, not just the object. One that is there
    // already is left alone.
    SceneObject* top = &object;
    while (top->Parent()) top = top->Parent();
    if (top->_parent != _persistent) top->SetParent(&Persistent(), Reparent::KeepLocalPlace);
}

void Scenes::Reset() {
    _loading.clear();
    _leaving.clear();
    // `World::Reset` calls this after it has destroyed the scenes, so only references are cleared
    // here.
    _active = _persistent = _left = nullptr;
}

}  // namespace Engine
