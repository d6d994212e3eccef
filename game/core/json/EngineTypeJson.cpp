/*
 * Reads and writes vectors, colours and matrices as JSON objects with one number for each named
 * member. Part fetches and checks each number, and an exception from it passes through Read to the
 * caller. The names used in Read and Write must stay equal, or written data could not be read
 * back.
 */
#include "game/core/json/EngineTypeJson.h"

#include <boost/json.hpp>

#include "game/core/Errors.h"
#include "game/core/json/Record.h"

namespace Slots {
namespace {

using boost::json::object;
using boost::json::value;

// A missing member and one of the wrong type throw different errors. Whole numbers are accepted as
// well, and members that nobody asks for are ignored.
float Part(const value& json, std::string_view name) {
    if (!json.is_object()) throw JsonError("an object was expected");
    const value* part = json.get_object().if_contains(name);
    if (!part) throw KeyNotFoundError("there is no " + std::string(name));
    if (!part->is_number()) throw JsonError("a number was expected for " + std::string(name));
    return part->to_number<float>();
}

std::uint8_t Light(const value& json, std::string_view name) {
    // Limiting comes before scaling, so 1.7 gives 255 and not a value too large for a byte. 0.5
    // gives 127.5, rounded to 128.
    return std::uint8_t(std::lround(std::clamp(Part(json, name), 0.f, 1.f) * 255));
}

}  // namespace

void JsonForm<Engine::Vector>::Read(Engine::Vector& vector, const value& json) {
    vector = {Part(json, "x"), Part(json, "y")};
}
value JsonForm<Engine::Vector>::Write(const Engine::Vector& v) { return object{{"x", v.x}, {"y", v.y}}; }

void JsonForm<Engine::Vector3>::Read(Engine::Vector3& vector, const value& json) {
    vector = {Part(json, "x"), Part(json, "y"), Part(json, "z")};
}
value JsonForm<Engine::Vector3>::Write(const Engine::Vector3& v) {
    return object{{"x", v.x}, {"y", v.y}, {"z", v.z}};
}

void JsonForm<Engine::Color>::Read(Engine::Color& color, const value& json) {
    color = {Light(json, "r"), Light(json, "g"), Light(json, "b"), Light(json, "a")};
}
value JsonForm<Engine::Color>::Write(const Engine::Color& c) {
    // The divisor is a double, since whole numbers would give 0 for everything below 255. 128 is
    // written as about 0.502 and read back as 128.
    return object{{"r", c.r / 255.}, {"g", c.g / 255.}, {"b", c.b / 255.}, {"a", c.a / 255.}};
}

void JsonForm<Vector4>::Read(Vector4& vector, const value& json) {
    vector = {Part(json, "x"), Part(json, "y"), Part(json, "z"), Part(json, "w")};
}
value JsonForm<Vector4>::Write(const Vector4& v) {
    return object{{"x", v.x}, {"y", v.y}, {"z", v.z}, {"w", v.w}};
}

void JsonForm<Matrix4x4>::Read(Matrix4x4& matrix, const value& json) {
    // The elements are filled one by one as v0, v1 and so on, so a missing one leaves the matrix
    // partly changed. The vectors and the colour are assigned only after all their parts were
    // read.
    for (int i = 0; float& element : matrix.elements) element = Part(json, "v" + std::to_string(i++));
}
value JsonForm<Matrix4x4>::Write(const Matrix4x4& matrix) {
    object written;
    for (int i = 0; const float element : matrix.elements) written["v" + std::to_string(i++)] = element;
    return written;
}

}  // namespace Slots
