#pragma once

#include <memory>
#include <vector>

#include "engine/animation/Curve.h"
#include "game/audio/AudioEvent.h"
#include "game/audio/AudioTier.h"
#include "game/bonuses/wheels/advancing/AdvancingWheelBonusDialogs.h"
#include "game/core/events/EventChannels.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

// How a row of wheels turns and sounds, and the events by which its scene follows the bonus.
class AdvancingWheelBonusConfig : public BaseMachineConfig {
public:
    float WheelSpinMinimumLength = 2;  // seconds
    float WheelSpinSpeed = 1;          // turns a second
    Engine::Curve WheelSpinCurve;

    Engine::OptionalRef<Engine::SceneObject> PaytableCollectPrefab, PaytableAdvancePrefab,
        PaytableMultiplierPrefab;

    std::shared_ptr<EventIdentifier> BonusGameTransitionEvent;  // when the bonus starts
    std::shared_ptr<EventIdentifier> BonusGamePlayEvent;        // when a wheel has its turn
    std::shared_ptr<EventIdentifier> BonusGamePauseEvent;       // when the same wheel spins again
    std::shared_ptr<EventIdentifier> BonusGameExitEvent;        // before the end dialog, and again after it
    std::shared_ptr<IntEventIdentifier> WheelParticlEventIdentifier;  // 1 for an advance, 0 for a multiplier
    std::shared_ptr<RetrievalIdentifier> BonusScoreRetrievalIdentifier;

    Engine::Ref<AdvancingWheelBonusDialogBegin> BeginDialog;
    Engine::Ref<AdvancingWheelBonusEndDialog> EndDialogPrefab;

    using Sound = std::shared_ptr<AudioEvent>;
    Sound BeginDialogShowAudio, BeginDialogButtonAudio, WheelSpinningAudio, WheelFinishSpinningAudio;
    Sound WheelXHitAudio;  // for a stop on a payout that was already taken
    std::vector<Sound> WheelStartsSpinningAudio, WheelArrowHitAudio;  // one for each wheel
    std::vector<Sound> WheelTransitionsAudio;                         // one for each wheel after the first
    std::vector<AudioTier> WheelPrizeHitAudio, WheelMultiplierHitAudio;

    AUTHORED(AdvancingWheelBonusConfig, WheelSpinMinimumLength, WheelSpinSpeed, WheelSpinCurve,
             PaytableCollectPrefab, PaytableAdvancePrefab, PaytableMultiplierPrefab, BonusGameTransitionEvent,
             BonusGamePlayEvent, BonusGamePauseEvent, BonusGameExitEvent, BeginDialog, EndDialogPrefab,
             BeginDialogShowAudio, BeginDialogButtonAudio, WheelTransitionsAudio, WheelStartsSpinningAudio,
             WheelSpinningAudio, WheelFinishSpinningAudio, WheelPrizeHitAudio, WheelMultiplierHitAudio,
             WheelArrowHitAudio, WheelXHitAudio, BonusScoreRetrievalIdentifier, WheelParticlEventIdentifier)
};

}  // namespace Slots
