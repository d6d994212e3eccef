/*
 * Gives the colour of a gradient at a time, and reads gradients from JSON as one colour or a list,
 * with or without times.
 */
#include "engine/animation/Gradient.h"

namespace Engine {

Color Gradient::Evaluate(float time) const {
    if (_keys.empty()) return {};
    // Outside the keys the nearest colour holds. Between them the divisor can't be 0, as the next
    // key is strictly later than the last.
    const auto next = std::ranges::upper_bound(_keys, time, {}, &Key::time);
    if (next == _keys.begin()) return next->color;
    const Key& last = next[-1];
    return next == _keys.end() ? last.color
                               : Lerp(last.color, next->color, (time - last.time) / (next->time - last.time));
}

void Value<Gradient>::Read(Gradient& gradient, const boost::json::value& json, Reading&) {
    // Filled apart, so a fault leaves the old gradient unchanged.
    std::vector<Gradient::Key> keys;
    const auto add = [&](float time, const boost::json::value& color) {
        if (!keys.empty() && time < keys.back().time) throw std::runtime_error("a colour comes too late");
        keys.push_back({time, Color::Parse(std::string(color.as_string()))});
    };
    if (json.is_string()) {
        add(0, json);
    } else {
        // Colours without a time are spread evenly by their place: three get 0, 0.5 and 1. A
        // single one gets 0, which avoids dividing by 0.
        const boost::json::array& written = json.as_array();
        for (std::size_t i = 0; i < written.size(); ++i)
            if (written[i].is_array())
                add(written[i].at(0).to_number<float>(), written[i].at(1));
            else
                add(written.size() > 1 ? float(i) / float(written.size() - 1) : 0, written[i]);
    }
    gradient = Gradient(std::move(keys));
}

}  // namespace Engine
