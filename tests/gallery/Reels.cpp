/*
 * Turns three strips of symbols behind a window. A spin adds random symbols to the end of each
 * strip, slides the view along them, and then cuts off what has passed, so that a resting strip
 * again begins with the lowest visible symbol. Show, Spin and Winner all rely on that order.
 */
#include "tests/gallery/Reels.h"

#include "engine/animation/Tween.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/ui/Image.h"

namespace Gallery {

using namespace Engine;

DESCRIBED(Reels, Component);

void Reels::OnCreated() {
    for (int column = 0; column < kReels; ++column) {
        Reel& reel = _reels[column];
        // One symbol more than the window's rows, because a turning reel shows parts of four.
        for (int row = 0; row <= kRows; ++row) {
            reel.strip.push_back(AnySymbol());
            SceneObject& symbol = Host().AddChild("Symbol");
            symbol.SetPosition({_pitch.x * float(column - kReels / 2), 0});
            reel.images.push_back(&symbol.Add<Image>());
        }
        Show(reel, 0);
    }
}

Routine Reels::Spin() {
    const bool wins = RandomInteger(0, 2) == 0;
    const auto winner = AnySymbol();
    for (int column = 0; column < kReels; ++column) {
        Reel& reel = _reels[column];
        const int symbols = 24 + 8 * column;
        for (int i = 0; i < symbols; ++i) reel.strip.push_back(AnySymbol());
        // The first `symbols` entries are cut off after the spin, so this one ends at index 1, the
        // middle row that Winner reads. In the first column that is entry 24 + 1 = 25.
        if (wins) reel.strip[std::size_t(symbols + kRows / 2)] = winner;
        reel.spin = StartRoutine(Spin(reel, symbols, 1.1f + 0.4f * float(column)));
    }
    // All reels are already turning, so waiting for them in order costs nothing extra. They stop
    // after 1.1, 1.5 and 1.9 seconds.
    for (const Reel& reel : _reels) co_await reel.spin;
}

Routine Reels::Spin(Reel& reel, int symbols, float seconds) {
    // The reel runs a little too far, and swings back.
    static const Curve turning{{0, 0, 0, 0.4f}, {0.8f, 1.012f, 0.35f, 0.02f}, {1, 1, 0, 0}};
    co_await Tween(seconds, turning, [&](float way) { Show(reel, way * float(symbols)); });
    reel.strip.erase(reel.strip.begin(), reel.strip.begin() + symbols);
    // Shows the same symbols at the same places as before the cut, so nothing jumps.
    Show(reel, 0);
}

void Reels::Show(Reel& reel, float way) {
    const int lowest = int(way);
    for (int row = 0; row <= kRows; ++row) {
        Image& image = *reel.images[std::size_t(row)];
        image.SetPicture(reel.strip[std::size_t(lowest + row)]);
        image.SetNativeSize();
        // At a way of 2.25 the lowest image shows entry 2, at (2 - 1 - 2.25) * 112 = -140. The
        // middle row rests at 0.
        image.Host().place.position.y = (float(lowest + row - kRows / 2) - way) * _pitch.y;
    }
}

std::string Reels::Winner() const {
    const auto symbol = [](const Reel& reel) { return reel.strip[kRows / 2]->Name(); };
    const bool areEqual =
        std::ranges::all_of(_reels, [&](auto& reel) { return symbol(reel) == symbol(_reels[0]); });
    return areEqual ? symbol(_reels[0]) : "";
}

std::shared_ptr<Picture> Reels::AnySymbol() const {
    return _symbols.at(std::size_t(RandomInteger(0, int(_symbols.size()))));
}

}  // namespace Gallery
