/*
 * Loads text styles and turns their letters into coloured pictures on the pages of an atlas.
 * `Find` reads the styles of a file once; the font is opened only when a letter, a kerning or the
 * ascent is first asked for. Measuring uses a large font that does not depend on the window, while
 * drawing uses fonts fitted to its pixels. When the scale changes, `FitTo` opens the drawing fonts
 * again and redraws the known letters in place, and their advances stay.
 */
#include "engine/render/TextStyle.h"

#include <SDL_ttf.h>

#include "engine/object/Described.h"
#include "engine/render/Atlas.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Content.h"
#include "engine/storage/Resources.h"

namespace Engine {

DESCRIBED(TextStyle, Asset);

namespace {

struct CloseFont {
    void operator()(TTF_Font* font) const {
        // SDL_ttf frees its library when it is shut down, and a font must not be closed after
        // that.
        if (TTF_WasInit()) TTF_CloseFont(font);
    }
};
using Font = std::unique_ptr<TTF_Font, CloseFont>;

using Styles = std::map<std::string, std::shared_ptr<TextStyle>>;

}  // namespace

std::shared_ptr<TextStyle> TextStyle::Find(const std::string& name) {
    for (ResourceFile* file : Resources::InOrder("index", "styles")) {
        if (!file->kept) {
            const auto styles = std::make_shared<Styles>();
            // One atlas for all styles of this file, so that their letters can share pages.
            const auto atlas = std::make_shared<Atlas>();
            Reading reading;
            for (const auto& [style, fields] : Content::Parse(*file)) {
                auto made = std::static_pointer_cast<TextStyle>(reading.ReadAsset(fields, typeid(TextStyle)));
                made->SetName(style);
                made->_atlas = atlas;
                (*styles)[style] = std::move(made);
            }
            file->kept = styles;
        }
        const auto& styles = *static_cast<Styles*>(file->kept.get());
        const auto found = styles.find(name);
        // The first file in order that has the name wins; later ones are not asked.
        if (found == styles.end()) continue;
        if (!Resources::Find("fonts", found->second->_font))
            throw std::runtime_error("its font '" + found->second->_font + "' is missing");
        return found->second;
    }
    return nullptr;
}

// ---- Fonts ----

// The widths of letters are always measured at this scale, so that lines break alike in windows of any size.
// It is large, because widths are in whole pixels.
constexpr float kFine = 16;

struct TextStyle::Fonts {
    std::shared_ptr<const std::string> bytes;  // the file, from which the opened fonts read
    // Declared after `bytes` and so destroyed before it, since SDL reads from that memory without
    // copying it. `measure` is opened at `kFine`, `face` and `edge` at the density of the window.
    Font measure, face, edge;

