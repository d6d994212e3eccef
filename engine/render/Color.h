#pragma once

#include <cstdint>
#include <string>

#include "engine/object/Value.h"

namespace Engine {

// Content writes "#ffcc66" or, with its opacity, "#ffcc6680".
struct Color {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    static Color Parse(const std::string& text);
    bool operator==(const Color&) const = default;
    Color WithAlpha(float alpha) const;  // its own opacity times this one
};
Color Lerp(Color from, Color to, float t);
Color Multiplied(Color a, Color b);  // as a coloured glass over a picture

template <>
struct Value<Color> {
    static void Read(Color& color, const boost::json::value& json, Reading&) {
        color = Color::Parse(std::string(json.as_string()));
    }
    static void Copy(Color& to, const Color& from, const Copying&) { to = from; }
};

}  // namespace Engine
