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

// The look and the sounds of watermarks that are collected for the tiers of a tracker.
class VuzezezoDaVavFeatureConfig : public BaseMachineConfig {
public:
    using Sound = std::shared_ptr<AudioEvent>;

    // Indices beyond the end get the last sound. An empty list has none.
    static Sound SoundAt(const std::vector<Sound>& sounds, int index) {
        return sounds.empty() ? nullptr : sounds[std::min(std::size_t(index), sounds.size() - 1)];
    }
    Sound GetSymbolTransformingAudioEvent(int argSymbolCount) const {
        return SoundAt(SymbolTransformAudioEvents, argSymbolCount);
    }
    Sound GetWatermarkCollectAudioEvent(int argCurrentTier) const {
        return SoundAt(WatermarkCollectAudioEvents, argCurrentTier);
    }

    Sound CounterWatermarkQualifyToChangeAudioEvent;  // when a tier is reached
    Sound CounterWatermarkFrameMoveAudioEvent;
    Sound ReelsMoveAudioEvent;                                    // when the free spins start
    std::vector<Sound> SymbolTransformAudioEvents;                // by the number of symbols that turn
    std::vector<Sound> WatermarkCollectAudioEvents;               // one for each watermark of a spin
    std::vector<Sound> WatermarkCollectionIncrementsAudioEvents;  // by the number of watermarks in a spin

    Engine::OptionalRef<ZandrelCollectionLine> CollectionLinePrefab;
    Engine::Ref<ZandrelSymbolWatermark> WatermarkPrefab;
    // Not used by the code. It helps authors who build a scene.
    Engine::OptionalRef<VuzezezoDaVavWatermarkTracker> TrackerPrefab;
    // Finds the tracker in the scene.
    std::shared_ptr<RetrievalIdentifier> WatermarkCounteRetrievalIdentifier;

    AUTHORED(VuzezezoDaVavFeatureConfig, CounterWatermarkQualifyToChangeAudioEvent,
             CounterWatermarkFrameMoveAudioEvent, SymbolTransformAudioEvents, WatermarkCollectAudioEvents,
             WatermarkCollectionIncrementsAudioEvents, ReelsMoveAudioEvent, CollectionLinePrefab,
             WatermarkCounteRetrievalIdentifier, WatermarkPrefab, TrackerPrefab)
};

}  // namespace Slots
