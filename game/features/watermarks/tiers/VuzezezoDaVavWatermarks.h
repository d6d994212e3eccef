/*
 * Adapts the general watermark classes to a feature that runs on one machine. The pool fixes how
 * many watermarks are made, the visibility component tells symbols which stock to use, and the
 * controller adds a sound and a pause to the collection.
 */
#pragma once

#include <memory>
#include <vector>

#include "game/features/watermarks/WatermarkReelVisibility.h"
#include "game/features/watermarks/ZandrelWatermarkController.h"

// Watermarks on the reels of a single machine. They are collected one after another.
namespace Slots {

class AudioEvent;

class VuzezezoDaVavWatermarkPool : public WatermarkStock {
public:
    static constexpr int WatermarksToCreatePerPool = 5;

    VuzezezoDaVavWatermarkPool(const ZandrelSymbolWatermark& original, Engine::SceneObject& holder)
        : WatermarkStock(original, holder, WatermarksToCreatePerPool) {}
};

// Used by every symbol that can carry a watermark.
class VuzezezoDaVavWatermarkReelVisibility : public WatermarkReelVisibility {
protected:
    WatermarkStock* FindStock() const override;
};

using VuzezezoDaVavWatermarkObserver = ZandrelWatermarkObserver;

class FrozenHoardWatermarkController : public ZandrelWatermarkController {
public:
    using Sounds = std::vector<std::shared_ptr<AudioEvent>>;
    using ZandrelWatermarkController::ZandrelWatermarkController;

    // Shares its name with the base class's function but takes other parameters, so it hides that
    // one and does not override it. Calling the base version on this type needs the qualified
    // name.
    Engine::Routine PlayWatermarkCollectionAnimation(Engine::Ref<SlotGame> argSlotGame,
                                                     Engine::Vector watermarkTrackerPosition,
                                                     Sounds argCollectionAudioEvent,
                                                     float argTimeBetweenWatermarks);
    static void PlayWatermarkCollectAudio(const Sounds& argCollectionAudioEvent, int i);
};

}  // namespace Slots
