#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Image;
class Picture;
}  // namespace Engine

namespace Gallery {

// Three reels behind a window, whose mask cuts off the rest.
class Reels : public Engine::Component {
public:
    Engine::Routine Spin();
    std::string Winner() const;  // the symbol on the middle line; empty if the reels differ

    void OnCreated() override;

private:
    static constexpr int kReels = 3, kRows = 3;

    struct Reel {
        // The symbols that run past, starting at the bottom.
        std::vector<std::shared_ptr<Engine::Picture>> strip;
        std::vector<Engine::Image*> images;  // one more than the window shows
        Engine::RoutineHandle spin;
    };
    Engine::Routine Spin(Reel& reel, int symbols, float seconds);
    void Show(Reel& reel, float way);
    std::shared_ptr<Engine::Picture> AnySymbol() const;

    std::vector<std::shared_ptr<Engine::Picture>> _symbols;
    Engine::Vector _pitch{120, 112};  // the distance between two symbols
    AUTHORED(Reels, _symbols, _pitch)

    Reel _reels[kReels];
};

}  // namespace Gallery
