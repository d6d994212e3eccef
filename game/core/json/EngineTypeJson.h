#pragma once

#include <array>

#include "engine/object/Vector.h"
#include "engine/render/Color.h"
#include "game/core/json/RecordValue.h"

// How records hold the engine's own values: {"x": 1, "y": 0.5}, {"r": 1, "g": 0.5, "b": 0, "a": 1}. Include
// this header where such a record is described. A missing component throws `KeyNotFoundError`.
namespace Slots {

// Values of three-dimensional tools. The game only passes them on.
struct Vector4 {
    float x = 0, y = 0, z = 0, w = 0;
};
using Quaternion = Vector4;
struct Matrix4x4 {
    std::array<float, 16> elements{};  // column by column: "v0" to "v15"
};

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

template <>
struct JsonForm<Vector4> {
    static void Read(Vector4& vector, const boost::json::value& json);
    static boost::json::value Write(const Vector4& vector);
};

template <>
struct JsonForm<Matrix4x4> {
    static void Read(Matrix4x4& matrix, const boost::json::value& json);
    static boost::json::value Write(const Matrix4x4& matrix);
};

}  // namespace Slots
