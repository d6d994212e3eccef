/*
 * Keeps the tree of objects, their active state and their places. A parent owns its children and
 * components, and `_parent` points back up. Adding, moving or switching an object ends in
 * `Refresh`, which carries the active state down the tree and may run hooks that change the tree
 * meanwhile. Places are stored relative to the parent, and world coordinates are worked out from
 * the root down on each request.
 */
#include "engine/scene/SceneObject.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"

namespace Engine {

DESCRIBED(SceneObject, Object);

SceneObject::SceneObject(std::string name) : _name(std::move(name)) {}
SceneObject::~SceneObject() = default;

// Scene holders are nodes of the tree as well, but are hidden here, so `Path` begins below the
// scene.
SceneObject* SceneObject::Parent() const { return _parent && !_parent->_isScene ? _parent : nullptr; }

std::string SceneObject::Path() const {
    const SceneObject* parent = Parent();
    return parent ? parent->Path() + "/" + _name : _name;
}

void SceneObject::SetActive(bool active) {
    if (std::exchange(_active, active) != active) Refresh();
}

void SceneObject::Refresh() {
    // Without a parent only a scene node that is active already stays so, which is the case of the
    // world's root. The result is stored before the loops, because the children read it from their
    // parent.
    const bool isActive =
        _active && !_doomed && (_parent ? _parent->_activeInHierarchy : _activeInHierarchy && _isScene);
    _activeInHierarchy = isActive;
    // Uses an index, because hooks may add components and children.
    for (std::size_t i = 0; i < _components.size(); ++i) _components[i]->Refresh();
    for (std::size_t i = 0; i < _children.size();) {
        SceneObject* const child = _children[i].get();
        child->Refresh();
        // Unless a hook has moved or deleted the child.
        if (i < _children.size() && _children[i].get() == child) ++i;
    }
}

void SceneObject::WakeDrawing() {
    // The marks above must go as well, since a marked ancestor would let the renderer skip this
    // object with it.
    for (SceneObject* object = this; object; object = object->_parent) object->_drawsNothing = false;
}

// ---- The tree ----

SceneObject& SceneObject::AddChild(std::string name) {
    return AddChild(std::make_unique<SceneObject>(std::move(name)));
}

SceneObject& SceneObject::AddChild(std::unique_ptr<SceneObject> child) {
    child->_parent = this;
    SceneObject& added = *_children.emplace_back(std::move(child));
    // A tree that was active where it came from may contain components that draw and are enabled
    // already.
    if (added._activeInHierarchy) added.WakeDrawing();
    // An active tree put below an inactive parent has to be switched off, so either state calls
    // for a refresh.
    if (_activeInHierarchy || added._activeInHierarchy) added.Refresh();
    return added;
}

// Needs a parent. The object keeps its old `_parent` and its active state, so a move between two
// active parents does not switch it off and on.
std::unique_ptr<SceneObject> SceneObject::Detach() {
    auto& siblings = _parent->_children;
    const auto place = siblings.begin() + std::ptrdiff_t(SiblingIndex());
    // Moved out before the erase, which would otherwise delete the object.
    std::unique_ptr<SceneObject> self = std::move(*place);
    siblings.erase(place);
    return self;
}

void SceneObject::SetParent(SceneObject* parent, Reparent how) {
    if (!parent) {
        parent = _parent;
        while (parent && !parent->_isScene) parent = parent->_parent;
    }
    if (!parent || parent == _parent) return;
    // `IsBelow` is also true for the object itself, so this rules out both kinds of cycle.
    if (parent->IsBelow(*this)) return LogError("\"" + Path() + "\" cannot be put below itself");

    // Measured before the move, because `Area` follows the current parent.
    const Engine::Area before = Area();
    parent->AddChild(Detach());
    if (how == Reparent::KeepLocalPlace) return;

    const Engine::Area outer = parent->Area();
    // The object's matrix as seen from the new parent. Turn and scale are read from it: the first
    // column gives the angle and the width, and the determinant divided by the width gives the
    // height with its sign. With a = 0.5 and d = -0.5 the scale is (0.5, -0.5), a mirrored object.
    const Matrix local = outer.toWorld.Inverse() * before.toWorld;
    const float turn = std::atan2(local.b, local.a), width = std::hypot(local.a, local.b);
    place.turn = turn * 180 / float(M_PI);
    // Rounding would otherwise leave a tiny turn, and `IsUpright` compares with exactly 0.
    if (std::abs(turn) < 1e-6f) place.turn = 0;
    place.scale = {width, width > 0 ? (local.a * local.d - local.b * local.c) / width  // may be mirrored
                                    : std::hypot(local.c, local.d)};
    place.tilt = {};  // is now part of the scale
    // Takes off what the anchors add: an object 100 wide, stretched over a new parent of 300, gets
    // the size -200.
    place.size = before.Size() - outer.Size() * (place.anchorMax - place.anchorMin);
    // Comes last, because it measures where the object lies with its new values and moves it by
    // the difference.
    SetWorldPosition({before.toWorld.x, before.toWorld.y});
}

std::size_t SceneObject::SiblingIndex() const {
    if (!_parent) return 0;
    const auto& siblings = _parent->_children;
    const auto isThis = [this](const auto& sibling) { return sibling.get() == this; };
    return std::size_t(std::ranges::find_if(siblings, isThis) - siblings.begin());
}

void SceneObject::SetSiblingIndex(std::size_t index) {
    if (!_parent) return;
    auto& siblings = _parent->_children;
    const auto from = siblings.begin() + std::ptrdiff_t(SiblingIndex());
    const auto to = siblings.begin() + std::ptrdiff_t(std::min(index, siblings.size() - 1));
    // The objects in between keep their order: in A B C D, moving A to 2 gives B C A D, and moving
    // D to 1 gives A D B C.
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* object = this; object; object = object->_parent)
        if (object == &other) return true;
    return false;
}

