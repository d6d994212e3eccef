/*
 * Finds a person's friends in a JSON list, builds portrait addresses and paints portraits by
 * arithmetic. A portrait follows from id and size alone: a hash of the id chooses the colours, and
 * each pixel then goes through a fixed stack of ovals. So nothing has to be stored for a person to
 * look the same each time.
 */
#include "services/social/FacebookPeople.h"

#include <algorithm>
#include <cmath>

#include <boost/json.hpp>

namespace Services::FacebookPeople {

std::string PortraitAddress(std::string_view id) {
    return std::string(kGraphAddress) + std::string(id) + "/picture?type=normal";
}

// People without a "friends" member are passed over, and an unknown id gives an empty list.
std::vector<std::string> FriendsOf(const boost::json::array& people, std::string_view id) {
    for (const auto& person : people)
        if (const auto* friends = person.as_object().if_contains("friends");
            friends && person.at("id").as_string() == id)
            return boost::json::value_to<std::vector<std::string>>(*friends);
    return {};
}

std::shared_ptr<SDL_Surface> DrawPortrait(std::string_view id, int size) {
    std::uint32_t luck = 2166136261u;
    // An FNV-1a hash, which relies on unsigned wrapping. The cast gives bytes above 127 the same
    // value whether char is signed or not.
    for (const char letter : id) luck = (luck ^ std::uint8_t(letter)) * 16777619u;
    const auto choose = [&](std::initializer_list<Uint32> colors) {
        luck = luck * 1664525u + 1013904223u;
        // Skips the low bits, which repeat after few steps in a generator of this kind.
        return colors.begin()[(luck >> 16) % colors.size()];
    };
    // Each choice advances `luck`, so a changed order or an added colour alters the portraits.
    // Long hair in the colour of the ground is invisible.
    const Uint32 ground = choose({0x5f9fc4, 0x6fb39c, 0xe0b060, 0xa48cc4, 0xd98f7c}),
                 skin = choose({0xf6d2b0, 0xe8b890, 0xc88c60, 0x9a6440}),
                 hair = choose({0x2c1c14, 0x6a3a1c, 0xb0501e, 0xe8c870, 0xd8d8d8}),
                 coat = choose({0x1f3c64, 0xa8322a, 0x28604c, 0x4a3460}), longHair = choose({hair, ground}),
                 dark = 0x2a140c;

    // The ovals are drawn in this order. The picture reaches from -1 to 1, and y grows downwards.
    struct Oval {
        double x, y, wide, high;
        Uint32 color;
    };
    const Oval ovals[] = {{0, 0.1, 0.6, 0.72, longHair},    {0, -0.24, 0.52, 0.52, hair},
                          {0, 1.1, 0.86, 0.62, coat},       {0, 0.44, 0.18, 0.22, skin},
                          {0, -0.06, 0.42, 0.48, skin},     {-0.14, -0.48, 0.36, 0.2, hair},
                          {-0.17, -0.08, 0.05, 0.06, dark}, {0.17, -0.08, 0.05, 0.06, dark},
                          {0, 0.17, 0.17, 0.11, 0x8a2c24},  {0, 0.1, 0.21, 0.1, skin}};

    const std::shared_ptr<SDL_Surface> portrait(
        SDL_CreateRGBSurfaceWithFormat(0, size, size, 32, SDL_PIXELFORMAT_ARGB8888), SDL_FreeSurface);
    const auto mixed = [](Uint32 under, Uint32 over, double share) {
        Uint32 color = 0;
        for (const int shift : {0, 8, 16})
            color |= Uint32(std::lerp(double(under >> shift & 255), double(over >> shift & 255), share))
                     << shift;
        return color;
    };
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            Uint32 color = ground;
            for (const Oval& oval : ovals) {
                const double across = ((2 * x + 1.) / size - 1 - oval.x) / oval.wide,
                             down = ((2 * y + 1.) / size - 1 - oval.y) / oval.high,
                             pixelsInside = (1 - across * across - down * down) * oval.high * size / 4;
                if (pixelsInside > 0)
                    color = pixelsInside < 1 ? mixed(color, oval.color, pixelsInside) : oval.color;
            }
            // The pitch is in bytes and may exceed the width of a row.
            static_cast<Uint32*>(portrait->pixels)[y * portrait->pitch / 4 + x] = 0xff000000 | color;
        }
    return portrait;
}

}  // namespace Services::FacebookPeople
