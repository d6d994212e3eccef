/*
 * Stages the choice between free spins on top of FreeSpinChoiceBonus, which drives the states and
 * calls the overrides here. EnterTransition brings in two virtual cameras, sends the event that
 * hides the reels and moves on to Intro; ShowChoices then hands the choices to the dialog. After
 * the answer the reels are shown again and their camera is destroyed, while the camera of the
 * background stays on until the free spins reach Outro. Two static objects connect the bonus to
 * its config and to the spin results.
 */
#include "game/bonuses/free_spin_picks/choices/VerozezizIzozoFreeSpinPickPlayerAgency.h"

#include "engine/object/Described.h"
#include "engine/render/VirtualCamera.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/free_spin_picks/choices/FreeSpinPickPlayerAgencyBonusConfig.h"
#include "game/bonuses/free_spin_picks/choices/FreeSpinPickPlayerAgencyDialog.h"
#include "game/core/events/EventChannels.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/FreeSpinChoices.h"
#include "game/spin_service/model/MathModel.h"

namespace Slots {

// Adds the cameras, the sound and the reel events of this staging to the common config of pick
// bonuses.
class VerozezizIzozoFreeSpinPickPlayerAgencyBonusConfig : public FreeSpinPickPlayerAgencyBonusConfig {
public:
    Engine::Ref<Engine::VirtualCamera> VirtualCameraBackground, VirtualCameraReels;  // templates
    std::shared_ptr<AudioEvent> TransitionAudioEvent;
    std::shared_ptr<EventIdentifier> HideReelsEvent, ShowReelsEvent;
    AUTHORED(VerozezizIzozoFreeSpinPickPlayerAgencyBonusConfig, VirtualCameraBackground, VirtualCameraReels,
             TransitionAudioEvent, HideReelsEvent, ShowReelsEvent)
};

DESCRIBED(VerozezizIzozoFreeSpinPickPlayerAgencyBonusConfig, FreeSpinPickPlayerAgencyBonusConfig);
DESCRIBED(VerozezizIzozoFreeSpinPickPlayerAgency, FreeSpinChoiceBonus);

// Constructed only for its effect: it pairs the config type with the bonus type.
static const FeatureMappingAttribute<VerozezizIzozoFreeSpinPickPlayerAgencyBonusConfig,
                                     VerozezizIzozoFreeSpinPickPlayerAgency>
    stagedChoiceMapping;
// Ties the Choice of a spin result to SetSpinChoice, under the bonus's own step.
static const ClaimsBonus<VerozezizIzozoFreeSpinPickPlayerAgency> stagedChoiceClaim(
    BonusStep::VerozezizIzozoFreeSpinPickPlayerAgency, &SpinModel::SpinResult::Choice,
    &VerozezizIzozoFreeSpinPickPlayerAgency::SetSpinChoice);

const VerozezizIzozoFreeSpinPickPlayerAgencyBonusConfig& VerozezizIzozoFreeSpinPickPlayerAgency::Config()
    const {
    // The cast is to a reference, so a config of another type throws std::bad_cast instead of
    // giving null.
    return dynamic_cast<const VerozezizIzozoFreeSpinPickPlayerAgencyBonusConfig&>(*_config);
}

bool VerozezizIzozoFreeSpinPickPlayerAgency::TakeChoices(const SpinModel::MathModel& mathModel) {
    // The result is null if the math model has no evaluation or one of another kind, and the
    // method then returns false. ShowChoices dereferences this pointer, so it relies on an earlier
    // call that returned true.
    _freeSpinChoiceEvaluation =
        std::dynamic_pointer_cast<SpinModel::FreeSpinChoiceEvaluation>(mathModel.ChoiceEvaluation);
    return _freeSpinChoiceEvaluation != nullptr;
}

void VerozezizIzozoFreeSpinPickPlayerAgency::EnterTransition() {
    const auto& config = Config();
    // The background camera is copied once and then reused, because DisableVirtualCamera only
    // switches it off. The reels' camera needs a new copy each time, because OnAnswered destroys
    // it.
    if (!_backgroundVirtualCamera)
        _backgroundVirtualCamera = &Engine::Content::Copy(*config.VirtualCameraBackground, &Host());
    _backgroundVirtualCamera->SetEnabled(true);
    _reelsVirtualCamera = &Engine::Content::Copy(*config.VirtualCameraReels, &Host());
    if (config.TransitionAudioEvent) AudioManager::Instance()->Trigger(config.TransitionAudioEvent);
    SendTo(config.HideReelsEvent);
    ChangeState(States::Intro);
}

// The scene calls this when the reels have faded out. By then the player may have chosen already.
void VerozezizIzozoFreeSpinPickPlayerAgency::OnFadingReelsDone() {
    // EnterTransition itself goes on to Intro, so this call often comes late. Without the test it
    // would throw a pick that is already answered back to Intro.
    if (CurrentState() == States::Transition) ChangeState(States::Intro);
}

void VerozezizIzozoFreeSpinPickPlayerAgency::ShowChoices(FreeSpinPickPlayerAgencyDialog& dialog,
                                                         std::function<void(std::int32_t)> chosen) {
    dialog.Show(*_freeSpinChoiceEvaluation, std::move(chosen));
}

void VerozezizIzozoFreeSpinPickPlayerAgency::OnAnswered() {
    SendTo(Config().ShowReelsEvent);
    // Destroys the whole copied object, not just the camera component on it.
    Engine::Destroy(&_reelsVirtualCamera->Host());
}

void VerozezizIzozoFreeSpinPickPlayerAgency::FreeSpinBonusOnOnStateAssigned(FreeSpinStates state) {
    // The camera goes off before the base class handles Outro; the base class still receives this
    // state like the others.
    if (state == FreeSpinStates::Outro) DisableVirtualCamera();
    FreeSpinChoiceBonus::FreeSpinBonusOnOnStateAssigned(state);
}

void VerozezizIzozoFreeSpinPickPlayerAgency::DisableVirtualCamera() {
    // Null until the first EnterTransition, and this method is public, so it may be called
    // earlier.
    if (_backgroundVirtualCamera) _backgroundVirtualCamera->SetEnabled(false);
}

}  // namespace Slots
