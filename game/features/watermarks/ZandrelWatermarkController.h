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

// Waits for the symbol that will land on a certain row of a reel, and makes it show its watermark.
class ZandrelWatermarkObserver : public Engine::Object {
public:
    ZandrelWatermarkObserver(IReel& reel, std::int32_t watermarkReelIndex);
    void Reset();  // stops waiting

private:
    void HandleBufferGenerated(Symbol* symbol);

    Engine::Ref<IReel> _reel;
    std::int32_t _watermarkReelIndex;
};

// Chooses the cells for the watermarks of a spin, makes them land there, and collects them. Their number
// comes from the backend.
class ZandrelWatermarkController {
public:
    using SlotGames = std::vector<Engine::Ref<SlotGame>>;

    explicit ZandrelWatermarkController(ZandrelCollectionLinePool* collectionLinePool)  // may be null
        : _collectionLinePool(collectionLinePool) {}

    // Call this before the reels spin. With n machines, no watermark lands on the last n - 1 reels of each.
    // If there are too few cells, fewer watermarks land.
    void GenerateRandomSymbols(const SlotGames& activeSlotGames, std::uint32_t count);

    // Call this when the reels have stopped. With a pool of lines all watermarks fly to the tracker at once,
    // without one they are collected one after another.
    Engine::Routine PlayWatermarkCollectionAnimation(SlotGames activeSlotGames,
                                                     Engine::Vector watermarkTrackerPosition);
    static Engine::Vector GetCollectionLineStartingPoint(const Symbol& symbol,
                                                         Engine::Vector watermarkTrackerPosition);

protected:
    // Before each of several watermarks there is a pause of `secondsApart`. `collected` is called with the
    // number of the watermark when it starts.
    Engine::Routine Collect(SlotGames activeSlotGames, Engine::Vector watermarkTrackerPosition,
                            float secondsApart, std::function<void(int)> collected);

private:
    ZandrelCollectionLinePool* _collectionLinePool;
    std::vector<ZandrelWatermarkLocation> _locations;
    std::vector<std::unique_ptr<ZandrelWatermarkObserver>> _observers;
};

}  // namespace Slots
