#pragma once

#include <boost/json/fwd.hpp>

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"
#include "engine/object/Object.h"

namespace Engine {

struct Class;

// What an animator plays: a state machine that artists write as content/animators/NAME.json.
//
//     { "use": "Symbol",                          another controller, with this one laid over it
//       "parameters": {"Win": "trigger", "Open": false, "Level": 1, "Pace": 0.5,
//                      "PromptState": ["eHidden", "eZoomIn"]},            an integer whose values have names
//       "any": {"Won": "Win"},                    from whatever state is current
//       "states": {                               it begins in the first
//           "Idle": {"loop": true, "clip": {"alpha": [[0, 0.8], [1, 1], [2, 0.8]]},
//                    "to": {"Opened": "Open and Level > 3", "Won": ["PromptState == eZoomIn", "after 5"]}},
//           "Won":  {"clip": {"scale": [[0, 1], [0.2, 1.3, "out"], [0.5, 1]], "Glow": {"active": true}},
//                    "events": [[0.2, "Coins.Play"], [0.4, {"SetTrigger": "Shine"}]], "speed": "Pace",
//                    "SimpleStateMachineBehavior": {},                    a capital letter: a behaviour
//                    "to": {"Idle": {"when": "end", "blend": 0.2}}},
//           "Opened": {} },
//       "layers": {"Tier 1": {"weight": 0, "states": {...}}} }
//
// A clip names what it changes on the animator's object, or below the name of an object under it: "x", "y",
// "z", "move", "size", "scale", "turn", "active", or a field of a component such as "alpha" or "Image.color".
// Its values are keys like those of curves; switches, pictures and texts change at their keys. Properties
// that no clip names stay as they are.
//
// A part with an error is left out and reported as a fault of the content, with its state and property; the
// rest plays.
class AnimatorController : public Asset {
public:
    // Null if there is no such file.
    static std::shared_ptr<AnimatorController> Find(const std::string& name);

    struct Parameter {
        std::string name;
        std::size_t hash;
        bool isTrigger = false;
        float initial = 0;
        std::vector<std::string> values;  // the names of an integer's values
    };
    enum class Comparison { Equal, NotEqual, Greater, Less, AtLeast, AtMost };
    struct Condition {
        std::size_t parameter;
        Comparison comparison;
        float value;

        bool Holds(const std::vector<float>& values) const;
    };
    struct Transition {
        std::size_t to;
        std::vector<Condition> conditions;
        bool atEnd = false;  // of the clip; a looping one ends with each pass
        float after = 0;     // seconds that the state has been played
        float blend = 0;     // seconds in which the new clip takes over
    };

    // How a clip changes a property. A colour or a place has a curve for each of its numbers. For a picture
    // or a text the value of the curve is an index in `choices`.
    struct Track {
        std::string object, property;  // an empty `object` is the animator's own
        std::vector<Curve> curves;
        std::vector<const boost::json::value*> choices;
    };
    struct ClipEvent {
        float time;
        const boost::json::value* calls;
    };
    struct Behaviour {
        const Class* type;
        const boost::json::value* fields;
    };
    struct State {
        std::string name;
        std::size_t nameHash = 0, fullPathHash = 0;
        float length = 0;
        bool loop = false;
        float speed = 1;
        int speedParameter = -1;  // the parameter that multiplies the speed; -1 for none
        std::vector<Track> clip;
        std::vector<ClipEvent> events;  // in the order of time
        std::vector<Transition> transitions;
        std::vector<Behaviour> behaviours;

        bool IsName(std::size_t hash) const { return hash == nameHash || hash == fullPathHash; }
    };
    struct Layer {
        std::string name;
        float weight = 1;
        std::vector<State> states;  // at least one
        std::vector<Transition> fromAny;
    };

    std::vector<Parameter> parameters;
    std::vector<Layer> layers;  // the first is the "Base Layer"

    int FindParameter(std::size_t hash) const;                  // -1 if there is none
    int FindState(const Layer& layer, std::size_t hash) const;  // by its name or its full path
    float FirstClipLength() const;                              // 0 without a clip
    void WarnOnce(const std::string& text) const;

private:
    std::shared_ptr<const boost::json::object> _content;  // owns the JSON that the pointers above refer to
    mutable std::vector<std::string> _warnings;

    friend struct ControllerReader;
};

}  // namespace Engine
