/*
 * Connects the sounds of the wheel bonus to the events of its camera, wheel and closing dialog.
 * `RegisterEvents` does all the work once, and from then on the events drive the sounds. The two
 * looping sounds are each stopped by a later event: the waiting sound when the wheel starts, the
 * background of the dialog when it hides.
 */
#include "game/bonuses/wheels/VedozOvAzazovAudioController.h"

#include "engine/object/Log.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/wheels/VedozOvAzazovBonusConfig.h"
#include "game/bonuses/wheels/VedozOvAzazovBonusDialogEnd.h"
#include "game/bonuses/wheels/VedozOvAzazovBonusWheel.h"
#include "game/bonuses/wheels/VedozOvAzazovCameraController.h"

namespace Slots {

using WheelSound = VedozOvAzazovBonusAudioConfig::Sound;

static void PlayOnce(const WheelSound& sound) { AudioManager::Instance()->TriggerOneShot(sound); }
static void PlayInLoop(const WheelSound& sound) { AudioManager::Instance()->Trigger(sound); }  // music, too
static void Silence(const WheelSound& sound) { AudioManager::Instance()->StopSound(sound); }

void VedozOvAzazovAudioController::RegisterEvents(VedozOvAzazovBonusWheel& wheel,
                                                  VedozOvAzazovCameraController& cameraController,
                                                  VedozOvAzazovBonusDialogEnd& endDialog) {
    // The pointer is read once and copied into the listeners, so a later change of `AudioConfig`
    // in the config has no effect on them. It must be set, since they use it unchecked.
    const auto sounds = _config->AudioConfig;
    cameraController.BeginTransitionToWheel.Add(this, [sounds] { PlayOnce(sounds->TransitionIn); });
    cameraController.FinishedTransitionToWheel.Add(this, [sounds] { PlayInLoop(sounds->WaitForUserInput); });
    wheel.WheelStartedSpinning.Add(this, [sounds] {
        Silence(sounds->WaitForUserInput);
        PlayOnce(sounds->WheelSpinning);
    });
    wheel.WheelLanded.Add(this, [this, sounds](const VedozOvAzazovBonusWheelWedge& wedge) {
        // The payout of the wedge chooses the sound of the landing, so the config needs an entry
        // for each payout on the wheel.
        const WheelSound hit = _config->GetObjectByRewardTier(sounds->TierWedgeHits, wedge.Payout());
        if (hit.empty()) Engine::LogError("No wheel wedge landing audio found.");
        Silence(sounds->WheelSpinning);  // at a higher speed it is longer than the spin
        PlayOnce(hit);
    });
    endDialog.StartingToShow.Add(this, [this, sounds, wheel = Engine::Ref(&wheel)] {
        // The dialog also appears when the wheel has not been spun. Without a winning wedge, only
        // the background is played.
        if (wheel->WinningWedge)
            PlayOnce(_config->GetObjectByRewardTier(sounds->TierPayouts, wheel->WinningWedge->Payout()));
        PlayInLoop(sounds->CollectOverlayBackground);
    });
    endDialog.OnHiding.Add(this, [sounds] { Silence(sounds->CollectOverlayBackground); });
    endDialog.CollectButtonClicked.Add(this, [sounds] { PlayOnce(sounds->CollectButtonClicked); });
}

}  // namespace Slots
