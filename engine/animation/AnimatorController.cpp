/*
 * Turns the JSON of an animator into the parameters, layers, states and transitions that a run
 * plays, and answers lookups in them. Find reads a file with those it is laid over, hands the
 * merged JSON to a ControllerReader and remembers the result with the file. The reader goes from
 * parameters to layers to states to transitions, since later parts look up earlier ones by the
 * hash of their name. Tracks, events and behaviours point into the JSON, which the controller
 * therefore keeps. Most errors are caught close to the part they occur in and collected as faults,
 * so that the rest is still read.
 */
#include "engine/animation/AnimatorController.h"

#include <boost/algorithm/string/join.hpp>

#include <sstream>

#include "engine/animation/StateBehaviour.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/render/Color.h"
#include "engine/scene/Content.h"
#include "engine/scene/ContentChecks.h"

namespace Engine {

namespace json = boost::json;
using Controller = AnimatorController;

// `values` must have the order of the controller's parameters. Switches and triggers are compared
// as 0 or 1, named values as their index.
bool Controller::Condition::Holds(const std::vector<float>& values) const {
    const float is = values[parameter];
    switch (comparison) {
        case Comparison::Equal: return is == value;
        case Comparison::NotEqual: return is != value;
        case Comparison::Greater: return is > value;
        case Comparison::Less: return is < value;
        case Comparison::AtLeast: return is >= value;
        default: return is <= value;
    }
}

// The index also serves for the values of a run. Of two parameters with the same hash, the first
// is found.
int Controller::FindParameter(std::size_t hash) const {
    const auto found = std::ranges::find(parameters, hash, &Parameter::hash);
    return found == parameters.end() ? -1 : int(found - parameters.begin());
}

int Controller::FindState(const Layer& layer, std::size_t hash) const {
    const auto found = std::ranges::find_if(layer.states, [&](const State& s) { return s.IsName(hash); });
    return found == layer.states.end() ? -1 : int(found - layer.states.begin());
}

// Goes through the layers and their states in order. A length may also come from a "length" or a
// late event, so the state found need not have a clip.
float Controller::FirstClipLength() const {
    for (const Layer& layer : layers)
        for (const State& state : layer.states)
            if (state.length > 0) return state.length;
    return 0;
}

// The list belongs to the controller, so animators that share it give a warning once between them.
void Controller::WarnOnce(const std::string& text) const {
    if (std::ranges::find(_warnings, text) != _warnings.end()) return;
    _warnings.push_back(text);
    LogWarning("The animator \"" + Name() + "\" " + text);
}

// ---- Reading ----

// A file with a "use" is laid over the file that it names, as templates are.
static json::object ReadFile(const ResourceFile& file, int depth = 0) {
    json::object content = Content::Parse(file);
    const auto* use = content.if_contains("use");
    if (!use) return content;
    const std::string name(use->as_string());
    const ResourceFile* under = Resources::Find("animators", name);
    if (!under) throw std::runtime_error("there is no animator '" + name + "'");
    // A circle of files comes back here one deeper each time, until depth 51 ends it.
    if (depth > 50) throw std::runtime_error("the animator '" + name + "' uses itself");
    // Merges from the bottom up: if A uses B and B uses C, then B is laid over C first, and A over
    // the result.
    json::object merged = ReadFile(*under, depth + 1);
    // Read knows no word "use" and would report it.
    content.erase("use");
    Content::LayOver(merged, content);
    return merged;
}

// Fills one controller from its merged JSON. The order of the steps in Read matters: conditions
// and speeds need the parameters, and transitions need the names of all states in their layer.
struct ControllerReader {
    Controller& made;
    std::string file;

    // Runs one part of the reading and records an exception as a fault with the file and the
    // place. Calls are nested, so the innermost one catches it and the parts around it go on.
    template <class Do>
    void Try(std::string_view where, Do action) const {
        try {
            action();
        } catch (const std::exception& e) {
            Content::Faults().push_back(file + ": " + std::string(where) + ": " + e.what());
        }
    }

    void Read(json::object content) {
        // Moved to its final place before anything is read, because tracks, events and behaviours
        // keep pointers to values inside it. It must not change afterwards.
        made._content = std::make_shared<const json::object>(std::move(content));
        for (const auto& [key, value] : *made._content)
            if (key != "parameters" && key != "states" && key != "any" && key != "layers")
                Try(key, [] { throw std::runtime_error("no such word"); });
        if (const auto* parameters = made._content->if_contains("parameters"))
            for (const auto& [name, value] : parameters->as_object())
                Try(name, [&] { ReadParameter(name, value); });

        // The file's own "states" and "any" form this layer, so the whole content is passed as if
        // it were a layer.
        made.layers.emplace_back().name = "Base Layer";
        Try("states", [&] { ReadLayer(made.layers[0], *made._content); });
        if (const auto* layers = made._content->if_contains("layers"))
            for (const auto& [name, value] : layers->as_object()) {
                // The name is set before ReadLayer, which builds the full paths of the states from
                // it.
                made.layers.emplace_back().name = name;
                Try(name, [&] { ReadLayer(made.layers.back(), value.as_object()); });
            }
        // Gives a layer whose states are missing or could not be read a nameless one of length 0,
        // so that each layer has a state to be in.
        for (Controller::Layer& layer : made.layers)
            if (layer.states.empty()) layer.states.emplace_back();
    }

