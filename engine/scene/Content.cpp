/*
 * Turns JSON text into object trees and data assets. A template or scene goes through FullTree,
 * which parses it, writes out the short forms and puts in the templates it uses. A Builder then
 * makes the objects and components first and reads their fields afterwards, so that names can be
 * looked up in the finished tree. Reading resolves those names and may load a further template or
 * asset while the first is still being read. A bad word or field is noted in Faults and loading
 * goes on, while a tree that cannot be put together ends in an exception.
 */
#include "engine/scene/Content.h"

#include <sstream>

#include "engine/object/Log.h"
#include "engine/object/Value.h"
#include "engine/scene/ContentChecks.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"

namespace Engine::Content {
namespace {

namespace json = boost::json;

constexpr const char* kCopy = "(Clone)";  // is added to the name of the template

bool IsClass(std::string_view key) { return !key.empty() && key[0] >= 'A' && key[0] <= 'Z'; }

// The parser would quietly keep the last of two members with one name: a lost child, or a lost key of a clip.
void CheckNames(const std::string& file, const std::string& text) {
    // One set of names for each brace that is still open, so the same name may come back in
    // another object.
    std::vector<std::set<std::string>> open;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '{') open.emplace_back();
        if (text[i] == '}' && !open.empty()) open.pop_back();
        if (text.compare(i, 2, "//") == 0) i = std::min(text.find('\n', i), text.size());
        if (text.compare(i, 2, "/*") == 0) i = std::min(text.find("*/", i), text.size());
        if (i >= text.size() || text[i] != '"') continue;
        // The loop below has no check for the end of the text, so the parser must have accepted
        // the text first, as in Parse. A backslash skips the character after it, so an escaped
        // quote does not end the name.
        const std::size_t begin = i + 1;
        while (text[++i] != '"') i += text[i] == '\\';
        const std::string name = text.substr(begin, i - begin);
        const std::size_t next = text.find_first_not_of(" \t\r\n", i + 1);
        // Only a string with a colon after it is a member name. In {"a": "a"} the second string is
        // a value and is not counted.
        if (next != text.npos && text[next] == ':' && !open.empty() && !open.back().insert(name).second)
            Faults().push_back(file + ": two members are called '" + name + "'");
    }
}

// ---- From the short forms to the full tree ----

// Content may come from outside, and a few lines can describe a tree that no stack or memory holds.
constexpr int kDeepestTree = 64, kMostObjects = 20'000;

// Writes out the short forms, such as "Label": "Hello" and "Panel/Text" among the children, so that templates
// can be laid over each other.
json::object Normalized(json::object node) {
    for (auto& [key, value] : node) {
        // Null has to stay null, because AddComponents takes it as the removal of a component.
        if (!IsClass(key) || value.is_object() || value.is_null()) continue;
        // An array that begins with an object stands for several components of one class. Any
        // other array is the value of the main field, like a number or a text.
        if (value.is_array() && !value.as_array().empty() && value.as_array()[0].is_object()) continue;
        const Class* type = FindClass(std::string_view(key));
        const Field* main = type ? type->MainField() : nullptr;
        if (!main) continue;  // reported when it is built
        // The value must be moved out before the object takes its place, as both live in the same
        // member.
        const json::value plain = std::exchange(value, json::object());
        value.as_object()[main->name] = plain;
    }
    if (auto* children = node.if_contains("children")) {
        json::object tree;
        for (const auto& [path, child] : children->as_object()) {
            // Each slash adds one level of nesting, so the count is checked before the loop below
            // wraps the child that often.
            if (std::ranges::count(path, '/') >= kDeepestTree)
                throw std::runtime_error("the path '" + std::string(path.substr(0, 40)) + "...' is too long");
            json::object nested = Normalized(child.as_object());
            std::string_view rest = path;
            // Wraps from the inside out. For "A/B/C" the node first goes into the children of B,
            // then that into the children of A, and the loop ends with "A" left in `rest`.
            for (std::size_t cut; (cut = rest.rfind('/')) != rest.npos; rest = rest.substr(0, cut))
                nested = {{"children", {{rest.substr(cut + 1), std::move(nested)}}}};
            // Laid over and not assigned, so that "Panel/Text" and "Panel/Icon" end up in one
            // Panel.
            LayOver(tree, {{rest, std::move(nested)}});
        }
        *children = std::move(tree);
    }
    return node;
}

