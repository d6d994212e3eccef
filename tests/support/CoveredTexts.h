#pragma once

#include <SDL.h>

#include <functional>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "engine/render/View.h"

namespace Engine {

// While this object lives, it looks at the game four times a second, and fails the test for each text of
// which something hides a part while both stand still: 'ResultsText: "+495,000" is covered by SpinButton'. A
// picture of the place is left beside the test's files. Texts that are dimmed beneath a dialog are nobody's
// fault, and neither are those that are hidden wholly, unless by something that always stands there.
class CoveredTexts {
public:
    using Are = std::function<bool(const Component& cover)>;
    // What `passes` may lie over a text for a while. What `stays` may not even hide it wholly.
    CoveredTexts(Are passes, Are stays);
    ~CoveredTexts();
    CoveredTexts(const CoveredTexts&) = delete;

private:
    struct Piece {  // what a component has drawn
        const Component* component;
        std::span<const Quad> quads;
        SDL_FRect bounds;

        bool IsReadableText() const;
        bool IsBackdrop() const;  // a veil over the whole screen, behind a dialog or a celebration
    };
    using Pieces = std::vector<const Piece*>;
    struct Sight {
        std::size_t picture = 0;  // a hash: what looks the same is not measured again
        std::vector<SDL_Point> hidden;
        int looksHidden = 0;
    };

    void Look();
    static std::vector<Piece> PiecesOf(const std::vector<Quad>& quads, const std::vector<Share>& shares);
    bool StandsStill(const Piece& piece) const;
    Sight SightOf(const Piece& text, const Pieces& covers) const;
    std::vector<SDL_Point> HiddenInkOf(const Piece& text, const Pieces& covers) const;
    static std::vector<SDL_Point> HiddenInkOf(const Piece& text, const Pieces& covers, float leastSeen);
    void Report(const Piece& text, const Pieces& covers, SDL_Point hidden);

    const Are _passes, _stays;
    int _frames = 0;
    std::map<const Component*, SDL_FRect> _places;  // at the last look
    std::map<const Component*, Sight> _sights;      // texts that had something above them then
    std::vector<std::string> _reported;
};

}  // namespace Engine
