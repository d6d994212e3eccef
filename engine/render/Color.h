#pragma once

#include <cstdint>
#include <string>

#include "engine/object/Value.h"

namespace Engine {

// Written as "#ffcc66" in content, or with opacity as "#ffcc6680".
struct Color {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    static Color Parse(const std::string& text);
    bool operator==(const Color&) const = default;
    Color WithAlpha(float alpha) const;  // multiplies the opacity
};
Color Lerp(Color from, Color to, float t);
Color Multiplied(Color a, Color b);  // like a coloured glass over a picture

template <>
struct Value<Color> {
    static void Read(Color& color, const boost::json::value& json, Reading&) {
        color = Color::Parse(std::string(json.as_string()));
    }
    static void Copy(Color& to, const Color& from, const Copying&) { to = from; }
};

}  // namespace Engine