// Replaces each "use" by the template that it names, with the node laid over it.
json::object Expanded(json::object node, int& objects, int level, int depth) {
    if (level > kDeepestTree) throw std::runtime_error("objects lie too deep within each other");
    // The counter is shared by the whole tree, with the templates in it, because small files can
    // multiply. If each template holds two of the next, 14 levels make 16383 objects and the 15th
    // goes over the limit.
    if (++objects > kMostObjects) throw std::runtime_error("there are too many objects");
    // A loop, because the template may itself begin with a "use", which is then in `node` for the
    // next round.
    while (const auto* use = node.if_contains("use")) {
        const std::string name(use->as_string());
        const ResourceFile* file = Resources::Find("templates", name);
        if (!file) throw std::runtime_error("there is no template '" + name + "'");
        // Children get this number by value, so it counts the templates on the way down to this
        // node and not those beside it. A circle of templates runs into the limit.
        if (++depth > 50) throw std::runtime_error("the template '" + name + "' uses itself");
        // Both sides must be in the full form before they are laid over each other, or a short
        // "Label": "Hello" would replace all fields of the template's Label instead of one.
        json::object under = Normalized(Parse(*file));
        // Has to go before the node is laid over the template. Otherwise it would overwrite the
        // template's own "use", and the loop would fetch the same template again.
        node.erase("use");
        LayOver(under, node);
        node = std::move(under);
    }
    if (auto* children = node.if_contains("children"))
        for (auto& [name, child] : children->as_object())
            child = Expanded(child.as_object(), objects, level + 1, depth);
    return node;
}

json::object FullTree(const ResourceFile& file) {
    // Stands outside the try because errors of the parser already begin with the file and the
    // line.
    json::object written = Parse(file);
    try {
        int objects = 0;
        return Expanded(Normalized(std::move(written)), objects, 0, 0);
    } catch (const std::exception& fault) {
        throw std::runtime_error(file.Shown() + ": " + fault.what());
    }
}

// ---- Building ----

template <class T>
T ReadPlain(const json::value& value) {
    // Placement values hold no references, so this Reading gets no object from which to look up
    // names.
    Reading reading;
    T read{};
    Value<T>::Read(read, value, reading);
    return read;
}

using Word = void (*)(SceneObject&, const json::value&);
// The words take effect in the order of the members. An "at" written in words also sets the pivot
// and so replaces a "pivot" that came before it, while an "at" given as a vector sets both anchors
// to one point and leaves the pivot. "children" does nothing here, as Build handles it later, but
// without the entry it would be reported as an unknown word.
const std::unordered_map<std::string_view, Word> words{
    {"at",
     [](SceneObject& o, const json::value& v) {
         if (v.is_string()) return SetAnchors(o.place, std::string(v.as_string()));
         o.place.anchorMin = o.place.anchorMax = ReadPlain<Vector>(v);
     }},
    {"move", [](SceneObject& o, const json::value& v) { o.place.position = ReadPlain<Vector>(v); }},
    {"size", [](SceneObject& o, const json::value& v) { o.place.size = ReadPlain<Vector>(v); }},
    {"scale", [](SceneObject& o, const json::value& v) { o.place.scale = ReadPlain<Vector>(v); }},
    {"pivot", [](SceneObject& o, const json::value& v) { o.place.pivot = ReadPlain<Vector>(v); }},
    {"turn", [](SceneObject& o, const json::value& v) { o.place.turn = v.to_number<float>(); }},
    {"tilt", [](SceneObject& o, const json::value& v) { o.place.tilt = ReadPlain<Vector>(v); }},
    {"z", [](SceneObject& o, const json::value& v) { o.place.z = v.to_number<float>(); }},
    {"layer", [](SceneObject& o, const json::value& v) { o.SetLayer(LayerOf(v.as_string())); }},
    {"off", [](SceneObject& o, const json::value& v) { o.SetActive(!v.as_bool()); }},
    {"children", [](SceneObject&, const json::value&) {}},
};

