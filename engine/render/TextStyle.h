#pragma once

#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/render/Color.h"
#include "engine/render/Picture.h"

namespace Engine {

// One letter as it lies in the atlas, with its colours, edge and drop baked in. Of a text, all unders are
// drawn first: else an edge would cover its neighbour.
struct Glyph {
    Part under, over;  // the edge with the drop; the letter itself
    Vector underAt, overAt;
    float advance = 0;
};

// How letters look: a member of content/index/styles.json.
class TextStyle : public Asset {
public:
    static std::shared_ptr<TextStyle> Find(const std::string& name);  // none: no such style
    ~TextStyle() override;

    const Glyph& Letter(char32_t letter);
    float Kerning(char32_t before, char32_t letter);
    float Size() const { return _size; }
    float LineHeight() const { return _size * _line; }
    float Ascent();  // from the upper end of a letter's picture to the foot of the line

private:
    void Open();
    Part Put(SDL_Surface* surface);

    std::string _font;
    float _size = 30, _line = 1.25f, _spacing = 0;
    int _outline = 0, _drop = 0;
    std::vector<Color> _fill{Color()};  // from the head of the letters to their foot
    Color _edge;

    std::string _bytes;  // of the font, which the opened ones read from
    void* _opened[2] = {};
    std::vector<std::shared_ptr<Texture>> _pages;
    std::unordered_map<char32_t, Glyph> _letters;
    std::map<std::pair<char32_t, char32_t>, float> _kerning;

    AUTHORED(TextStyle, _font, _size, _line, _spacing, _outline, _drop, _fill, _edge)
};

}  // namespace Engine
