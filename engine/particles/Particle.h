#pragma once

#include "engine/object/Value.h"
#include "engine/render/Color.h"

namespace Engine {

// A live particle. Place and speed are in the space of its system: that of the object, or the world.
struct Particle {
    Vector position, velocity;  // units, units a second
    float age = 0, lifetime = 1;
    float size = 0;            // its width when it was born
    float turn = 0, spin = 0;  // degrees, degrees a second
    Color color;
    std::uint32_t choice = 0;  // a random number that selects the picture

    float RemainingLifetime() const { return lifetime - age; }
};

// Where particles are born.
enum class ParticleShape {
    Point,
    Box,     // anywhere in it
    Circle,  // anywhere in it, and away from its middle
    Line     // anywhere along its points
};
BOOST_DESCRIBE_ENUM(ParticleShape, Point, Box, Circle, Line)

// A value that is drawn anew for each particle. Content writes [least, most], or one number for both.
struct Range {
    float least = 0, most = 0;

    Range() = default;
    Range(float both) : least(both), most(both) {}
    Range(float least, float most) : least(least), most(most) {}
};

// Several particles at one moment of the duration, once or again and again.
struct ParticleBurst {
    float time = 0;
    Range count = 10;
    int cycles = 1;  // 0: until the duration ends
    float interval = 0.01f;
};
BOOST_DESCRIBE_STRUCT(ParticleBurst, (), (time, count, cycles, interval))

template <>
struct Value<Range> {
    static void Read(Range& range, const boost::json::value& json, Reading& reading) {
        Vector both;
        Value<Vector>::Read(both, json, reading);
        range = {both.x, both.y};
    }
    static void Copy(Range& to, const Range& from, const Copying&) { to = from; }
};

}  // namespace Engine