// A call with a fixed text. It is checked once the object that it calls is complete.
struct TextCall {
    // Is only needed to name the place of a fault. The object that gets the call is in `call`.
    const SceneObject* caller;
    AuthoredCall call;
};
std::vector<TextCall>* textCalls = nullptr;  // of the template that is being finished

std::vector<const CallCheck*>& CallChecks() {
    // Lives inside the function so that it exists as soon as the first static CallCheck registers
    // itself, in whatever order the source files are initialised.
    static std::vector<const CallCheck*> checks;
    return checks;
}

void LookAt(const AuthoredCall& call) {
    const Class& type = ClassOf(*call.target);
    // IsA also accepts derived classes, so a check for a base class sees calls to all classes
    // below it. The cast to a string relies on ReadCall, which notes a call only if its one
    // argument is a std::string.
    for (const CallCheck* check : CallChecks())
        if (type.IsA(check->target))
            check->look(*call.target, call.operation->name, *static_cast<std::string*>(call.fixed.get()));
}

// Serves one file. Build comes first and fills `unread`, and Finish works it off, so the tree must
// still be alive by then.
struct Builder {
    std::string file;
    std::vector<std::pair<Component*, json::object>> unread = {};  // fields wait until every object is there

    template <class Do>
    void Try(const SceneObject& object, std::string_view what, Do action) {
        // Keeps a fault to the one word, field or check that caused it. The text is made of the
        // file, the path of the object, `what` and the reason.
        try {
            action();
        } catch (const std::exception& e) {
            Faults().push_back(file + ": " + object.Path() + ": " + std::string(what) + ": " + e.what());
        }
    }

    std::unique_ptr<SceneObject> Build(const std::string& name, const json::object& node) {
        auto object = std::make_unique<SceneObject>(name);
        for (const auto& [key, value] : node)
            Try(*object, key, [&, &key = key, &value = value] {
                // The capital letter alone decides: such a key is a component, any other has to be
                // in the table of words.
                if (IsClass(key)) return AddComponents(*object, key, value);
                const auto word = words.find(key);
                if (word == words.end()) throw std::runtime_error("no such word");
                word->second(*object, value);
            });
        // Children come after the object's own members, wherever "children" stands in the text.
        if (const auto* children = node.if_contains("children"))
            for (const auto& [child, value] : children->as_object())
                object->AddChild(Build(std::string(child), value.as_object()));
        // The word itself ran when the object had no children yet, so it is applied once more.
        if (node.contains("layer")) object->SetLayer(object->Layer());  // passes the layer on to the children
        return object;
    }

    void AddComponents(SceneObject& object, std::string_view name, const json::value& value) {
        const Class* type = FindClass(name);
        // A class without `create` cannot be made, and one that is no Component, such as a data
        // asset, does not belong on an object.
        if (!type || !type->create || !type->IsA(typeid(Component)))
            throw std::runtime_error("no such component");
        if (value.is_null()) return;  // null removes a component of the template below
        const auto add = [&](const json::value& fields) {
            // Only the component is made now. Its fields may name objects that are built later, so
            // they are put aside for Finish.
            unread.emplace_back(&object.Add(*type), fields.as_object());
        };
        if (!value.is_array()) return add(value);
        for (const auto& fields : value.as_array()) add(fields);
    }

