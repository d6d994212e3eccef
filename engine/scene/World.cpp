/*
 * Drives the frame and destroys what is doomed. Enabled components stand in `_running` for their
 * frame hooks and, until `OnStarted` was called, in `_starting`; each remembers its places there,
 * so it can leave without a search. `Frame` runs the hooks, routines and drawing in a fixed order
 * and leaves destruction and scene changes to the end. Hooks may enable, disable or doom
 * components at many points, so the loops go by index and leavers leave a null behind.
 */
#include "engine/scene/World.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/object/OfThisRun.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/MainThread.h"

namespace Engine {

World& TheWorld() {
    static World world;
    return world;
}

World::World() : _root(std::make_unique<SceneObject>("World")) {
    _root->_isScene = true;
    // Set by hand, because `Refresh` can keep a root without a parent active, but never switch it
    // on.
    _root->_activeInHierarchy = true;
    SetSize({1280, 720});
}

Vector World::Size() const { return _root->place.size; }
void World::SetSize(Vector size) { _root->place.size = size; }

SceneObject* World::Find(std::string_view path) {
    // Only the first match of each scene is looked at. If it is inactive, the search goes on in
    // the next scene.
    for (const auto& scene : _root->_children)
        if (SceneObject* found = scene->Find(path); found && found->IsActiveInHierarchy()) return found;
    return nullptr;
}

// ---- The frame ----

void World::Take(Component& component) {
    if (component.Has(kFrame | kAnimate | kLateFrame)) {
        component._runningPlace = _running.size();
        _running.push_back(&component);
    }
    if (component._started) return;
    component._startingPlace = _starting.size();
    _starting.push_back(&component);
}

void World::Leave(Component& component) {
    if (component.Has(kFrame | kAnimate | kLateFrame)) {
        // Not erased, because a loop over `_running` may be under way and would skip the component
        // that slides into its place.
        _running[component._runningPlace] = nullptr;
        _hasGaps = true;
    }
    if (!component._started) _starting[component._startingPlace] = nullptr;
}

void World::CloseGaps() {
    if (!std::exchange(_hasGaps, false)) return;
    std::erase(_running, nullptr);
    for (std::size_t i = 0; i < _running.size(); ++i) _running[i]->_runningPlace = i;
}

// Components that are enabled meanwhile start in the next frame.
void World::Start() {
    const std::size_t count = _starting.size();
    for (std::size_t i = 0; i < count; ++i) {
        Component* component = _starting[i];
        if (!component) continue;
        // Set before the hook: if the component is disabled inside it, `Leave` no longer touches
        // its entry in `_starting`.
        component->_started = true;
        component->Call("OnStarted", &Component::OnStarted);
    }
    // What was added during the loop moves to the front and is renumbered: after 3 starts, the
    // entries 3 and 4 become 0 and 1.
    _starting.erase(_starting.begin(), _starting.begin() + std::ptrdiff_t(count));
    for (std::size_t i = 0; i < _starting.size(); ++i)
        if (_starting[i]) _starting[i]->_startingPlace = i;
}

// Uses an index, and the count at the beginning: components that are enabled meanwhile have not started yet.
template <class Visit>
void World::ForEachRunning(Hooks hook, Visit visit) {
    for (std::size_t i = 0, count = _running.size(); i < count; ++i) {
        Component* component = _running[i];
        // A component that was enabled during `Start` is in `_running` already, but has to wait
        // for its own start.
        if (component && component->_started && component->Has(hook) && !IsHalted(*component))
            visit(*component);
    }
}

void World::Frame(float realSeconds) {
    // Comes first, because the routines compare the frame number to tell whether a pause began in
    // this frame.
    AdvanceTime(realSeconds);
    MainThread::RunPosted();
    if (input) input();

    Start();
    ForEachRunning(kFrame, [](Component& c) { c.Call("OnFrame", &Component::OnFrame); });
    _routines.StepFrame();
    ForEachRunning(kAnimate, [](Component& c) { c.Call("OnAnimate", &Component::OnAnimate, Time().delta); });
    ForEachRunning(kLateFrame, [](Component& c) { c.Call("OnLateFrame", &Component::OnLateFrame); });
    for (const auto step : BeforeDrawing()) step();
    if (draw) draw();
    _routines.StepEndOfFrame();
    // Doomed objects are still there while the frame is drawn. Scenes change after that, and the
    // gaps are closed last, when no loop runs over `_running`.
    DestroyDoomed();
    TheScenes().Step();
    CloseGaps();
    std::erase_if(_halted, [](const auto& object) { return !object; });
}

// The components stay enabled, but `ForEachRunning` passes them over from now on, even within a
// loop that is under way.
void World::Halt(SceneObject& object) {
    _halted.emplace_back(&object);
    object.ForEach([](SceneObject& below) {
        for (const auto& component : below._components) component->StopRoutines();
    });
}

bool World::IsHalted(const Component& component) const {
    for (const auto& halted : _halted)
        if (halted && component.Host().IsBelow(*halted)) return true;
    return false;
}

std::vector<void (*)()>& World::BeforeDrawing() {
    // A static inside the function exists from the first call on, so steps can also be added while
    // other statics are being initialised.
    static std::vector<void (*)()> steps;
    return steps;
}

// ---- Destruction ----

void World::DestroyDoomed() {
    // Components go before objects. One that is doomed while the objects are destroyed stays in
    // the list for the next call.
    for (std::size_t i = 0; i < _doomedComponents.size(); ++i)  // a hook may destroy more
        if (Component* component = _doomedComponents[i]) DestroyNow(*component);
    _doomedComponents.clear();
    for (std::size_t i = 0; i < _doomed.size(); ++i)
        if (SceneObject* object = _doomed[i]) DestroyNow(*object);
    _doomed.clear();
}

// Needs an object with a parent, so not the root. The last hooks run while the tree is still
// whole: `Refresh` switches it off because of `_doomed`, then the components that were created get
// `OnDestroyed`.
void World::DestroyNow(SceneObject& object) {
    if (std::exchange(object._doomed, true)) return;  // called again by one of its last hooks
    _halted.emplace_back(&object);
    object.Refresh();
    object.ForEach([](SceneObject& o) {
        for (std::size_t i = 0; i < o._components.size(); ++i)
            if (Component& c = *o._components[i]; c._created) c.Call("OnDestroyed", &Component::OnDestroyed);
    });
    const std::unique_ptr<SceneObject> last = object.Detach();
    // The whole tree gets `EndLife` before `last` deletes it at the end of the scope.
    last->ForEach([](SceneObject& o) {
        o.EndLife();
        for (const auto& component : o._components) component->EndLife();
    });
}

void World::DestroyNow(Component& component) {
    // Fetched first, because the erase at the end deletes the component, and the reference is not
    // usable after it.
    SceneObject& host = component.Host();
    component._on = false;
    component.Refresh();
    component.StopRoutines();
    if (component._created) component.Call("OnDestroyed", &Component::OnDestroyed);
    component.EndLife();
    std::erase_if(host._components, [&](const auto& owned) { return owned.get() == &component; });
}

void World::Reset() {
    while (!_root->_children.empty()) DestroyNow(*_root->_children.back());
    DestroyDoomed();
    _running.clear();
    _starting.clear();
    // After the destruction, since hooks that run during it may still ask for scenes or create a
    // holder.
    TheScenes().Reset();
    MainThread::DropPosted();
    SetTimeScale(1);
    EndStatics();
}

}  // namespace Engine
