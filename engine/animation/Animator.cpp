#include "engine/animation/Animator.h"

#include <sstream>

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/ContentChecks.h"

namespace Engine {

namespace json = boost::json;
DESCRIBED(Animator, Component);
DESCRIBED(StateBehaviour, Object);
DESCRIBED(SimpleStateMachineBehavior, StateBehaviour);

namespace {

template <class List>
std::size_t Index(const List& list, std::string_view name, const char* kind) {
    const auto found = std::ranges::find(list, name, [](auto& item) { return std::string_view(item.name); });
    if (found == list.end())
        throw std::runtime_error(std::string("no ") + kind + " '" + std::string(name) + "'");
    return std::size_t(found - list.begin());
}

// A trigger says "trigger", an integer may name its values; true, 0 and 0.5 are what they look like.
AnimatorController::Parameter ReadParameter(std::string name, const json::value& json) {
    AnimatorController::Parameter parameter{std::move(name), json.is_string(), 0, {}};
    if (json.is_array()) parameter.values = json::value_to<std::vector<std::string>>(json);
    if (json.is_bool()) parameter.initial = json.as_bool();
    if (json.is_number()) parameter.initial = json.to_number<float>();
    return parameter;
}

float Shaped(float t, const std::string& shape) {
    if (shape == "linear") return t;
    if (shape == "hold") return 0;
    if (shape == "in") return t * t;
    if (shape == "out") return 1 - (1 - t) * (1 - t);
    return t * t * (3 - 2 * t);  // smooth
}

float ValueAt(const std::vector<AnimatorController::Key>& keys, float time) {
    if (time >= keys.back().time) return keys.back().value;  // exactly
    std::size_t next = 0;
    while (keys[next].time <= time) ++next;
    if (next == 0) return keys[0].value;
    const auto &a = keys[next - 1], &b = keys[next];
    return std::lerp(a.value, b.value, Shaped((time - a.time) / (b.time - a.time), b.shape));
}

}  // namespace

// ---- The controller ----

std::shared_ptr<AnimatorController> AnimatorController::Find(const std::string& name) {
    ResourceFile* file = Resources::Find("animators", name);
    if (!file) return nullptr;
    if (const auto known = file->asset.lock()) return std::static_pointer_cast<AnimatorController>(known);

    auto made = std::make_shared<AnimatorController>();
    made->SetName(file->name);
    const json::object content = Content::Parse(*file);
    if (const auto* parameters = content.if_contains("parameters"))
        for (const auto& [key, value] : parameters->as_object())
            made->parameters.push_back(ReadParameter(key, value));
    const json::object& states = content.at("states").as_object();
    for (const auto& [key, value] : states) made->states.emplace_back().name = key;
    for (State& state : made->states) {
        for (const auto& [key, value] : states.at(state.name).as_object()) {
            if (key == "clip")
                made->ReadClip(state, "", value.as_object());
            else if (key == "length")
                state.length = value.to_number<float>();
            else if (key == "loop")
                state.loop = value.as_bool();
            else if (key == "to")
                for (const auto& [to, when] : value.as_object())
                    state.transitions.push_back(made->ReadTransition(to, when.as_string().c_str()));
            else if (FindClass(std::string_view(key)))
                state.behaviours.emplace_back(key);
            else
                throw std::runtime_error(file->Shown() + ": " + state.name + ": no such word or behaviour '" +
                                         std::string(key) + "'");
        }
    }
    file->asset = made;
    return made;
}

static const Content::Check check("animators",
                                  [](ResourceFile& file) { AnimatorController::Find(file.name); });

void AnimatorController::ReadClip(State& state, const std::string& object, const json::object& json) {
    for (const auto& [name, value] : json) {
        if (value.is_object()) {
            ReadClip(state, name, value.as_object());
            continue;
        }
        Track& track = state.clip.emplace_back(Track{object, name, {}});
        if (value.is_number())
            track.keys.push_back({0, value.to_number<float>(), {}});
        else
            for (const auto& key : value.as_array()) {
                const json::array& parts = key.as_array();
                const float number = parts.at(1).is_bool() ? parts[1].as_bool() : parts[1].to_number<float>();
                track.keys.push_back({parts[0].to_number<float>(), number,
                                      parts.size() > 2 ? parts[2].as_string().c_str() : ""});
            }
        state.length = std::max(state.length, track.keys.back().time);
    }
}

// "end", "Open", "!Open", "PromptState == eZoomIn", and several of them joined by "and".
AnimatorController::Transition AnimatorController::ReadTransition(const std::string& to,
                                                                  const std::string& when) const {
    Transition transition{Index(states, to, "state"), false, {}};
    std::istringstream words(when);
    for (std::string word; words >> word;) {
        if (word == "and") continue;
        if (word == "end") {
            transition.atEnd = true;
            continue;
        }
        const bool isNot = word[0] == '!';
        Condition condition{Index(parameters, word.substr(isNot), "parameter"), isNot ? "==" : "!=", 0};
        const Parameter& parameter = parameters[condition.parameter];
        const auto next = words.tellg();
        std::string compare, value;
        if (words >> compare && compare != "and") {
            words >> value;
            const auto named = std::ranges::find(parameter.values, value);
            const bool isName = named != parameter.values.end();
            condition = {condition.parameter, compare,
                         isName ? float(named - parameter.values.begin()) : std::stof(value)};
        } else if (words) {
            words.seekg(next);
        }
        transition.conditions.push_back(condition);
    }
    return transition;
}

// ---- The animator ----

std::size_t Animator::IndexOf(std::string_view parameter) const {
    return Index(_controller->parameters, parameter, "parameter");
}

bool Animator::HasParameter(std::string_view name) const {
    return _controller &&
           std::ranges::any_of(_controller->parameters, [&](auto& p) { return p.name == name; });
}

float Animator::Get(std::string_view parameter) const {
    const std::size_t index = IndexOf(parameter);
    return _values.empty() ? _controller->parameters[index].initial : _values[index];
}

void Animator::Set(std::string_view parameter, float value) {
    if (_values.empty())
        for (const auto& p : _controller->parameters) _values.push_back(p.initial);
    _values[IndexOf(parameter)] = value;
}

void Animator::Play(std::string state) { Enter(Index(_controller->states, state, "state")); }

std::vector<std::pair<std::size_t, std::unique_ptr<StateBehaviour>>>& Animator::Behaviours() {
    if (_behaviours.empty())
        for (std::size_t i = 0; i < _controller->states.size(); ++i)
            for (const std::string& name : _controller->states[i].behaviours) {
                std::unique_ptr<Object> made = FindClass(name)->create();
                if (dynamic_cast<StateBehaviour*>(made.get()))
                    _behaviours.emplace_back(i, static_cast<StateBehaviour*>(made.release()));
            }
    return _behaviours;
}

// Finds what each clip moves: an object's own property, or a number or switch among its components' fields.
void Animator::Bind() {
    if (!_controller) return;
    static const std::unordered_map<std::string_view, void (*)(void*, float)> properties{
        {"x", [](void* o, float v) { static_cast<SceneObject*>(o)->place.position.x = v; }},
        {"y", [](void* o, float v) { static_cast<SceneObject*>(o)->place.position.y = v; }},
        {"scale", [](void* o, float v) { static_cast<SceneObject*>(o)->place.scale = {v, v}; }},
        {"turn", [](void* o, float v) { static_cast<SceneObject*>(o)->place.turn = v; }},
        {"active",
         [](void* o, float v) {
             if (auto* object = static_cast<SceneObject*>(o); object->IsActive() != (v > 0))
                 object->SetActive(v > 0);
         }},
    };
    for (const auto& state : _controller->states) {
        std::vector<Bound>& clip = _clips.emplace_back();
        for (const auto& track : state.clip) {
            SceneObject* object = &Host();
            const auto any = [](Object& o) -> Object* { return dynamic_cast<SceneObject*>(&o); };
            if (!track.object.empty())
                object = static_cast<SceneObject*>(Reading{&Host()}.Find(track.object, any));
            Bound bound{nullptr, object, &track.keys};
            if (const auto own = properties.find(track.property); own != properties.end())
                bound.set = own->second;
            for (auto& component : object->Components())
                if (const Field* f = ClassOf(*component).FindField(track.property);
                    f && f->type == &typeOf<float>)
                    bound = {[](void* field, float v) { *static_cast<float*>(field) = v; }, f->at(*component),
                             &track.keys};
            if (!bound.set)
                throw std::runtime_error(state.name + ": nothing to animate is called '" + track.property +
                                         "'");
            clip.push_back(bound);
        }
    }
}

// The current state changes here, at once; a behaviour may already play another one.
void Animator::Enter(std::size_t state) {
    if (!_controller) return;
    if (_clips.empty()) Bind();
    if (std::exchange(_entered, true)) Tell(&StateBehaviour::OnStateExit);
    _state = state;
    _time = 0;
    Tell(&StateBehaviour::OnStateEnter);
    Pose();
}

void Animator::Tell(void (StateBehaviour::*hook)(Animator&, const StateInfo&)) {
    const auto& state = _controller->states[_state];
    const float part = state.length > 0 ? _time / state.length : 1;
    const StateInfo info{HashOf(state.name), HashOf("Base Layer." + state.name), part, state.length};
    for (const std::size_t told = _state; auto& [carrier, behaviour] : Behaviours())
        if (carrier == told) (behaviour.get()->*hook)(*this, info);
}

void Animator::Pose() {
    const auto& state = _controller->states[_state];
    const float time = state.loop && state.length > 0 ? std::fmod(_time, state.length) : _time;
    for (const Bound& bound : _clips[_state]) bound.set(bound.target, ValueAt(*bound.keys, time));
}

void Animator::OnAnimate(float seconds) {
    if (!_controller) return;
    _time += seconds;
    Pose();
    for (const auto& transition : _controller->states[_state].transitions) {
        if (transition.atEnd && _time < _controller->states[_state].length) continue;
        const auto holds = [&](const AnimatorController::Condition& c) {
            const float value = Get(_controller->parameters[c.parameter].name);
            return c.compare == "=="   ? value == c.value
                   : c.compare == "!=" ? value != c.value
                   : c.compare == ">"  ? value > c.value
                                       : value < c.value;
        };
        if (!std::ranges::all_of(transition.conditions, holds)) continue;
        for (const auto& c : transition.conditions)
            if (_controller->parameters[c.parameter].isTrigger) _values[c.parameter] = 0;
        return Enter(transition.to);
    }
}

}  // namespace Engine
