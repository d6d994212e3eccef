/*
 * Reads colours from text and mixes them channel by channel in 8 bits, rounding to the nearest
 * value.
 */
#include "engine/render/Color.h"

namespace Engine {

Color Color::Parse(const std::string& text) {
    const bool isComplete = text.size() == 9, isOpaque = text.size() == 7;
    // The digits are checked first, because `stoul` would accept a sign or stop quietly at a wrong
    // letter.
    if ((!isComplete && !isOpaque) || text[0] != '#' ||
        text.find_first_not_of("0123456789abcdefABCDEF", 1) != text.npos)
        throw std::runtime_error("'" + text + "' is no colour");
    // "#ff8000" becomes ff8000ff, which is 255, 128, 0 and full alpha.
    const unsigned long n = std::stoul(text.substr(1) + (isOpaque ? "ff" : ""), nullptr, 16);
    return {std::uint8_t(n >> 24), std::uint8_t(n >> 16), std::uint8_t(n >> 8), std::uint8_t(n)};
}

Color Color::WithAlpha(float alpha) const {
    Color color = *this;
    color.a = std::uint8_t(std::lround(float(a) * std::clamp(alpha, 0.f, 1.f)));
    return color;
}

Color Lerp(Color from, Color to, float t) {
    const auto mix = [t](std::uint8_t a, std::uint8_t b) {
        // The clamp keeps a `t` outside 0 to 1 from wrapping around.
        return std::uint8_t(std::lround(std::clamp(std::lerp(float(a), float(b), t), 0.f, 255.f)));
    };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

Color Multiplied(Color a, Color b) {
    // Adding 127 rounds, and white leaves the other colour unchanged.
    const auto channel = [](int x, int y) { return std::uint8_t((x * y + 127) / 255); };
    return {channel(a.r, b.r), channel(a.g, b.g), channel(a.b, b.b), channel(a.a, b.a)};
}

}  // namespace Engine
