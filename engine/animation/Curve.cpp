/*
 * Computes the value of a curve at a time, and reads curves from JSON. Evaluate first brings the
 * time between the keys by Inside, then finds the two keys around it and interpolates by their
 * slopes. AddKey turns named shapes into such slopes, so Evaluate knows nothing of shapes. Keys
 * have to be in the order of time, because Evaluate searches them by halves.
 */
#include "engine/animation/Curve.h"

#include <boost/json.hpp>

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>

#include "engine/object/Value.h"

namespace Engine {

namespace json = boost::json;

Curve Curve::Linear(float fromTime, float from, float toTime, float to) {
    // With the slope of the line at both ends, the cubic in Evaluate becomes that line. The two
    // times must differ.
    const float slope = (to - from) / (toTime - fromTime);
    return {{fromTime, from, slope, slope}, {toTime, to, slope, slope}};
}

float Curve::Evaluate(float time) const {
    if (_keys.empty()) return 0;
    time = Inside(time);
    // Finds the first key that is strictly later. Of several keys at one time the last counts, so
    // a curve can jump.
    const auto next = std::ranges::upper_bound(_keys, time, {}, &CurveKey::time);
    if (next == _keys.begin()) return next->value;
    const CurveKey& a = next[-1];
    if (next == _keys.end() || time == a.time) return a.value;

    const CurveKey& b = *next;
    if (std::isinf(a.out) || std::isinf(b.in)) return a.value;
    const float span = b.time - a.time, t = (time - a.time) / span, s = 1 - t;
    // A cubic Hermite curve. From 0 to 1 within one second, without slopes, time 0.25 gives 0.0625
    // * 2.5, about 0.156.
    return s * s * (1 + 2 * t) * a.value + t * t * (1 + 2 * s) * b.value +
           t * s * span * (s * a.out - t * b.in);
}

// Maps a time outside the keys to the time within them that has the same value.
float Curve::Inside(float time) const {
    const float first = _keys.front().time, last = _keys.back().time;
    if (time >= first && time <= last) return time;
    const CurveEnd end = time < first ? before : after;
    // With a single key time, the division below would be by 0.
    if (end == CurveEnd::Hold || first == last) return std::clamp(time, first, last);

    // For keys from 0 to 2, time 2.5 is 1.25 passes: a loop gives 0.5, and pingPong, backwards in
    // odd passes, 1.5. Time -0.5 is in pass -1, which fmod leaves negative, hence the test against
    // 0.
    const float passes = (time - first) / (last - first), whole = std::floor(passes);
    const bool isBackwards = end == CurveEnd::PingPong && std::fmod(whole, 2.f) != 0;
    return std::lerp(first, last, isBackwards ? 1 - (passes - whole) : passes - whole);
}

// ---- As content writes it ----

// A shape is a pair of slopes. "in" and "out" are half a parabola, whose steep end has twice the slope of the
// straight line.
void Curve::AddKey(const json::array& written, float value) {
    CurveKey key{written.at(0).to_number<float>(), value};
    if (!_keys.empty() && key.time < _keys.back().time) throw std::runtime_error("a key comes too late");

    if (written.size() > 2 && written[2].is_number()) {
        key.in = written[2].to_number<float>();
        key.out = written.size() > 3 ? written[3].to_number<float>() : key.in;
    } else if (written.size() > 2) {
        const json::string& shape = written[2].as_string();
        // The first key has no way leading to it, so its shape changes a key that is thrown away.
        CurveKey unused;
        CurveKey& last = _keys.empty() ? unused : _keys.back();
        // A shape sets the slope out of the last key as well as the one into this key. For "out"
        // from 0.6 to 1.06 in 0.2 seconds, the slope is 2.3 and the last key leaves with 4.6.
        const float slope = key.time > last.time ? (value - last.value) / (key.time - last.time) : 0;
        if (shape == "linear")
            last.out = key.in = slope;
        else if (shape == "in")
            key.in = 2 * slope;
        else if (shape == "out")
            last.out = 2 * slope;
        else if (shape == "hold")
            last.out = std::numeric_limits<float>::infinity();
        else if (shape != "smooth")
            throw std::runtime_error("no such shape '" + std::string(shape) + "'");
    }
    _keys.push_back(key);
}

namespace {

CurveEnd ReadEnd(const json::value& json) {
    if (json == "hold") return CurveEnd::Hold;
    if (json == "loop") return CurveEnd::Loop;
    if (json == "pingPong") return CurveEnd::PingPong;
    throw std::runtime_error("outside its keys a curve can hold, loop or pingPong");
}

}  // namespace

void Value<Curve>::Read(Curve& curve, const json::value& json, Reading& reading) {
    curve = {};
    if (json.is_object()) {
        for (const auto& [name, value] : json.as_object())
            if (name != "keys" && name != "before" && name != "after") ThrowNoSuchMember(name);
        // This call resets the whole curve, so the ends have to be read after it.
        Read(curve, json.as_object().at("keys"), reading);
        if (const auto* before = json.as_object().if_contains("before")) curve.before = ReadEnd(*before);
        if (const auto* after = json.as_object().if_contains("after")) curve.after = ReadEnd(*after);
    } else if (json.is_string()) {
        curve.AddKey({0, 0}, 0);
        curve.AddKey({1, 1, json}, 1);
    } else if (json.is_number()) {
        curve.AddKey({0, json}, json.to_number<float>());
    } else {
        for (const json::value& key : json.as_array())
            curve.AddKey(key.as_array(), key.as_array().at(1).to_number<float>());
    }
}

}  // namespace Engine
