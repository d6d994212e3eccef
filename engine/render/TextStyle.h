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

// One letter as it lies on its page, with its colours, edge and drop baked in. Of a text, all unders are
// drawn first: else an edge would cover its neighbour. The places count from the upper end of the line, y
// downwards.
struct Glyph {
    Part under, over;  // the edge with the drop; the letter itself
    Vector underAt, overAt;
    float advance = 0;
};

// How letters look: a member of content/index/styles.json. They are made for the pixels of the window, and
// made anew when it changes: so a glyph stays where it is, and its parts do not.
class TextStyle : public Asset, Listed<TextStyle> {
public:
    static std::shared_ptr<TextStyle> Find(const std::string& name);  // none: no such style
    ~TextStyle() override;

    const Glyph& Letter(char32_t letter);
    float Kerning(char32_t before, char32_t letter);
    float Size() const { return _size; }
    float LineHeight() const { return _size * _line; }
    float Ascent();  // from the upper end of the line to the foot of its letters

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
    std::vector<Color> _fill{Color()};  // from the head of the letters to their foot
    Color _edge;

    std::unique_ptr<Fonts> _fonts;
    float _density = 0;  // the pixels of a unit; 0: there is no window yet, and nothing to draw letters for
    std::unordered_map<char32_t, Glyph> _letters;
    std::shared_ptr<Atlas> _atlas;  // that of its source
    std::vector<std::shared_ptr<Texture>> _pages;
    std::map<std::pair<char32_t, char32_t>, float> _kerning;

    AUTHORED(TextStyle, _font, _size, _line, _spacing, _outline, _drop, _fill, _edge)
};

}  // namespace Engine
