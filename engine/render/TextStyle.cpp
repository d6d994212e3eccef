#include "engine/render/TextStyle.h"

#include <SDL_ttf.h>

#include "engine/object/Described.h"
#include "engine/render/Atlas.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Content.h"
#include "engine/storage/Resources.h"

namespace Engine {

DESCRIBED(TextStyle, Asset);

static Atlas letters;

std::shared_ptr<TextStyle> TextStyle::Find(const std::string& name) {
    for (ResourceFile* file : Resources::InOrder("index", "styles")) {
        using Styles = std::map<std::string, std::shared_ptr<TextStyle>>;
        if (!file->kept) {
            const auto styles = std::make_shared<Styles>();
            Reading reading;
            for (const auto& [style, fields] : Content::Parse(*file)) {
                auto& read = (*styles)[style];
                read = std::static_pointer_cast<TextStyle>(reading.ReadAsset(fields, typeid(TextStyle)));
                read->SetName(style);
            }
            file->kept = styles;
        }
        const auto& styles = *static_cast<Styles*>(file->kept.get());
        if (const auto found = styles.find(name); found != styles.end()) return found->second;
    }
    return nullptr;
}

TextStyle::~TextStyle() {
    for (void* font : _opened)
        if (font && TTF_WasInit()) TTF_CloseFont(static_cast<TTF_Font*>(font));
}

void TextStyle::Open() {
    if (_opened[0]) return;
    if (!TTF_WasInit()) TTF_Init();
    ResourceFile* file = Resources::Find("fonts", _font);
    if (!file) throw std::runtime_error("there is no font '" + _font + "'");
    _bytes = file->Read();
    for (void*& font : _opened) {
        font = TTF_OpenFontRW(SDL_RWFromConstMem(_bytes.data(), int(_bytes.size())), 1, int(_size));
        if (!font) throw std::runtime_error(file->Shown() + " is no font: " + TTF_GetError());
        TTF_SetFontHinting(static_cast<TTF_Font*>(font), TTF_HINTING_LIGHT_SUBPIXEL);
    }
    TTF_SetFontOutline(static_cast<TTF_Font*>(_opened[1]), _outline);
}

const Glyph& TextStyle::Letter(char32_t letter) {
    const auto known = _letters.find(letter);
    if (known != _letters.end()) return known->second;
    Open();

    auto* font = static_cast<TTF_Font*>(_opened[0]);
    int minX = 0, advance = 0;
    TTF_GlyphMetrics32(font, letter, &minX, nullptr, nullptr, nullptr, &advance);
    Glyph glyph{{}, {}, {}, {float(std::min(minX, 0)), 0}, float(advance) + _spacing};
    SDL_Surface* over =
        Renderer::Current() ? TTF_RenderGlyph32_Blended(font, letter, {255, 255, 255, 255}) : nullptr;
    if (!over) return _letters.emplace(letter, glyph).first->second;

    // The colours are baked in: a quad of one colour is drawn fastest.
    const float foot = float(TTF_FontAscent(font)), head = foot - _size * 0.72f;
    for (int y = 0; y < over->h; ++y) {
        const float at = std::clamp((float(y) - head) / (foot - head), 0.f, 1.f) * float(_fill.size() - 1);
        const std::size_t first = std::size_t(at), second = std::min(first + 1, _fill.size() - 1);
        const Color color = Lerp(_fill[first], _fill[second], at - std::floor(at));
        auto* row = reinterpret_cast<Uint32*>(static_cast<Uint8*>(over->pixels) + y * over->pitch);
        for (int x = 0; x < over->w; ++x)
            row[x] = (row[x] & 0xff000000) | Uint32(color.r) << 16 | Uint32(color.g) << 8 | color.b;
    }
    glyph.over = Put(over);
    if (_outline || _drop) {
        SDL_Surface* edge = TTF_RenderGlyph32_Blended(static_cast<TTF_Font*>(_opened[1]), letter,
                                                      {_edge.r, _edge.g, _edge.b, _edge.a});
        SDL_Surface* under =
            SDL_CreateRGBSurfaceWithFormat(0, edge->w, edge->h + _drop, 32, SDL_PIXELFORMAT_ARGB8888);
        for (int y = _drop; y >= 0; --y) {
            SDL_Rect at{0, y, edge->w, edge->h};
            SDL_SetSurfaceAlphaMod(edge, y ? 90 : 255);
            SDL_BlitSurface(edge, nullptr, under, &at);
        }
        SDL_FreeSurface(edge);
        glyph.underAt = {glyph.overAt.x - float(_outline), -float(_outline)};
        glyph.under = Put(under);
    }
    return _letters.emplace(letter, glyph).first->second;
}

Part TextStyle::Put(SDL_Surface* surface) {
    Atlas::Place place = letters.Add(Converted(surface));
    if (_pages.empty() || _pages.back() != place.page) _pages.push_back(place.page);
    return place.part;
}

float TextStyle::Ascent() {
    Open();
    return float(TTF_FontAscent(static_cast<TTF_Font*>(_opened[0])));
}

// Modern fonts keep their kerning where only the shaper finds it: so a pair is measured, once.
float TextStyle::Kerning(char32_t before, char32_t letter) {
    if (before >= 128 || letter >= 128) return 0;
    const auto [known, isNew] = _kerning.try_emplace({before, letter}, 0.f);
    if (!isNew) return known->second;
    Open();
    const char pair[] = {char(before), char(letter), 0};
    int both = 0, second = 0, advance = 0;
    auto* font = static_cast<TTF_Font*>(_opened[0]);
    TTF_SizeUTF8(font, pair, &both, nullptr);
    TTF_SizeUTF8(font, pair + 1, &second, nullptr);
    TTF_GlyphMetrics32(font, before, nullptr, nullptr, nullptr, nullptr, &advance);
    return known->second = float(both - second - advance);
}

}  // namespace Engine
