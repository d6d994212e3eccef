#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/TextStyle.h"

namespace Engine {

// The look of some letters of a text.
struct TextFormat {
    std::shared_ptr<TextStyle> style;
    float size = 0;                   // of its letters, in units
    std::optional<Color> color;       // else that of the label
    std::shared_ptr<Picture> sprite;  // stands in the line like a letter
    int link = -1;                    // index in the links of the text; -1 for no link
};

// A text with the marks in it understood:
//
//     <b>..</b>  <i>..</i>           letters of the style called "BodyBold" or "BodyItalic", if there is one
//     <color=#ffcc00>  <color=red>   until </color>, or until the next one inside it
//     <size=30>  <size=80%>          in units, or of the text's own size
//     <sprite name="coin">           a picture as high as the line
//     <link="terms">..</link>        can be found under a finger
//
// Unknown marks stay as they are written.
struct RichText {
    std::u32string letters;
    std::vector<TextFormat> formats;      // the first is that of the whole text
    std::vector<std::uint16_t> formatOf;  // index for each letter; empty if all have the first format
    std::vector<std::string> links;

    const TextFormat& FormatOf(std::size_t letter) const {
        return formats[formatOf.empty() ? 0 : formatOf[letter]];
    }
};

inline constexpr char32_t kSprite = 0xfffc;

RichText ReadRichText(std::string_view text, const TextFormat& format, bool hasMarks);

}  // namespace Engine
