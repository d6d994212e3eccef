#pragma once

#include <map>

#include "game/features/watermarks/WatermarkReelVisibility.h"

namespace Slots {

class SlotGame;

// The watermarks of the `ZandrelBonus`. Each machine has a stock of its own, because its watermarks are only
// visible through its own masks.
class ZandrelWatermarkPool : public Engine::Component {
public:
    void Initialize(const SlotGame& slotGame);         // the parent machine
    WatermarkStock* StockOf(std::int32_t stencilRef);  // may be null
    void CleanUp();

private:
    std::map<std::int32_t, WatermarkStock> _pools;
};

}  // namespace Slots
