#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Image;
class Picture;
}  // namespace Engine

namespace Gallery {

// Three reels behind a window: its mask cuts off what is not to be seen.
class Reels : public Engine::Component {
public:
    Engine::Routine Spin();
    std::string Winner() const;  // the symbol of the middle line; none: they differ

    void OnCreated() override;

private:
    static constexpr int kReels = 3, kRows = 3;

    struct Reel {
        std::vector<std::shared_ptr<Engine::Picture>> strip;  // what runs past, from below
        std::vector<Engine::Image*> images;                   // one more than the window shows
        Engine::RoutineHandle spin;
    };
    Engine::Routine Spin(Reel& reel, int symbols, float seconds);
    void Show(Reel& reel, float way);
    std::shared_ptr<Engine::Picture> AnySymbol() const;

    std::vector<std::shared_ptr<Engine::Picture>> _symbols;
    Engine::Vector _pitch{120, 112};  // from one symbol to the next
    AUTHORED(Reels, _symbols, _pitch)

    Reel _reels[kReels];
};

}  // namespace Gallery
