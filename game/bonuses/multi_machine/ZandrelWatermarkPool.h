#pragma once

#include <map>

#include "game/features/watermarks/WatermarkReelVisibility.h"

namespace Slots {

class SlotGame;

// The watermarks of the bonus. Each machine has its own, for they are seen only through its masks.
class ZandrelWatermarkPool : public Engine::Component {
public:
    void Initialize(const SlotGame& slotGame);         // the parent machine
    WatermarkStock* StockOf(std::int32_t stencilRef);  // or none
    void CleanUp();

private:
    std::map<std::int32_t, WatermarkStock> _pools;
};

}  // namespace Slots