    Font Open(float size) const {
        TTF_Font* font = TTF_OpenFontRW(SDL_RWFromConstMem(bytes->data(), int(bytes->size())), 1,
                                        std::max(1, int(std::lround(size))));
        if (!font) throw std::runtime_error(std::string("no font: ") + TTF_GetError());
        TTF_SetFontHinting(font, TTF_HINTING_LIGHT_SUBPIXEL);
        return Font(font);
    }
};

// Stands here because the destructor of `_fonts` needs the complete type `Fonts`.
TextStyle::~TextStyle() = default;

const TextStyle::Fonts& TextStyle::Open() {
    if (_fonts) return *_fonts;
    if (!TTF_WasInit()) TTF_Init();
    ResourceFile* file = Resources::Find("fonts", _font);
    if (!file) throw std::runtime_error("there is no font '" + _font + "'");
    // Is kept, because most styles share a font.
    if (!file->kept) file->kept = std::make_shared<std::string>(file->Read());
    auto fonts = std::make_unique<Fonts>();
    fonts->bytes = std::static_pointer_cast<const std::string>(file->kept);
    fonts->measure = fonts->Open(_size * kFine);
    // Must be set before `FitTo`, which opens the other two fonts in it. Without a renderer only
    // `measure` is open and `_density` stays 0, so letters have widths but no pictures.
    _fonts = std::move(fonts);
    if (Renderer* renderer = Renderer::Current()) FitTo(renderer->PixelsPerUnit());
    return *_fonts;
}

void TextStyle::FitAllTo(float pixelsPerUnit) {
    for (Listed* style : All())
        if (style->Self()._fonts) style->Self().FitTo(pixelsPerUnit);
}

void TextStyle::FitTo(float pixelsPerUnit) {
    // Opening fonts and redrawing all letters is costly, so the same scale does nothing.
    if (_density == pixelsPerUnit) return;
    _density = pixelsPerUnit;
    _fonts->face = _fonts->Open(_size * _density);
    _fonts->edge = _fonts->Open(_size * _density);
    TTF_SetFontOutline(_fonts->edge.get(), int(std::lround(float(_outline) * _density)));
    // The pages are released before the letters are drawn again. Until its turn in the loop, a
    // glyph still has parts that point to the old pages.
    _pages.clear();
    for (auto& [letter, glyph] : _letters) Draw(letter, glyph);
}

// ---- Letters ----

const Glyph& TextStyle::Letter(char32_t letter) {
    if (const auto known = _letters.find(letter); known != _letters.end()) return known->second;
    // `Open` may redraw all known letters, so it comes before the new one is entered, which is
    // then drawn just once.
    TTF_Font* font = Open().measure.get();
    int advance = 0;
    TTF_GlyphMetrics32(font, letter, nullptr, nullptr, nullptr, nullptr, &advance);
    Glyph& glyph = _letters[letter];
    // An advance of 248 pixels at the fine scale gives 15.5 units, before the spacing.
    glyph.advance = float(advance) / kFine + _spacing;
    if (_density > 0) Draw(letter, glyph);
    return glyph;
}

// The letter is drawn with its colours, because quads of a single colour are the fastest.
void TextStyle::Draw(char32_t letter, Glyph& glyph) {
    // Blank letters return early, and so must not keep parts from an earlier density.
    glyph.over = glyph.under = {};
    TTF_Font* font = _fonts->face.get();
    const Pixels over(TTF_RenderGlyph32_Blended(font, letter, {255, 255, 255, 255}));
    if (!over) return;  // the letter is a blank

    int minX = 0;
    TTF_GlyphMetrics32(font, letter, &minX, nullptr, nullptr, nullptr, nullptr);
    // The ascent of `face` is in whole pixels at a rounded size. Taking its difference from the
    // fine ascent puts the base lines of both at the same height.
    glyph.overAt = {float(std::min(minX, 0)) / _density, Ascent() - float(TTF_FontAscent(font)) / _density};
    // The colours run from `head` down to the base line. With size 30, density 1 and an ascent of
    // 28, `head` is 28 - 21.6 = 6.4; rows above it get the first colour, rows below the base line
    // the last.
    const float foot = float(TTF_FontAscent(font)), head = foot - _size * _density * 0.72f;
    for (int y = 0; y < over->h; ++y) {
        // The result is an index with a fraction: with three colours, a quarter of the way down
        // gives 0.5, halfway between the first and the second.
        const float at = std::clamp((float(y) - head) / (foot - head), 0.f, 1.f) * float(_fill.size() - 1);
        const std::size_t first = std::size_t(at), second = std::min(first + 1, _fill.size() - 1);
        const Color color = Lerp(_fill[first], _fill[second], at - std::floor(at));
        auto* row = reinterpret_cast<Uint32*>(static_cast<Uint8*>(over->pixels) + y * over->pitch);
        for (int x = 0; x < over->w; ++x)
            row[x] = (row[x] & 0xff000000) | Uint32(color.r) << 16 | Uint32(color.g) << 8 | color.b;
    }
    glyph.over = Put(*over);
    if (!_outline && !_drop) return;

    const int outline = TTF_GetFontOutline(_fonts->edge.get());
    const int drop = int(std::lround(float(_drop) * _density));
    const Pixels edge(
        TTF_RenderGlyph32_Blended(_fonts->edge.get(), letter, {_edge.r, _edge.g, _edge.b, _edge.a}));
    if (!edge) return;
    const Pixels under(
        SDL_CreateRGBSurfaceWithFormat(0, edge->w, edge->h + drop, 32, SDL_PIXELFORMAT_ARGB8888));
    // From the lowest copy upwards, so that the full edge at 0 lands on top of the fainter copies
    // that make the drop. Without a drop, only the full edge is drawn.
    for (int y = drop; y >= 0; --y) {
        SDL_Rect at{0, y, edge->w, edge->h};
        SDL_SetSurfaceAlphaMod(edge.get(), y ? 90 : 255);
        SDL_BlitSurface(edge.get(), nullptr, under.get(), &at);
    }
    // The outline also grows to the left and upwards, so the picture begins that much earlier than
    // the letter.
    glyph.underAt = {glyph.overAt.x - float(outline) / _density, glyph.overAt.y - float(outline) / _density};
    glyph.under = Put(*under);
}

Part TextStyle::Put(SDL_Surface& surface) {
    if (!_atlas) {
        static const auto others = std::make_shared<Atlas>();  // for styles that are written in a template
        _atlas = others;
    }
    Atlas::Place place = _atlas->Add(surface);
    // The part gets only a plain pointer, so the style must hold the page for as long as its
    // glyphs use it. Comparing with the last page avoids most repeated entries.
    if (_pages.empty() || _pages.back() != place.page) _pages.push_back(place.page);
    return {place.page.get(), place.pixels, _density};
}

// Modern fonts have their kerning in tables that only the shaper reads. So each pair is measured once.
float TextStyle::Kerning(char32_t before, char32_t letter) {
    // Only ASCII is measured, which also lets each letter fit into one `char` below.
    if (before >= 128 || letter >= 128) return 0;
    const auto [known, isNew] = _kerning.try_emplace({before, letter}, 0.f);
    if (!isNew) return known->second;
    TTF_Font* font = Open().measure.get();
    // Ends with a letter whose width is exactly its advance.
    const char pair[] = {char(before), char(letter), 'H', 0};
    int both = 0, second = 0, advance = 0;
    TTF_SizeUTF8(font, pair, &both, nullptr);
    TTF_SizeUTF8(font, pair + 1, &second, nullptr);
    TTF_GlyphMetrics32(font, before, nullptr, nullptr, nullptr, nullptr, &advance);
    // What is left after taking away the second letter with its 'H' and the first advance is the
    // kerning. With widths 900 and 560 and an advance of 360 it is -20 pixels, or -1.25 units.
    return known->second = float(both - second - advance) / kFine;
}

float TextStyle::Ascent() { return float(TTF_FontAscent(Open().measure.get())) / kFine; }

}  // namespace Engine