    // A reference that content leaves out is set to the object that has the name of the field.
    void ReadFields(Component& component, const json::object& fields) {
        const Class& type = ClassOf(component);
        // Names in the fields are searched for from the object that holds the component.
        Reading reading{&component.Host()};
        // These stay in place while the fields are read, so that AddFault can name the file, the
        // class and, with `inField` below, the field.
        const BeingRead inFile(file, BeingRead::File), inClass(type.name);
        for (const Field& field : type.fields) {
            const auto* given = fields.if_contains(field.name);
            // A field that is left out keeps the value its class gave it, unless it must be
            // settled.
            if (!given && !field.mustBeSettled) continue;
            std::string called(field.name);
            // A field `caption` that is left out looks for an object called "Caption". The cast is
            // needed because toupper is undefined for negative values.
            called[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(called[0])));
            const BeingRead inField(field.name);
            Try(component.Host(), type.name + "." + std::string(field.name), [&] {
                field.type->read(field.at(component), given ? *given : json::value(called), reading);
            });
        }
        // Goes the other way round, from the text to the class, to report members that no field
        // has read.
        for (const auto& [name, value] : fields)
            if (!type.FindField(name))
                Try(component.Host(), type.name, [&, &unknown = name] { ThrowNoSuchMember(unknown); });
    }

    void Finish(SceneObject& root) {
        std::vector<TextCall> calls;
        // Reading a field can load another template, whose own Finish then runs inside this one.
        // Each run collects its calls in its own list and puts the outer one back.
        std::vector<TextCall>* const outer = std::exchange(textCalls, &calls);
        for (auto& [component, fields] : unread) ReadFields(*component, fields);
        // A second pass, so that CheckContent finds the fields of all components of this file
        // read, and not only its own.
        for (auto& [component, fields] : unread)
            Try(component->Host(), ClassOf(*component).name,
                [&, &checked = component] { checked->CheckContent(); });
        textCalls = outer;
        for (const TextCall& made : calls)
            Try(*made.caller, made.call.operation->name, [&] { LookAt(made.call); });
        root.ForEach([](SceneObject& object) {  // an object without a size gets that of its picture
            // Anchors that differ stretch the object over its parent. There a size of zero is a
            // real value, meaning neither larger nor smaller than that stretch, and must stay.
            if (object.place.size != Vector() || object.place.anchorMin != object.place.anchorMax) return;
            // The first component with a size other than zero decides; later ones are not asked.
            for (const auto& component : object.Components())
                if (object.place.size == Vector()) object.place.size = component->NaturalSize();
        });
    }
};

// Copies the objects and makes the components, but leaves the fields to CopyWith, which gets the
// pairs of old and new in `components`. Each pair is also entered in `copying`, through which
// references are led to the copy.
std::unique_ptr<SceneObject> CopyTree(const SceneObject& original, Copying& copying,
                                      std::vector<std::pair<Component*, Component*>>& components) {
    auto copy = std::make_unique<SceneObject>(original.Name());
    copying.Add(original, *copy);
    copy->place = original.place;
    copy->SetActive(original.IsActive());
    for (const auto& component : original.Components()) {
        Component& added = copy->AddLike(*component);
        copying.Add(*component, added);
        components.emplace_back(component.get(), &added);
    }
    for (const auto& child : original.Children()) copy->AddChild(CopyTree(*child, copying, components));
    copy->SetLayer(original.Layer(), false);
    return copy;
}

std::vector<Check*>& Checks() {
    // Built on first use, for the same reason as the list of call checks.
    static std::vector<Check*> checks;
    return checks;
}

}  // namespace

std::vector<std::string>& Faults() {
    // Callers get the list itself, so they can add to it and see what later loading adds.
    static std::vector<std::string> faults;
    return faults;
}

