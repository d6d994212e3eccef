/*
 * Watches a running world for texts that are hidden by what is drawn above them, and fails the
 * current test when one stays so. A look at every 15th drawing cuts the quads into pieces by their
 * component, then draws each readable, resting text with and without its covers to see which
 * pixels of its letters are lost. Sights and places are kept from one look to the next, since a
 * text counts only after several looks in a row. Covers that `_passes` accepts are ignored, and
 * those that `_stays` accepts are judged more strictly.
 */
#include "tests/support/CoveredTexts.h"

#include <gtest/gtest.h>

#include "engine/particles/ParticleSystem.h"
#include "engine/render/Renderer.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"

namespace Engine {
namespace {

// The look that first meets a component only notes its place, so a text is reported at its fourth
// look at the earliest.
constexpr int kFramesBetweenLooks = 15, kLooksUntilItCounts = 3;
constexpr float kStandsStill = 8;        // pixels between two looks, for a text that slowly rises
constexpr std::uint8_t kReadable = 178;  // opacity, of 255
constexpr int kInk = 60;                 // how much the three colours of a pixel differ from the ground
// Shares of a text's ink. Half of every letter and 85 of 100 pixels of the whole have to be seen,
// but a text with less than 2 of 100 left may count as hidden on purpose.
constexpr float kSeenOfALetter = 0.5f, kSeenOfAText = 0.85f, kHiddenWholly = 0.02f;

// Needs at least one quad, or the result is a rectangle of negative size.
SDL_FRect BoundsOf(std::span<const Quad> quads) {
    Vector low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (const Quad& quad : quads)
        for (const auto& [at, color, in] : quad.corners) {
            low = {std::min(low.x, at.x), std::min(low.y, at.y)};
            high = {std::max(high.x, at.x), std::max(high.y, at.y)};
        }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

using Pixmap = std::vector<Uint32>;

// Draws quads on a plain ground, and answers how this part of the screen looks.
Pixmap Drawn(const SDL_Rect& place, std::initializer_list<std::span<const Quad>> layers) {
    Batch batch;
    for (const auto& quads : layers)
        for (const Quad& quad : quads) std::ranges::copy(quad.corners, batch.Add(quad.kind));
    SDL_Renderer* const sdl = Renderer::Current()->Sdl();
    SDL_RenderSetClipRect(sdl, &place);
    SDL_SetRenderDrawColor(sdl, 96, 96, 96, 255);  // neither light nor dark letters vanish on it
    // The fill has to replace what an earlier call left here, not mix with it.
    SDL_SetRenderDrawBlendMode(sdl, SDL_BLENDMODE_NONE);
    SDL_RenderFillRect(sdl, &place);
    batch.DrawOn(*sdl);
    Pixmap picture(std::size_t(place.w * place.h));
    SDL_RenderReadPixels(sdl, &place, SDL_PIXELFORMAT_ARGB8888, picture.data(), place.w * 4);
    SDL_RenderSetClipRect(sdl, nullptr);
    return picture;
}

// A number that changes when a corner's place, colour or texture position does, or the order of
// the quads. It spares drawing a text again that looks as before.
std::size_t PictureOf(std::span<const Quad> quads) {
    std::size_t sum = 0;
    for (const Quad& quad : quads) {
        const std::string_view bytes(reinterpret_cast<const char*>(&quad.corners), sizeof quad.corners);
        sum = sum * 31 + std::hash<std::string_view>()(bytes);
    }
    return sum;
}

// Adds up red, green and blue and leaves out the opacity. White on the ground of 96 gives 3 * 159
// = 477 and black 288, both far above kInk.
int Difference(Uint32 a, Uint32 b) {
    int sum = 0;
    for (const int shift : {0, 8, 16}) sum += std::abs(int(a >> shift & 255) - int(b >> shift & 255));
    return sum;
}

}  // namespace

CoveredTexts::CoveredTexts(Are passes, Are stays) : _passes(std::move(passes)), _stays(std::move(stays)) {
    TheWorld().draw = [this] {
        if (++_frames % kFramesBetweenLooks == 0) Look();
    };
}

// The callback holds `this`, so it must not stay in the world.
CoveredTexts::~CoveredTexts() { TheWorld().draw = nullptr; }

void CoveredTexts::Look() {
    std::vector<Share> shares;
    // The pieces only point into this vector, so it has to live until the look is over.
    const std::vector<Quad> quads = Renderer::Current()->Quads(TheWorld().Root(), shares);
    const std::vector<Piece> pieces = PiecesOf(quads, shares);
    // Searched from the top, so this is the highest backdrop, and base() is the piece right after
    // it. Texts beneath it are not judged. Without a backdrop, base() is the first piece of all.
    const auto backdrop = std::find_if(pieces.rbegin(), pieces.rend(), std::mem_fn(&Piece::IsBackdrop));

    std::map<const Component*, Sight> sights;
    for (auto text = backdrop.base(); text != pieces.end(); ++text) {
        if (!text->IsReadableText() || !StandsStill(*text)) continue;
        Pieces covers;
        for (auto above = text + 1; above != pieces.end(); ++above)
            if (SDL_HasIntersectionF(&above->bounds, &text->bounds) && StandsStill(*above) &&
                !_passes(*above->component))
                covers.push_back(&*above);
        // Without an entry in `sights` the text starts counting from zero when it is next covered.
        if (covers.empty()) continue;
        const Sight& sight = sights[text->component] = SightOf(*text, covers);
        // Equal, not greater, so a text that stays hidden is reported once and not at every
        // further look. The count is above zero only if `hidden` has pixels, so there is a middle
        // one.
        if (sight.looksHidden == kLooksUntilItCounts)
            Report(*text, covers, sight.hidden[sight.hidden.size() / 2]);
    }
    // Replaced only now, because SightOf and StandsStill compare with the look before.
    _sights = std::move(sights);
    _places.clear();
    for (const Piece& piece : pieces) _places[piece.component] = piece.bounds;
}

// Particles are left out: they pass.
std::vector<CoveredTexts::Piece> CoveredTexts::PiecesOf(const std::vector<Quad>& quads,
                                                        const std::vector<Share>& shares) {
    const auto ownerOf = [&](const Quad& quad) -> const Component* {
        // Shares are ordered by their first quad. If they begin at 0, 4 and 9, quad 5 finds the 9,
        // and the one before it, 4, is the owner.
        const auto next = std::ranges::upper_bound(shares, quad.number, {}, &Share::first);
        return next == shares.begin() ? nullptr : std::prev(next)->component;
    };
    std::vector<Piece> pieces;
    // Each run of neighbouring quads with one owner becomes a piece, so a component has several if
    // others are drawn in between.
    for (auto first = quads.begin(); first != quads.end();) {
        const Component* const owner = ownerOf(*first);
        const auto end = std::find_if(first, quads.end(), [&](auto& quad) { return ownerOf(quad) != owner; });
        const std::span<const Quad> own(first, end);
        if (owner && !dynamic_cast<const ParticleSystem*>(owner))
            pieces.push_back({owner, own, BoundsOf(own)});
        first = end;
    }
    return pieces;
}

bool CoveredTexts::Piece::IsReadableText() const {
    const auto* label = dynamic_cast<const Label*>(component);
    // Labels of signs alone are not taken for text. The unsigned char matters, as isalnum must not
    // be given negative values.
    return label && quads.back().corners[0].color.a >= kReadable &&
           std::ranges::any_of(label->Text(), [](unsigned char c) { return std::isalnum(c); });
}

// A single blended quad over the whole screen, with one pixel to spare for rounding.
bool CoveredTexts::Piece::IsBackdrop() const {
    const Vector screen = TheWorld().Size() * Renderer::Current()->PixelsPerUnit();
    return quads.size() == 1 && quads[0].kind.blending == SDL_BLENDMODE_BLEND && bounds.w >= screen.x - 1 &&
           bounds.h >= screen.y - 1;
}

bool CoveredTexts::StandsStill(const Piece& piece) const {
    const auto before = _places.find(piece.component);
    // What has just appeared does not count as resting until the next look.
    if (before == _places.end()) return false;
    const SDL_FRect &a = before->second, &b = piece.bounds;
    return std::abs(a.x - b.x) < kStandsStill && std::abs(a.y - b.y) < kStandsStill &&
           std::abs(a.w - b.w) < kStandsStill && std::abs(a.h - b.h) < kStandsStill;
}

CoveredTexts::Sight CoveredTexts::SightOf(const Piece& text, const Pieces& covers) const {
    const auto known = _sights.find(text.component);
    const Sight before = known == _sights.end() ? Sight() : known->second;
    Sight now{.picture = PictureOf(text.quads), .hidden = {}};
    for (const Piece* cover : covers) now.picture = now.picture * 31 + PictureOf(cover->quads);
    // Drawing and reading pixels is slow, so the old answer is kept while neither the text nor its
    // covers change.
    now.hidden = now.picture == before.picture ? before.hidden : HiddenInkOf(text, covers);
    // Counts looks in a row, even if the picture changes in between. One look at which nothing is
    // hidden sets it back to zero.
    now.looksHidden = now.hidden.empty() ? 0 : before.looksHidden + 1;
    return now;
}

std::vector<SDL_Point> CoveredTexts::HiddenInkOf(const Piece& text, const Pieces& covers) const {
    Pieces staying;
    std::ranges::copy_if(covers, std::back_inserter(staying),
                         [this](const Piece* cover) { return _stays(*cover->component); });
    // Covers that stay are tried alone first, with no least share, so even a text they hide wholly
    // is a fault. Otherwise all covers are tried together, and a text that has all but vanished is
    // let go.
    const auto hidden = staying.empty() ? std::vector<SDL_Point>() : HiddenInkOf(text, staying, 0);
    return hidden.empty() ? HiddenInkOf(text, covers, kHiddenWholly) : hidden;
}

// Compares the covers with and without the text beneath them: what the text changes is what is seen of it.
// Answers nothing if it can be read, or if less than `leastSeen` is left of it.
std::vector<SDL_Point> CoveredTexts::HiddenInkOf(const Piece& text, const Pieces& covers, float leastSeen) {
    std::vector<Quad> above;
    for (const Piece* cover : covers) above.insert(above.end(), cover->quads.begin(), cover->quads.end());
    const SDL_FRect& bounds = text.bounds;
    const SDL_Rect place{int(bounds.x), int(bounds.y), int(bounds.w) + 1, int(bounds.h) + 1};
    const Pixmap ground = Drawn(place, {}), alone = Drawn(place, {text.quads});
    const Pixmap without = Drawn(place, {above}), with = Drawn(place, {text.quads, above});

    std::vector<SDL_Point> seen, hidden;
    for (int y = 0; y < place.h; ++y)
        for (int x = 0; x < place.w; ++x) {
            const auto i = std::size_t(y * place.w + x);
            const int ink = Difference(alone[i], ground[i]);
            if (ink < kInk) continue;
            // A pixel is seen if the text still changes it at least half as much as without
            // covers. With an ink of 200, a change of 100 is seen and one of 99 is hidden.
            const bool isSeen = 2 * Difference(with[i], without[i]) >= ink;
            (isSeen ? seen : hidden).push_back({place.x + x, place.y + y});
        }
    if (hidden.empty()) return {};
    const auto isReadable = [&](const SDL_FRect& part, float least) {
        const auto in = [&](const SDL_Point& at) {
            return float(at.x) >= part.x && float(at.y) >= part.y && float(at.x) < part.x + part.w &&
                   float(at.y) < part.y + part.h;
        };
        const auto left = std::ranges::count_if(seen, in), lost = std::ranges::count_if(hidden, in);
        // A part without any ink is readable, as 0 >= 0, so blanks are no fault.
        return float(left) >= least * float(left + lost);
    };
    // With 1000 pixels of ink and a least share of 0.02, a text with 10 left is let go and one
    // with 500 is a fault. One with 900 is a fault only if some letter has lost more than half.
    const bool isFault =
        isReadable(bounds, leastSeen) &&
        (!isReadable(bounds, kSeenOfAText) || !std::ranges::all_of(text.quads, [&](auto& letter) {
            return isReadable(BoundsOf({&letter, 1}), kSeenOfALetter);
        }));
    return isFault ? hidden : std::vector<SDL_Point>();
}

void CoveredTexts::Report(const Piece& text, const Pieces& covers, SDL_Point hidden) {
    const SDL_FPoint at{float(hidden.x), float(hidden.y)};
    // Looks for the topmost cover at the hidden pixel. The search leaves out the lowest one, so if
    // no other fits, it ends there and can still be dereferenced. This needs at least one cover,
    // which Look has made sure of.
    const auto cover = std::find_if(covers.rbegin(), covers.rend() - 1, [&](const Piece* piece) {
        return SDL_PointInFRect(&at, &piece->bounds);
    });
    const std::string where =
        text.component->Host().Path() + " is covered by " + (*cover)->component->Host().Path();
    if (std::ranges::count(_reported, where)) return;
    _reported.push_back(where);

    Renderer& renderer = *Renderer::Current();
    // The comparisons have painted over the screen, so it is drawn anew for the picture, with a
    // frame around the text.
    renderer.Draw(TheWorld().Root(), false);
    SDL_SetRenderDrawColor(renderer.Sdl(), 255, 0, 255, 255);
    SDL_RenderDrawRectF(renderer.Sdl(), &text.bounds);
    std::string test = testing::UnitTest::GetInstance()->current_test_info()->name();
    // Names of tests with parameters contain slashes, which would be taken for folders.
    std::ranges::replace(test, '/', '-');
    const std::string picture = testing::TempDir() + test + "-" + std::to_string(_reported.size()) + ".png";
    renderer.Save(picture);
    ADD_FAILURE() << '"' << dynamic_cast<const Label&>(*text.component).Text() << "\" in " << where << "\n"
                  << picture;
}

}  // namespace Engine
