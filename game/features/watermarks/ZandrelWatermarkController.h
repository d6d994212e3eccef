#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/object/Object.h"
#include "game/features/watermarks/ZandrelSymbolWatermark.h"

namespace Slots {

class IReel;
class SlotGame;
class Symbol;
class ZandrelCollectionLinePool;

// Waits for the symbol that will land on one row of a reel, and has it show its watermark.
class ZandrelWatermarkObserver : public Engine::Object {
public:
    ZandrelWatermarkObserver(IReel& reel, std::int32_t watermarkReelIndex);
    void Reset();  // it waits no longer

private:
    void HandleBufferGenerated(Symbol* symbol);

    Engine::Ref<IReel> _reel;
    std::int32_t _watermarkReelIndex;
};

// The backend says how many watermarks a spin has. This chooses their cells, lets them land there, and
// collects them.
class ZandrelWatermarkController {
public:
    using SlotGames = std::vector<Engine::Ref<SlotGame>>;

    explicit ZandrelWatermarkController(ZandrelCollectionLinePool* collectionLinePool)  // or none
        : _collectionLinePool(collectionLinePool) {}

    // Before the reels spin. Of n machines the last n - 1 reels get none; if cells run out there are fewer.
    void GenerateRandomSymbols(const SlotGames& activeSlotGames, std::uint32_t count);
    const std::vector<ZandrelWatermarkLocation>& Locations() const { return _locations; }

    // When they stand: each flies to the tracker, or without lines they are collected one after another.
    Engine::Routine PlayWatermarkCollectionAnimation(SlotGames activeSlotGames,
                                                     Engine::Vector watermarkTrackerPosition);
    static Engine::Vector GetCollectionLineStartingPoint(const Symbol& symbol,
                                                         Engine::Vector watermarkTrackerPosition);

protected:
    // Of several each waits so long for its turn; `collected` hears its number as it leaves.
    Engine::Routine Collect(SlotGames activeSlotGames, Engine::Vector watermarkTrackerPosition,
                            float secondsApart, std::function<void(int)> collected);

private:
    ZandrelCollectionLinePool* _collectionLinePool;
    std::vector<ZandrelWatermarkLocation> _locations;
    std::vector<std::unique_ptr<ZandrelWatermarkObserver>> _observers;
};

}  // namespace Slots