std::string BeingRead::Shown() {
    std::string path;
    // Walks outwards and stops at the nearest file, so an asset that is read in the midst of a
    // template shows its own file only. Each part goes in front of the last, which gives "file:
    // Label: text: ".
    for (const BeingRead* part = innermost; part; part = part->_kind == File ? nullptr : part->_outer)
        path.insert(0, std::string(part->_name) + ": ");
    return path;
}

void AddFault(const std::string& reason) {
    const std::string fault = BeingRead::Shown() + reason;
    // The same content can be read more than once, so a fault with the same place and reason is
    // kept once.
    if (!std::ranges::count(Faults(), fault)) Faults().push_back(fault);
}

static json::object Parsed(const std::string& text, const std::string& shownName) {
    json::parse_options options;
    options.allow_comments = options.allow_trailing_commas = true;
    json::stream_parser parser({}, options);
    boost::system::error_code error;
    // Of a text that ends within its opening comment the parser claims to have read more than there is.
    const std::size_t read = std::min(parser.write_some(text, error), text.size());
    // Text that ends too early is no error for write_some, which would wait for more. Only finish
    // reports it.
    if (!error) parser.finish(error);
    // write_some stops after the first complete value, so whatever follows, apart from white
    // space, has to be looked for here.
    if (!error && read < text.size() && text.find_first_not_of(" \t\r\n", read) != text.npos)
        error = json::error::extra_data;
    if (error) {
        const auto line = 1 + std::count(text.begin(), text.begin() + std::ptrdiff_t(read), '\n');
        throw std::runtime_error(shownName + ":" + std::to_string(line) + ": " + error.message());
    }
    json::value value = parser.release();
    if (!value.is_object()) throw std::runtime_error(shownName + ": an object is needed");
    return std::move(value.as_object());
}

json::object Parse(const std::string& text, const std::string& shownName) {
    json::object parsed = Parsed(text, shownName);
    // Must come after the parser, since the scan expects text that is well formed. A repeated name
    // is noted but does not stop the loading.
    CheckNames(shownName, text);
    return parsed;
}

json::object Parse(const ResourceFile& file) { return Parse(file.Read(), file.Shown()); }
// Leaves out CheckNames, which adds to the shared list of faults and would need a lock when
// several threads read files.
void CheckReadable(const ResourceFile& file) { Parsed(file.Read(), file.Shown()); }

// Objects are merged and everything else is replaced, arrays as a whole. {"Label": {"text": "B"}}
// over {"Label": {"text": "A", "size": 3}} gives the text B and keeps the size. A null replaces
// too and stays in the result.
void LayOver(json::object& under, const json::object& over) {
    for (const auto& [key, value] : over) {
        auto* old = under.if_contains(key);
        if (old && old->is_object() && value.is_object())
            LayOver(old->as_object(), value.as_object());
        else
            under[key] = value;
    }
}

// ---- Templates and scenes ----

bool HasTemplate(std::string_view name) { return Resources::Find("templates", name); }

SceneObject& Prototype(const std::string& name) {
    ResourceFile* file = Resources::Find("templates", name);
    if (!file) throw std::runtime_error("there is no template '" + name + "'");
    return Prototype(*file);
}

SceneObject& Prototype(ResourceFile& file) {
    // May return a template that is still being finished, if the call comes from a circle of
    // references.
    if (file.kept) return *static_cast<SceneObject*>(file.kept.get());
    const Resources::Preference preference(file.source);
    Builder builder{file.Shown()};
    // If the tree cannot be put together, this throws before anything is kept, and the next call
    // reads the file again.
    const std::shared_ptr<SceneObject> prototype = builder.Build(file.name, FullTree(file));
    file.kept = prototype;  // before it is complete, because templates may refer to each other in a circle
    builder.Finish(*prototype);
    return *prototype;
}

