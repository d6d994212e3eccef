#pragma once

#include <initializer_list>
#include <vector>

namespace boost::json {
class array;
class value;
}  // namespace boost::json

namespace Engine {

template <class T>
struct Value;
struct Reading;
struct Copying;

struct CurveKey {
    float time = 0, value = 0;
    // Slopes before and after the key; an infinite one holds the value until the next key.
    float in = 0, out = 0;
};

// What a curve does outside its keys.
enum class CurveEnd { Hold, Loop, PingPong };

// A value over time that artists draw. Between two keys without slopes it eases out of the one and into the
// other: `Curve{{0, 0}, {1, 1}}`. At a key it has exactly that key's value. Content writes
//
//     0.5                                              the same at all times
//     "out"                                            from 0 to 1 in that shape
//     [[0, 0.6], [0.2, 1.06, "out"], [0.3, 1]]         keys, with the shape of the way to each of them:
//                                                      smooth (if none is named), linear, in, out or hold
//     [[0, 0, 0, 2], [1, 1, 0, 0]]                     keys with their slopes in and out
//     {"keys": [[0, 0], [1, 5]], "after": "loop"}      outside: hold, loop or pingPong
class Curve {
public:
    Curve() = default;  // without keys, the value is always 0
    Curve(std::initializer_list<CurveKey> keys) : _keys(keys) {}
    explicit Curve(std::vector<CurveKey> keys) : _keys(std::move(keys)) {}
    static Curve Constant(float value) { return {{0, value}}; }
    static Curve Linear(float fromTime = 0, float from = 0, float toTime = 1, float to = 1);

    float Evaluate(float time) const;

    std::size_t KeyCount() const { return _keys.size(); }
    float Length() const { return _keys.empty() ? 0 : _keys.back().time; }  // the last key's time

    CurveEnd before = CurveEnd::Hold, after = CurveEnd::Hold;

    // Adds a key, written as in content, at the end. `value` is given apart, because clips split a key with
    // several numbers into several curves.
    void AddKey(const boost::json::array& written, float value);

private:
    float Inside(float time) const;

    std::vector<CurveKey> _keys;
};

template <>
struct Value<Curve> {
    static void Read(Curve& curve, const boost::json::value& json, Reading&);
    static void Copy(Curve& to, const Curve& from, const Copying&) { to = from; }
};

}  // namespace Engine
