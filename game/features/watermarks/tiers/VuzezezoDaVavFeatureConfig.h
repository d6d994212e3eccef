#pragma once

#include <memory>
#include <vector>

#include "game/audio/AudioEvent.h"
#include "game/features/watermarks/ZandrelCollectionLine.h"
#include "game/features/watermarks/ZandrelSymbolWatermark.h"
#include "game/features/watermarks/tiers/VuzezezoDaVavWatermarkTracker.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

// The look and the sounds of watermarks that fill a tracker of tiers.
class VuzezezoDaVavFeatureConfig : public BaseMachineConfig {
public:
    using Sound = std::shared_ptr<AudioEvent>;

    // Beyond the end of a list its last one holds; an empty list has none.
    static Sound SoundAt(const std::vector<Sound>& sounds, int index) {
        return sounds.empty() ? nullptr : sounds[std::min(std::size_t(index), sounds.size() - 1)];
    }
    Sound GetSymbolTransformingAudioEvent(int argSymbolCount) const {
        return SoundAt(SymbolTransformAudioEvents, argSymbolCount);
    }
    Sound GetWatermarkCollectAudioEvent(int argCurrentTier) const {
        return SoundAt(WatermarkCollectAudioEvents, argCurrentTier);
    }

    Sound CounterWatermarkQualifyToChangeAudioEvent;  // a tier is reached
    Sound CounterWatermarkFrameMoveAudioEvent;
    Sound ReelsMoveAudioEvent;                                    // the free spins start
    std::vector<Sound> SymbolTransformAudioEvents;                // by the number of symbols that turn
    std::vector<Sound> WatermarkCollectAudioEvents;               // for a spin's first mark, its second, ...
    std::vector<Sound> WatermarkCollectionIncrementsAudioEvents;  // by the number of a spin's marks

    Engine::OptionalRef<ZandrelCollectionLine> CollectionLinePrefab;
    Engine::Ref<ZandrelSymbolWatermark> WatermarkPrefab;
    Engine::OptionalRef<VuzezezoDaVavWatermarkTracker> TrackerPrefab;         // for those who build a scene
    std::shared_ptr<RetrievalIdentifier> WatermarkCounteRetrievalIdentifier;  // finds the scene's tracker

    AUTHORED(VuzezezoDaVavFeatureConfig, CounterWatermarkQualifyToChangeAudioEvent,
             CounterWatermarkFrameMoveAudioEvent, SymbolTransformAudioEvents, WatermarkCollectAudioEvents,
             WatermarkCollectionIncrementsAudioEvents, ReelsMoveAudioEvent, CollectionLinePrefab,
             WatermarkCounteRetrievalIdentifier, WatermarkPrefab, TrackerPrefab)
};

}  // namespace Slots