std::unique_ptr<SceneObject> BuildScene(ResourceFile& file) {
    const Resources::Preference preference(file.source);
    Builder builder{file.Shown()};
    auto scene = builder.Build(file.name, FullTree(file));
    // Overrides what the scene says about its anchors and pivot. It has to come before Finish,
    // which could otherwise give a scene without a size that of its picture.
    SetAnchors(scene->place, "fill");
    builder.Finish(*scene);
    return scene;
}

SceneObject& CopyWith(const SceneObject& original, SceneObject* parent, const Object*& followed) {
    Copying copying;
    std::vector<std::pair<Component*, Component*>> components;
    auto copy = CopyTree(original, copying, components);
    // Only the top object gets the suffix; the objects below keep their names.
    copy->SetName(original.Name() + kCopy);
    // Waits until the whole tree is copied, because a field may refer to an object that comes
    // later in it.
    for (const auto& [from, to] : components)
        for (const Field& field : ClassOf(*from).fields)
            field.type->copy(field.at(*to), field.at(*from), copying);
    // Goes in as a pointer to something in the original and comes out as its counterpart in the
    // copy, which is how Copy<T> finds its component.
    if (followed) followed = Copying::Of(followed);
    // The copy joins a tree only now that its fields are set, and the new parent takes ownership
    // of it.
    return (parent ? *parent : TheScenes().Active()).AddChild(std::move(copy));
}

SceneObject& Copy(const SceneObject& original, SceneObject* parent) {
    const Object* followed = nullptr;
    return CopyWith(original, parent, followed);
}

// ---- Data assets ----

namespace {

std::shared_ptr<Asset> MakeAsset(const Class& type, const json::object& fields) {
    std::unique_ptr<Object> object = type.create ? type.create() : nullptr;
    // Covers a class that cannot be made as well, since the cast of a null pointer gives null.
    if (!dynamic_cast<Asset*>(object.get())) throw std::runtime_error(type.name + " is no data asset");
    const std::shared_ptr<Asset> asset(static_cast<Asset*>(object.release()));
    Reading reading;
    // Unlike a component, an asset is given up at the first bad field, and the exception goes to
    // whoever asked for it.
    for (const auto& [name, value] : fields) {
        const Field* field = type.FindField(name);
        if (!field) ThrowNoSuchMember(name);
        const BeingRead inField(name);
        try {
            field->type->read(field->at(*asset), value, reading);
        } catch (const std::exception& e) {
            throw std::runtime_error(type.name + "." + std::string(name) + ": " + e.what());
        }
    }
    return asset;
}

// Written as {"SpinConfig": {...}}, or short as {"RetrievalIdentifier": 12}.
std::shared_ptr<Asset> MakeAsset(const json::object& asWritten) {
    // Brings the short form to the long one, so that the class is the single key and its value an
    // object of fields.
    const json::object written = Normalized(asWritten);
    if (written.size() != 1) throw std::runtime_error("a data asset is one class with its fields");
    const Class* type = FindClass(std::string_view(written.begin()->key()));
    if (!type) throw std::runtime_error("no such class '" + std::string(written.begin()->key()) + "'");
    return MakeAsset(*type, written.begin()->value().as_object());
}

std::shared_ptr<Asset> LoadData(ResourceFile& file) {
    // The file does not own the asset. Once nobody holds it any more, the lock fails and the file
    // is read anew.
    if (const auto known = file.asset.lock()) return known;
    const Resources::Preference preference(file.source);
    const std::string shown = file.Shown();
    const BeingRead inFile(shown, BeingRead::File);
    std::shared_ptr<Asset> asset = MakeAsset(Parse(file));
    asset->SetName(file.name);
    // Set only after all went well, so a file with a fault is read again at the next request.
    file.asset = asset;
    return asset;
}

}  // namespace