    // "trigger" is a trigger, a list of names an integer whose values have names. true, 0 and 0.5 stand for a
    // switch, an integer and a number.
    void ReadParameter(std::string_view name, const json::value& written) {
        // A string makes a trigger; the next check refuses strings other than "trigger".
        Controller::Parameter parameter{std::string(name), HashOf(name), written.is_string(), 0, {}};
        if (written.is_string() && written != "trigger")
            throw std::runtime_error("no such kind of parameter");
        // The initial value stays 0, which is the first name: ["eHidden", "eZoomIn"] starts as
        // eHidden.
        if (written.is_array()) parameter.values = json::value_to<std::vector<std::string>>(written);
        if (written.is_bool()) parameter.initial = written.as_bool();
        if (written.is_number()) parameter.initial = written.to_number<float>();
        made.parameters.push_back(std::move(parameter));
    }

    // The names are read first, because transitions may lead to states further down.
    void ReadLayer(Controller::Layer& layer, const json::object& written) {
        if (const auto* weight = written.if_contains("weight")) layer.weight = weight->to_number<float>();
        // Throws if there are no states. The fault is then recorded for the layer, and Read gives
        // it an empty state.
        const json::object& states = written.at("states").as_object();
        for (const auto& [name, value] : states) {
            if (!value.is_object()) continue;  // null removes a state of the file below
            Controller::State& state = layer.states.emplace_back();
            state.name = name;
            state.nameHash = HashOf(state.name);
            state.fullPathHash = HashOf(layer.name + "." + state.name);
        }
        // From here on the list of states no longer grows, so references to its elements stay
        // valid.
        for (Controller::State& state : layer.states) {
            for (const auto& [key, value] : states.at(state.name).as_object())
                Try(state.name + "." + std::string(key), [&] { ReadWord(layer, state, key, value); });
            // Stretches the state to its last event: with a clip of 0.5 seconds and an event at
            // 0.8, the length is 0.8.
            for (const Controller::ClipEvent& event : state.events)
                state.length = std::max(state.length, event.time);
        }
        // Read after the states, because its targets are looked up among them.
        if (const auto* any = written.if_contains("any")) ReadTransitions(layer, "any", *any, layer.fromAny);
    }

    void ReadWord(const Controller::Layer& layer, Controller::State& state, std::string_view key,
                  const json::value& value) {
        if (key == "clip") return ReadClip(state, "", value.as_object());
        if (key == "events") return ReadEvents(state, value.as_array());
        if (key == "to") return ReadTransitions(layer, state.name, value, state.transitions);
        if (key == "loop") {
            state.loop = value.as_bool();
        } else if (key == "length") {
            // The greatest of clip, "length" and events counts, so the order of the words does not
            // matter. A "length" can prolong a clip but not cut it: 2 over a clip of 0.5 gives 2,
            // and 0.2 leaves 0.5.
            state.length = std::max(state.length, value.to_number<float>());
        } else if (key == "speed" && value.is_string()) {
            // A string names the parameter that multiplies the speed; a number, below, is the
            // speed itself.
            state.speedParameter = int(ParameterCalled(value.as_string()));
        } else if (key == "speed") {
            state.speed = value.to_number<float>();
        } else {
            // A word that is none of the above must be a class that can be created and is a
            // StateBehaviour.
            const Class* type = FindClass(key);
            if (!type || !type->create || !type->IsA(typeid(StateBehaviour)))
                throw std::runtime_error("no such word or behaviour");
            // Null removes a behaviour of the file below. Otherwise the fields stay in the JSON
            // and only their address is kept.
            if (!value.is_null()) state.behaviours.push_back({type, &value});
        }
    }

    // ---- Clips ----

