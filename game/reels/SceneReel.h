#pragma once

#include "game/reels/ScrollingReel.h"

namespace Slots {

// A reel that its author has put into the machine's scene. Any symbols below it, from the top, mark where its
// rows stand, those that wait included; they give way to those of its strip.
class SceneReel : public ScrollingReel {
public:
    void OpenAt(std::int32_t stop) { _openingStop = stop; }  // before it is initialised; else anywhere
    void ApplyReelStrip(std::vector<std::string> reelStrip) { SetReelStrip(std::move(reelStrip)); }

private:
    void BuildInitialWindow() override;
    void TakePlaces();
    Engine::Vector RestPosition() const override { return _restPosition; }
    std::int32_t RowsOfRunAt(std::int64_t spliceIndex) const override;

    Engine::Vector _restPosition;
    std::optional<std::int32_t> _openingStop;
};

}  // namespace Slots
