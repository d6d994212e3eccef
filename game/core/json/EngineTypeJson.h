#pragma once

#include "engine/object/Vector.h"
#include "engine/render/Color.h"
#include "game/core/json/RecordValue.h"

// How records hold the engine's own values: {"x": 1, "y": 0.5}, {"r": 1, "g": 0.5, "b": 0, "a": 1}. Include
// it where such a record is described. A missing part throws `std::out_of_range`.
namespace Slots {

template <>
struct JsonForm<Engine::Vector> {
    static void Read(Engine::Vector& vector, const boost::json::value& json);
    static boost::json::value Write(const Engine::Vector& vector);
};

template <>
struct JsonForm<Engine::Vector3> {
    static void Read(Engine::Vector3& vector, const boost::json::value& json);
    static boost::json::value Write(const Engine::Vector3& vector);
};

template <>
struct JsonForm<Engine::Color> {
    static void Read(Engine::Color& color, const boost::json::value& json);
    static boost::json::value Write(const Engine::Color& color);
};

}  // namespace Slots
