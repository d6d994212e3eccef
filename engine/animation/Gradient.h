#pragma once

#include <vector>

#include "engine/render/Color.h"

namespace Engine {

// Colours that run into each other. Content writes "#ffcc66", colours at equal distances such as
// ["#ffffff", "#ffcc66", "#ffcc6600"], or keys: [[0, "#ffffff"], [0.8, "#ffcc66"], [1, "#ffcc6600"]].
class Gradient {
public:
    struct Key {
        float time;
        Color color;
    };

    Gradient() = default;  // white
    explicit Gradient(std::vector<Key> keys) : _keys(std::move(keys)) {}

    Color Evaluate(float time) const;
    bool IsWhite() const { return _keys.empty(); }

private:
    std::vector<Key> _keys;
};

template <>
struct Value<Gradient> {
    static void Read(Gradient& gradient, const boost::json::value& json, Reading&);
    static void Copy(Gradient& to, const Gradient& from, const Copying&) { to = from; }
};

}  // namespace Engine
