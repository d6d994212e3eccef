#pragma once

#include <boost/json/fwd.hpp>

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/storage/Resources.h"

// Makes scenes, templates and data assets from JSON. If content names something that does not exist, this is
// noted as a fault, with file, object and field, and loading goes on. So one run shows all that is wrong.
//
//     { "use": "Prompt",                                        another template, with this one laid over it
//       "ErrorPrompt": {"OkayButtonText": "OkayButton/Caption"}, a capital letter: a component and its fields
//       "children": {"Panel/Text": {"at": "top", "size": [600, 150], "Label": "No connection"}} }
//
// content/README.md describes the whole format.
namespace Engine::Content {

std::vector<std::string>& Faults();

// The template itself, which is never active. Code may read the fields of its components.
SceneObject& Prototype(const std::string& name);
SceneObject& Prototype(ResourceFile& file);
bool HasTemplate(std::string_view name);

// Copies an object with its authored fields, without listeners, routines and running values. References
// within the original become references within the copy, and are set before the first hook. Without a parent
// the copy stands at the top of the active scene.
SceneObject& Copy(const SceneObject& original, SceneObject* parent = nullptr);
template <class T>
T& Copy(const T& component, SceneObject* parent = nullptr);  // copies the whole object
inline SceneObject& Place(const std::string& name, SceneObject* parent = nullptr) {
    return Copy(Prototype(name), parent);
}

// Makes the objects of a scene, which are not yet part of the world.
std::unique_ptr<SceneObject> BuildScene(ResourceFile& file);

// Loads content/data/NAME.json. Logs a warning and returns null if there is no such file.
std::shared_ptr<Asset> FindData(std::string_view name);
template <class T>
std::shared_ptr<T> FindData(std::string_view name) {
    return std::dynamic_pointer_cast<T>(FindData(name));
}

// Reads a JSON file, which may have comments and trailing commas. The text of an error names the line.
boost::json::object Parse(const ResourceFile& file);
boost::json::object Parse(const std::string& text, const std::string& shownName);

// Lays `over` over `under`, member by member, as "use" does.
void LayOver(boost::json::object& under, const boost::json::object& over);

// True if a name in content or in a script means this object. "Panel/OkayButton" is an OkayButton anywhere
// below a Panel. A copy has the name of its template.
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
