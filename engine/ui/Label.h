#pragma once

#include <tuple>

#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/ui/TextLayout.h"

namespace Engine {

enum class TextOverflow {
    Overflow,  // runs over its rectangle
    Ellipsis,  // ends in "…" where there is no more room
};
BOOST_DESCRIBE_ENUM(TextOverflow, Overflow, Ellipsis)

// A text in its object's rectangle. RichText.h lists the marks that it may hold. Sizes and places are always
// those of the current text; nothing has to be refreshed first.
class Label : public Graphic, public IMeasured {
public:
    const std::string& Text() const { return _text; }
    void SetText(std::string text) { _text = std::move(text); }

    void SetStyle(std::shared_ptr<TextStyle> style) { _style = std::move(style); }
    float FontSize() const { return _fontSize > 0 ? _fontSize : _style ? _style->Size() : 0; }
    void SetFontSize(float size) { _fontSize = size; }
    void SetWrap(bool wrap) { _wrap = wrap; }
    void SetOverflow(TextOverflow overflow) { _overflow = overflow; }
    void SetRichText(bool richText) { _richText = richText; }  // false: marks are shown as they are written

    // ---- How large it is ----

    float PreferredWidth() const;   // without line breaks, except those in the text
    float PreferredHeight() const;  // at the present width of the object
    Vector PreferredSize(float width) const;
    Vector RenderedSize() const;  // of the text as it is shown
    Room Measure(Axis axis) const override;

    // ---- Its letters; marks do not count ----

    int LetterCount() const;
    void SetMaxVisibleCharacters(int count) { _maxVisibleCharacters = count; }  // -1 for all

    // The link at a place in the object's own coordinates, if there is one.
    std::optional<std::string> LinkAt(Vector place) const;
    // Places for a caret: the gap before a letter, with its lower end and the height of the line; and the gap
    // that is nearest to a place.
    struct Gap {
        Vector foot;
        float height = 0;
    };
    Gap GapBefore(std::size_t letter) const;
    std::size_t NearestGap(Vector place) const;

    void OnDraw(Painter& painter) override;
    bool TakesTouches() const override;  // only if a component of its object hears of fingers
    void CheckContent() override;

private:
    const RichText& Read() const;
    const TextLayout& Shown() const;
    bool Fits(const RichText& text, float scale) const;  // also lays the text out
    void CutToEllipsis(const RichText& text, float scale) const;
    void Arrange(const RichText& text) const;
    Vector Corner() const;                               // the lower left one of the rectangle
    Vector StartOf(const TextLayout::Line& line) const;  // its upper left corner, measured from `Corner`

    std::string _text;
    std::shared_ptr<TextStyle> _style;
    float _fontSize = 0, _minFontSize = 0;  // 0 for that of the style
    Alignment _align;
    bool _wrap = true;
    TextOverflow _overflow = TextOverflow::Overflow;
    float _lineSpacing = 1;  // as a factor of the style's line height
    bool _richText = true;   // false: marks are shown as they are written
    int _maxVisibleCharacters = -1;
    AUTHORED(Label, _text, _style, _fontSize, _minFontSize, _align, _wrap, _overflow, _lineSpacing, _richText,
             _maxVisibleCharacters, SetText, SetFontSize, SetMaxVisibleCharacters)

    // The finished letters, with the values that they were made from. Content and clips write fields
    // directly, so changes are found by comparing.
    struct Placed {
        const Glyph* glyph;  // null for a sprite
        Vector at;           // its upper left corner, from the lower left one of the rectangle
        float scale;
        const TextFormat* format;
    };
    struct Measured {
        std::tuple<int, float, float> from{-1, 0, 0};
        Vector size;
    };
    struct Cache {
        std::tuple<std::string, std::shared_ptr<TextStyle>, float, bool> readFrom;
        RichText text;
        int version = 0;  // of the text
        std::tuple<int, Vector, float, float, bool, TextOverflow, Alignment> laidOutFrom;
        Vector room;
        RichText cutText;  // with the ellipsis
        bool isCut = false;
        TextLayout layout;
        std::vector<Placed> letters;
        Measured wide, wrapped;
    };
    mutable Cache _cache;
};

}  // namespace Engine