std::shared_ptr<Asset> FindData(std::string_view name) {
    ResourceFile* const file = Resources::Find("data", name);
    if (!file) {
        LogWarning("There is no data asset \"" + std::string(name) + "\"");
        return nullptr;
    }
    try {
        return LoadData(*file);
    } catch (const std::exception& e) {
        // Logs a fault only if its text differs from the last one logged for this file, so that a
        // caller who asks again and again does not fill the log.
        if (std::exchange(file->loggedFault, e.what()) != e.what())
            LogError("The data asset \"" + std::string(name) + "\" cannot be read: " + e.what());
        return nullptr;
    }
}

// ---- Checks ----

Check::Check(std::string_view kind, std::function<void(ResourceFile&)> load)
    : kind(kind), load(std::move(load)) {
    // The list keeps the address, so the object must stay where it is for as long as checks may
    // run.
    Checks().push_back(this);
}

CallCheck::CallCheck(std::type_index target, Look look) : target(target), look(look) {
    CallChecks().push_back(this);
}

void CheckEverything() {
    for (const Check* check : Checks())
        for (ResourceFile* file : Resources::All(check->kind)) try {
                const Resources::Preference preference(file->source);
                check->load(*file);
            } catch (const std::exception& e) {
                const std::string reason = e.what();
                // Errors from the parser and from FullTree begin with the file already, while
                // those about the class or fields of an asset do not.
                const bool isNamed = reason.starts_with(file->Shown());
                Faults().push_back(isNamed ? reason : file->Shown() + ": " + reason);
            }
}

// The prototypes stay with their files after the check. Scenes are dropped at once, and assets too
// unless something else holds them.
const Check templateCheck("templates", [](ResourceFile& file) { Prototype(file); });
const Check sceneCheck("scenes", [](ResourceFile& file) { BuildScene(file); });
const Check dataCheck("data", [](ResourceFile& file) { LoadData(file); });

}  // namespace Engine::Content

// ---- Names in content ----