SceneObject* SceneObject::Find(std::string_view path) const {
    const std::size_t cut = path.find('/');
    for (const auto& child : _children) {
        if (child->_name != path.substr(0, cut)) continue;
        if (cut == path.npos) return child.get();
        // Siblings may share a name. If the rest of the path is not below this one, the search
        // goes on with the next.
        if (SceneObject* found = child->Find(path.substr(cut + 1))) return found;
    }
    return nullptr;
}

SceneObject* SceneObject::FindBelow(std::string_view path) const {
    if (SceneObject* child = Find(path)) return child;
    for (const auto& child : _children)
        if (SceneObject* found = child->FindBelow(path)) return found;
    return nullptr;
}

// ---- Components ----

Component& SceneObject::Add(std::unique_ptr<Component> component) {
    component->_host = this;
    Component& added = *_components.emplace_back(std::move(component));
    if (!added._class) added._class = FindClass(typeid(added));
    // Entered in the index before the refresh, which may run the component's first hooks.
    TheWorld()._index.Add(added);
    if (_activeInHierarchy) added.Refresh();
    return added;
}

Component& SceneObject::Add(const Class& componentClass) {
    std::unique_ptr<Object> object = componentClass.create ? componentClass.create() : nullptr;
    auto* component = dynamic_cast<Component*>(object.get());
    if (!component) throw std::invalid_argument(componentClass.name + " is no component");
    // Ownership passes to a pointer of the component's type. Until here `object` would have
    // deleted it on the throw.
    object.release();
    component->_class = &componentClass;
    return Add(std::unique_ptr<Component>(component));
}

Component& SceneObject::AddLike(const Component& original) {
    if (!original._class)
        throw std::logic_error("there is no DESCRIBED line for " + NameOf(typeid(original)));
    return Add(*original._class);
}

// ---- The place ----

Area SceneObject::Area() const {
    // Nothing is cached, so each call climbs to the root and costs more the deeper the object
    // lies.
    if (_parent) return _parent->Area().Inner(place);
    return Engine::Area{{}, place.size * -0.5f, place.size * 0.5f};
}

Vector SceneObject::WorldPosition() const {
    const Engine::Area area = Area();
    return {area.toWorld.x, area.toWorld.y};
}

void SceneObject::SetWorldPosition(Vector position) {
    const Matrix toParent = (_parent ? _parent->Area() : Engine::Area()).toWorld.Inverse();
    // Adds the difference in the parent's coordinates, so anchors and pivot need not be solved
    // for. In a parent of scale 2, a move by 10 in the world adds 5.
    place.position += toParent(position) - toParent(WorldPosition());
}

void SceneObject::SetLayer(int layer, bool wholeTree) {
    _layer = std::uint8_t(layer);
    if (!wholeTree) return;
    for (const auto& child : _children) child->SetLayer(layer);
}

int LayerOf(std::string_view name) {
    // A name's index is its number, so names are only ever appended.
    static std::vector<std::string> names{"Default"};
    const auto known = std::ranges::find(names, name);
    if (known != names.end()) return int(known - names.begin());
    if (names.size() == 32) throw std::length_error("there are more than 32 object layers");
    names.emplace_back(name);
    return int(names.size()) - 1;
}

}  // namespace Engine