    void ReadClip(Controller::State& state, const std::string& object, const json::object& written) const {
        // Objects inside the clip are followed downwards, and their names form the path: {"Glow":
        // {"active": true}} becomes the property "active" of the object "Glow", and a further
        // level would give "Glow/Name".
        for (const auto& [name, value] : written) {
            const std::string path = object.empty() ? std::string(name) : object + "/" + std::string(name);
            Try(state.name + ".clip." + path, [&] {
                if (value.is_object()) return ReadClip(state, path, value.as_object());
                if (value.is_null()) return;  // null removes a member of the file below
                Controller::Track track{object, std::string(name), {}, {}};
                // A list that starts with a list holds keys, as in [[0, 1], [0.5, 2]]. Everything
                // else, including a plain list of numbers such as [10, 20], is one value that is
                // set at time 0.
                if (value.is_array() && !value.as_array().empty() && value.as_array()[0].is_array())
                    for (const json::value& key : value.as_array())
                        AddKey(track, key.as_array(), key.as_array().at(1));
                else
                    AddKey(track, {0, value}, value);
                // AddKey has made at least one curve and gives all curves of a track the same
                // times, so the first stands for all.
                state.length = std::max(state.length, track.curves[0].Length());
                // Added last, so a track with a faulty key is left out as a whole.
                state.clip.push_back(std::move(track));
            });
        }
    }

    // Adds one key to each curve of the track, with the numbers that `value` stands for. `value`
    // must lie in the controller's JSON and not in a temporary copy, because its address may be
    // kept in `choices`.
    static void AddKey(Controller::Track& track, const json::array& key, const json::value& value) {
        std::vector<float> numbers;
        bool holds = false;
        if (value.is_number()) {
            numbers = {value.to_number<float>()};
        } else if (value.is_array()) {
            numbers = json::value_to<std::vector<float>>(value);
        } else if (value.is_string() && value.as_string().starts_with('#')) {
            // A colour gives four curves, one for each channel, and is blended like numbers.
            const Color color = Color::Parse(std::string(value.as_string()));
            numbers = {float(color.r), float(color.g), float(color.b), float(color.a)};
        } else if (value.is_bool()) {
            holds = true;
            numbers = {float(value.as_bool())};
        } else {
            holds = true;
            // The index that the value gets in `choices` with the next line: 0 for the first, 1
            // for the second.
            numbers = {float(track.choices.size())};
            track.choices.push_back(&value);
        }
        // The first key decides how many curves the track has; later keys must bring as many
        // numbers.
        if (track.curves.empty()) track.curves.resize(numbers.size());
        const std::size_t keys = track.curves.empty() ? 0 : track.curves[0].KeyCount();
        // Numbers and choices both use a single curve, so counting curves does not tell them
        // apart. In a pure list of choices each key added one: at the second text there are 2
        // choices and 1 earlier key, which fits. A number after a text leaves 1 choice with 1
        // earlier key, which is mixed.
        const bool isMixed = !track.choices.empty() && track.choices.size() != keys + 1;
        if (track.curves.size() != numbers.size() || numbers.empty() || isMixed)
            throw std::runtime_error("its keys have values of different kinds");
        // A value that holds gets a key of its own with "hold", since there is nothing between two
        // texts or switches. Other keys are passed on as written, with their easing.
        for (std::size_t i = 0; i < numbers.size(); ++i)
            track.curves[i].AddKey(holds ? json::array{key.at(0), 0, "hold"} : key, numbers[i]);
    }

    static void ReadEvents(Controller::State& state, const json::array& written) {
        for (const json::value& event : written) {
            const auto time = event.as_array().at(0).to_number<float>();
            // Finds the place behind events of the same time, so those keep the order in which
            // they are written: 0.4, 0.2, 0.4 becomes 0.2 and then the two at 0.4, the first one
            // first.
            const auto later = std::ranges::upper_bound(state.events, time, {}, &Controller::ClipEvent::time);
            state.events.insert(later, {time, &event.as_array().at(1)});
        }
    }

    // ---- Transitions ----

    // {"ZoomIn": "Open and Level > 3", "Idle": {"when": "end", "blend": 0.2}, "Hidden": ["end", "Hide"]}.
    // Any condition of a list is enough.
    void ReadTransitions(const Controller::Layer& layer, const std::string& from, const json::value& written,
                         std::vector<Controller::Transition>& transitions) const {
        for (const auto& [name, value] : written.as_object())
            Try(from + " to " + std::string(name), [&] {
                // Null removes a transition of the file below.
                if (value.is_null()) return;
                // Only this layer is searched, so a transition cannot lead into another one.
                const int state = made.FindState(layer, HashOf(name));
                if (state < 0) throw std::runtime_error("no such state");
                const auto add = [&](const json::value& when) {
                    transitions.push_back(ReadTransition(std::size_t(state), when));
                };
                if (!value.is_array()) return add(value);
                // Each entry becomes a transition of its own to the same state, which is what
                // makes one of them enough.
                for (const json::value& when : value.as_array()) add(when);
            });
    }

