// Animation state machines from JSON: parameters, states with clips and behaviours, transitions.
//
//     { "parameters": {"PromptState": ["eHidden", "eZoomIn", "eShowing", "eZoomOut"], "Flash": "trigger"},
//       "states": {
//           "Waiting": {"clip": {"alpha": 0}, "to": {"ZoomIn": "PromptState == eZoomIn"}},
//           "ZoomIn":  {"clip": {"alpha": [[0, 0], [0.2, 1, "linear"]]}, "to": {"Showing": "end"}},
//           "Showing": {"SetPromptState": {}} } }
//
// The first state is where it begins. A clip names a property of the animator's object or, below the name of
// an object under it, of that one. It writes only what it names; everything else stays as it is.
#pragma once

#include <boost/json/fwd.hpp>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {

class Animator;

struct StateInfo {
    std::size_t nameHash, fullPathHash;  // HashOf("Showing"), HashOf("Base Layer.Showing")
    float normalizedTime, length;
};
inline std::size_t HashOf(std::string_view name) { return std::hash<std::string_view>()(name); }

class StateBehaviour : public Object {
public:
    virtual void OnStateEnter(Animator&, const StateInfo&) {}
    virtual void OnStateExit(Animator&, const StateInfo&) {}
};

class AnimatorController : public Asset {
public:
    struct Parameter {
        std::string name;
        bool isTrigger = false;
        float initial = 0;
        std::vector<std::string> values;  // the names of an integer's values
    };
    struct Condition {
        std::size_t parameter;
        std::string compare;
        float value;
    };
    struct Transition {
        std::size_t to;
        bool atEnd = false;
        std::vector<Condition> conditions;
    };
    struct Key {
        float time, value;
        std::string shape;  // how the value gets here from the key before
    };
    struct Track {
        std::string object, property;
        std::vector<Key> keys;
    };
    struct State {
        std::string name;
        float length = 0;
        bool loop = false;
        std::vector<Track> clip;
        std::vector<Transition> transitions;
        std::vector<std::string> behaviours;
    };
    std::vector<Parameter> parameters;
    std::vector<State> states;

    static std::shared_ptr<AnimatorController> Find(const std::string& name);

private:
    void ReadClip(State& state, const std::string& object, const boost::json::object& json);
    Transition ReadTransition(const std::string& to, const std::string& when) const;
};

class Animator : public Component {
public:
    bool HasParameter(std::string_view name) const;
    float Get(std::string_view parameter) const;
    int GetInteger(std::string_view parameter) const { return int(Get(parameter)); }
    void Set(std::string_view parameter, float value);   // kept while the animator is off
    void SetTrigger(std::string name) { Set(name, 1); }  // stays set until a transition consumes it
    void ResetTrigger(std::string name) { Set(name, 0); }
    void Play(std::string state);
    const std::string& StateName() const { return _controller->states[_state].name; }

    template <class T>
    std::vector<T*> GetBehaviours() {  // always the same ones, whether the animator has run or not
        std::vector<T*> found;
        for (auto& [state, behaviour] : Behaviours())
            if (T* t = dynamic_cast<T*>(behaviour.get())) found.push_back(t);
        return found;
    }

    void OnEnabled() override { Enter(0); }  // its first pose at once: nothing shows as it was authored
    void OnAnimate(float seconds) override;
    void CheckContent() override { Bind(); }

private:
    struct Bound {
        void (*set)(void* target, float value);
        void* target;
        const std::vector<AnimatorController::Key>* keys;
    };
    std::vector<std::pair<std::size_t, std::unique_ptr<StateBehaviour>>>& Behaviours();
    std::size_t IndexOf(std::string_view parameter) const;
    void Bind();
    void Enter(std::size_t state);
    void Pose();
    void Tell(void (StateBehaviour::*hook)(Animator&, const StateInfo&));

    std::shared_ptr<AnimatorController> _controller;
    std::vector<float> _values;
    std::vector<std::vector<Bound>> _clips;  // for each state
    std::vector<std::pair<std::size_t, std::unique_ptr<StateBehaviour>>> _behaviours;
    std::size_t _state = 0;
    float _time = 0;
    bool _entered = false;
    AUTHORED(Animator, _controller, SetTrigger, ResetTrigger, Play)
};

// Tells components that its animator has entered or left the state that carries it.
class SimpleStateMachineBehavior : public StateBehaviour {
public:
    Event<const StateInfo&> StateEnter, StateExit;
    void OnStateEnter(Animator&, const StateInfo& state) override { StateEnter(state); }
    void OnStateExit(Animator&, const StateInfo& state) override { StateExit(state); }
};

}  // namespace Engine
