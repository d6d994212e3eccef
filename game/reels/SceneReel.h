#pragma once

#include "game/reels/ScrollingReel.h"

namespace Slots {

// A reel that is part of the machine's scene. The symbols that its author has put below it mark the positions
// of all rows, including the waiting ones. They are replaced by those of the strip.
class SceneReel : public ScrollingReel {
public:
    // Sets the first stop that the reel shows, which is random otherwise. Call this before `Initialize`.
    void OpenAt(std::int32_t stop) { _openingStop = stop; }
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