    Controller::Transition ReadTransition(std::size_t to, const json::value& written) const {
        Controller::Transition transition{to, {}};
        if (written.is_object()) {
            // Reads the conditions from "when" by calling itself, and then adds the blend to the
            // result.
            transition = ReadTransition(to, written.at("when"));
            if (const auto* blend = written.as_object().if_contains("blend"))
                transition.blend = blend->to_number<float>();
            return transition;
        }
        // Words are separated by spaces only, so "Level > 3" is a comparison, but "Level>3" would
        // be looked up as the name of a parameter.
        std::istringstream words{std::string(written.as_string())};
        std::vector<std::string> part;
        // Turns the words collected since the last "and" into a condition. "Open and Level > 3"
        // gives one from "Open" and one from "Level", ">" and "3".
        const auto finish = [&] {
            if (part.empty()) throw std::runtime_error("a condition is missing");
            ReadCondition(transition, part);
            part.clear();
        };
        for (std::string word; words >> word;)
            if (word == "and")
                finish();
            else
                part.push_back(word);
        // No "and" follows the last condition. This also refuses an empty text and one that ends
        // with "and".
        finish();
        return transition;
    }

    // "end", "after 0.5", "Open", "!Open", "PromptState == eZoomIn"
    void ReadCondition(Controller::Transition& transition, const std::vector<std::string>& words) const {
        static const std::pair<std::string_view, Controller::Comparison> comparisons[] = {
            {"==", Controller::Comparison::Equal},   {"!=", Controller::Comparison::NotEqual},
            {">", Controller::Comparison::Greater},  {"<", Controller::Comparison::Less},
            {">=", Controller::Comparison::AtLeast}, {"<=", Controller::Comparison::AtMost}};
        // Only three words can be a comparison. If the middle one is no operator, they are taken
        // as a name of three words further down.
        const auto found = words.size() == 3
                               ? std::ranges::find(comparisons, words[1], [](auto& c) { return c.first; })
                               : std::end(comparisons);
        // Tested before the names, so a parameter called "end" cannot be used alone as a
        // condition.
        if (words.size() == 1 && words[0] == "end") {
            transition.atEnd = true;
        } else if (words.size() == 2 && words[0] == "after") {
            transition.after = Number(words[1]);
        } else if (found != std::end(comparisons)) {
            const std::size_t parameter = ParameterCalled(words[0]);
            const std::vector<std::string>& names = made.parameters[parameter].values;
            const auto named = std::ranges::find(names, words[2]);
            // A name from the parameter's list stands for its index, so "PromptState == eZoomIn"
            // compares with 1 if eZoomIn is the second. Otherwise it must be a number; "true" is
            // refused, as a switch is written "Open" or "!Open".
            const float value = named == names.end() ? Number(words[2]) : float(named - names.begin());
            transition.conditions.push_back({parameter, found->second, value});
        } else {  // a name may have several words: "Spin Button"
            const std::string name = boost::join(words, " ");
            // `part` is never empty here and neither are its words, so there is a first character.
            const bool isNot = name[0] == '!';
            // "Open" becomes Open != 0 and "!Open" becomes Open == 0. `isNot` counts as 1 in
            // substr and so skips the "!".
            transition.conditions.push_back(
                {ParameterCalled(name.substr(isNot)),
                 isNot ? Controller::Comparison::Equal : Controller::Comparison::NotEqual, 0});
        }
    }

    // Throws instead of answering -1, so an unknown name leaves out the transition or the speed
    // that uses it.
    std::size_t ParameterCalled(std::string_view name) const {
        const int found = made.FindParameter(HashOf(name));
        if (found < 0) throw std::runtime_error("no such parameter '" + std::string(name) + "'");
        return std::size_t(found);
    }

    static float Number(const std::string& text) {
        char* end = nullptr;
        const float number = std::strtof(text.c_str(), &end);
        // The whole text must be a number: "0.5s" leaves an "s" behind. An empty text leaves
        // nothing behind, so it is tested separately.
        if (*end || text.empty()) throw std::runtime_error("no such value '" + text + "'");
        return number;
    }
};

std::shared_ptr<Controller> Controller::Find(const std::string& name) {
    ResourceFile* file = Resources::Find("animators", name);
    if (!file) return nullptr;
    // The file does not keep the controller alive. Animators that ask while it is in use share it;
    // after that it is read again.
    if (const auto known = file->asset.lock()) return std::static_pointer_cast<Controller>(known);

    const auto made = std::make_shared<Controller>();
    made->SetName(file->name);
    // A missing or circular "use" throws out of here to the caller, and nothing is remembered for
    // the file.
    ControllerReader{*made, file->Shown()}.Read(ReadFile(*file));
    file->asset = made;
    return made;
}

// Reading is the check: faults are collected on the way. The result is not kept.
static const Content::Check check("animators", [](ResourceFile& file) { Controller::Find(file.name); });

}  // namespace Engine
