#pragma once

#include <boost/json/fwd.hpp>

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/storage/Resources.h"

// Scenes, templates and data assets from JSON. What content names and the game does not have is collected as
// a fault, with file, object and field, and loading goes on: one run shows everything that is wrong.
//
//     { "use": "Prompt",                                        another template, with this one laid over it
//       "ErrorPrompt": {"OkayButtonText": "OkayButton/Caption"}, a capital letter: a component and its fields
//       "children": {"Panel/Text": {"at": "top", "size": [600, 150], "Label": "No connection"}} }
//
// content/README.md describes the whole format.
namespace Engine::Content {

std::vector<std::string>& Faults();

// A template itself: live, never active. Code may read the fields of its components.
SceneObject& Prototype(const std::string& name);
SceneObject& Prototype(ResourceFile& file);
bool HasTemplate(std::string_view name);

// A copy has the authored fields and points into itself; listeners, routines and running values stay behind.
// It is wired before its first hook. Without a parent it stands at the top of the running scene.
SceneObject& Copy(const SceneObject& original, SceneObject* parent = nullptr);
template <class T>
T& Copy(const T& component, SceneObject* parent = nullptr);  // with its object
inline SceneObject& Place(const std::string& name, SceneObject* parent = nullptr) {
    return Copy(Prototype(name), parent);
}

// The objects of a scene, not yet part of the world.
std::unique_ptr<SceneObject> BuildScene(ResourceFile& file);

// content/data/NAME.json, or none with a warning.
std::shared_ptr<Asset> FindData(std::string_view name);
template <class T>
std::shared_ptr<T> FindData(std::string_view name) {
    return std::dynamic_pointer_cast<T>(FindData(name));
}

// Reads a file, with comments and last commas; an error names the line.
boost::json::object Parse(const ResourceFile& file);
boost::json::object Parse(const std::string& text, const std::string& shownName);

// Member by member, as "use" does it.
void LayOver(boost::json::object& under, const boost::json::object& over);

// Whether a name in content, or in a script, means this object: "Panel/OkayButton" is an OkayButton somewhere
// below a Panel. A copy is called like its template.
bool IsCalled(const SceneObject& object, std::string_view path);

// Loads every template, scene, animator and data asset that is mounted, so that `Faults` holds all there are.
void CheckEverything();

// ---- Behind Copy<T> ----
SceneObject& CopyWith(const SceneObject& original, SceneObject* parent, const Object*& followed);

template <class T>
T& Copy(const T& component, SceneObject* parent) {
    const Object* followed = &component;
    CopyWith(component.Host(), parent, followed);
    return const_cast<T&>(static_cast<const T&>(*followed));
}

}  // namespace Engine::Content