namespace Engine {

bool Content::IsCalled(const SceneObject& object, std::string_view path) {
    const std::size_t cut = path.rfind('/');
    std::string_view name = object.Name();
    if (name.ends_with(kCopy)) name.remove_suffix(std::strlen(kCopy));
    if (name != path.substr(cut + 1)) return false;  // npos + 1 is 0
    if (cut == path.npos) return true;
    // Levels may be left out between two names. For "A/B/C" each object above that is called B is
    // tried, until one of them has an A above it.
    for (const SceneObject* above = object.Parent(); above; above = above->Parent())
        if (IsCalled(*above, path.substr(0, cut))) return true;
    return false;
}

namespace {

Object* FitOn(SceneObject& object, const Reading::Fits& fits) {
    // The object itself comes before its components, and among these the first that fits is taken.
    if (Object* fit = fits(object)) return fit;
    for (const auto& component : object.Components())
        if (Object* fit = fits(*component)) return fit;
    return nullptr;
}

}  // namespace

Object* Reading::Find(std::string_view path, const Fits& fits) const {
    if (path.starts_with('@')) {
        // Looks on the top object of the template only, not among its children.
        if (Object* fit = FitOn(Content::Prototype(std::string(path.substr(1))), fits)) return fit;
        throw std::runtime_error("template '" + std::string(path) + "' has not what is needed here");
    }
    if (path == ".") {
        if (Object* fit = scope ? FitOn(*scope, fits) : nullptr) return fit;
        throw std::runtime_error("its own object has not what is needed here");
    }
    // Widens the search step by step, from the tree below the own object to that below its parent,
    // and so on. The smallest tree with a match decides, so equal names further out do no harm,
    // but two within that tree are a fault.
    for (SceneObject* from = scope; from; from = from->Parent()) {
        std::vector<Object*> found;
        std::string paths;
        from->ForEach([&](SceneObject& object) {
            Object* fit = Content::IsCalled(object, path) ? FitOn(object, fits) : nullptr;
            // An object with the right name but without what is needed does not count, and so
            // cannot make the name ambiguous.
            if (fit) found.push_back(fit), paths += " " + object.Path();
        });
        if (found.size() > 1)
            throw std::runtime_error("several are called '" + std::string(path) + "':" + paths);
        if (found.size() == 1) return found[0];
    }
    throw std::runtime_error("no fitting object is called '" + std::string(path) + "'");
}

std::shared_ptr<Asset> Reading::ReadAsset(const boost::json::value& json, const std::type_info& declared) {
    if (json.is_string()) {
        ResourceFile* file = Resources::Find("data", json.as_string());
        if (!file) throw std::runtime_error("there is no data asset " + Shown(json));
        return Content::LoadData(*file);
    }
    const auto& written = json.as_object();
    // One member that is named like a class gives the class itself. Anything else is taken as the
    // fields of the class that the field declares.
    if (written.size() == 1 && FindClass(std::string_view(written.begin()->key())))
        return Content::MakeAsset(written);
    const Class* type = FindClass(declared);
    if (!type) throw std::runtime_error("there is no DESCRIBED line for " + NameOf(declared));
    // A declared class that cannot be made is only a base, so the text has to say which class is
    // meant.
    const bool mustNameItsClass = !type->create;
    return mustNameItsClass ? Content::MakeAsset(written) : Content::MakeAsset(*type, written);
}

// Reads "Lamp.Flash", {"Door.SetActive": false} or "@PromptAnswered.SendToReceivers". Without a target, the
// call goes to the nearest object upwards that has the operation.
AuthoredCall Reading::ReadCall(const boost::json::value& json, const std::vector<const ValueType*>& passed) {
    const bool isFixed = json.is_object();
    const std::string text(isFixed ? std::string_view(json.as_object().begin()->key())
                                   : std::string_view(json.as_string()));
    // The last dot divides the target from the operation. Without a dot, npos + 1 is 0 and the
    // whole text is the operation.
    const std::size_t dot = text.rfind('.');
    const std::string operation = text.substr(dot + 1);
    const Fits has = [&](Object& object) -> Object* {
        const Class* type = FindClass(typeid(object));
        return type && type->FindOperation(operation) ? &object : nullptr;
    };

    AuthoredCall call;
    if (dot == text.npos) {
        for (SceneObject* o = scope; o && !call.target; o = o->Parent()) call.target = FitOn(*o, has);
    } else if (text[0] == '@') {
        // In "@PromptAnswered.SendToReceivers" the dot is at 15, so the 14 characters after the @
        // are the name. The call must hold the asset, because its target is a plain pointer and
        // the file does not keep the asset alive.
        call.asset = ReadAsset(boost::json::string(text.substr(1, dot - 1)), typeid(Asset));
        call.target = has(*call.asset);
    } else {
        call.target = Find(text.substr(0, dot), has);
    }
    if (!call.target) throw std::runtime_error("nothing here has an operation '" + operation + "'");

    call.operation = ClassOf(*call.target).FindOperation(operation);
    const auto& wanted = call.operation->arguments;
    if (isFixed) {
        if (wanted.size() != 1) throw std::runtime_error("'" + text + "' takes no single value");
        call.fixed = wanted[0]->Make();
        wanted[0]->read(call.fixed.get(), json.as_object().begin()->value(), *this);
        // The list is there only while a Finish is running. The test for a string is what allows
        // LookAt to cast the value.
        if (Content::textCalls && *wanted[0]->type == typeid(std::string))
            Content::textCalls->push_back({scope, call});
        return call;
    }
    const auto sameType = [](const ValueType* a, const ValueType* b) { return *a->type == *b->type; };
    // An operation may take fewer values than are passed, but they must be the first ones: with a
    // bool and an int passed, one that takes a bool fits and one that takes an int does not. The
    // sizes are compared first, as std::equal would otherwise read past the end of `passed`.
    if (wanted.size() > passed.size() || !std::equal(wanted.begin(), wanted.end(), passed.begin(), sameType))
        throw std::runtime_error("'" + text + "' takes another value");
    return call;
}

}  // namespace Engine
