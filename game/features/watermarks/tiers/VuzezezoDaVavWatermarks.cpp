/*
 * Connects the shared watermark code to this feature. Symbols get their watermarks from the pool
 * of the running machine's feature, and the collection passes through the base controller's
 * Collect, which calls back with a number for each watermark so that its sound can be played.
 */
#include "game/features/watermarks/tiers/VuzezezoDaVavWatermarks.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/features/watermarks/tiers/VuzezezoDaVavFeature.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"

namespace Slots {

DESCRIBED(VuzezezoDaVavWatermarkReelVisibility, WatermarkReelVisibility);

WatermarkStock* VuzezezoDaVavWatermarkReelVisibility::FindStock() const {
    // Both the machine and its feature may be absent, and the result is then null.
    const auto machine = SlotsEngineGetCurrentGame();
    const auto* feature = machine ? machine->FeatureFactory().GetFeature<VuzezezoDaVavFeature>() : nullptr;
    return feature ? feature->WatermarkPool() : nullptr;
}

Engine::Routine FrozenHoardWatermarkController::PlayWatermarkCollectionAnimation(
    Engine::Ref<SlotGame> argSlotGame, Engine::Vector watermarkTrackerPosition,
    Sounds argCollectionAudioEvent, float argTimeBetweenWatermarks) {
    return Collect(
        {argSlotGame}, watermarkTrackerPosition, argTimeBetweenWatermarks,
        [sounds = std::move(argCollectionAudioEvent)](int i) { PlayWatermarkCollectAudio(sounds, i); });
}

// Numbers past the end repeat the last sound: with five sounds, number 7 plays entry 4.
void FrozenHoardWatermarkController::PlayWatermarkCollectAudio(const Sounds& argCollectionAudioEvent, int i) {
    AudioManager::Instance()->Trigger(VuzezezoDaVavFeatureConfig::SoundAt(argCollectionAudioEvent, i));
}

}  // namespace Slots
