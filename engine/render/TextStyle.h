#pragma once

#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/render/Color.h"
#include "engine/render/Listed.h"
#include "engine/render/Picture.h"

namespace Engine {

class Atlas;

// A letter on its page, drawn with its colours, edge and drop shadow. The `under` parts of a whole text are
// drawn first, or an edge would cover the letter beside it. Places are measured from the upper end of the
// line, and y grows downwards.
struct Glyph {
    Part under, over;  // the edge with the drop; the letter itself
    Vector underAt, overAt;
    float advance = 0;
};

// How letters look: an entry of content/index/styles.json. Letters are drawn for the size of the window, and
// drawn anew when it changes. A `Glyph` then keeps its address, but its parts change.
class TextStyle : public Asset, Listed<TextStyle> {
public:
    static std::shared_ptr<TextStyle> Find(const std::string& name);  // null if there is no such style
    ~TextStyle() override;

    const Glyph& Letter(char32_t letter);
    float Kerning(char32_t before, char32_t letter);
    float Size() const { return _size; }
    float LineHeight() const { return _size * _line; }
    float Ascent();  // from the upper end of the line to its base line

    static void FitAllTo(float pixelsPerUnit);

private:
    friend class Listed<TextStyle>;
    struct Fonts;

    const Fonts& Open();
    void FitTo(float pixelsPerUnit);
    void Draw(char32_t letter, Glyph& glyph);
    Part Put(SDL_Surface& surface);

    std::string _font;
    float _size = 30, _line = 1.25f, _spacing = 0;
    int _outline = 0, _drop = 0;
    std::vector<Color> _fill{Color()};  // from the top of the letters to the bottom
    Color _edge;

    std::unique_ptr<Fonts> _fonts;
    float _density = 0;  // pixels for each unit; 0 until there is a window
    std::unordered_map<char32_t, Glyph> _letters;
    std::shared_ptr<Atlas> _atlas;  // shared by all styles of its source
    std::vector<std::shared_ptr<Texture>> _pages;
    std::map<std::pair<char32_t, char32_t>, float> _kerning;

    AUTHORED(TextStyle, _font, _size, _line, _spacing, _outline, _drop, _fill, _edge)
};

}  // namespace Engine
