/*
 * Declares an overlay for a single challenge that is driven by its animation. Code calls
 * `Initialize` to fill the face and `PlayQueueAnimation` to start the movement. From then on the
 * animation calls back for each sound, and finally for the dismissal.
 */
#pragma once

#include <string>

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Animator;
class Label;
}  // namespace Engine

namespace Slots {

class DailyChallengeFace;
class DailyChallengesImageController;
struct DailyChallengesDetails;
struct DailyChallengesQueueElement;

// A toast that slides in, shows a challenge, and slides out by its own animation. Touches go through it.
class DailyChallengesToastController : public Overlay {
public:
    // Belongs before `PlayQueueAnimation`, or the toast would slide in with its former content.
    void Initialize(const DailyChallengesDetails* details);
    void PlayQueueAnimation(const DailyChallengesQueueElement& element);

    // ---- Called by the animation ----

    void PlayChallengeStartSound();
    void PlayProgressSound();
    void PlayChallengeCompleteSound();
    void PlayCloseSound();
    // This is how the toast ends by itself: the call leads through `DismissToast` to the overlay's
    // `Dismiss`. An animation that lacks it would leave the toast open until something else
    // dismisses it.
    void OnDailyChallengeToastGoOffscreen() { DismissToast(); }
    void DismissToast() { Dismiss(); }

    bool IsInNobodysWay() const override { return true; }

private:
    Engine::Ref<Engine::Animator> _animator;
    Engine::Ref<DailyChallengeFace> _face;
    Engine::Ref<DailyChallengesImageController> _dailyChallengesImageHandler;
    Engine::Ref<Engine::Label> _leaguePointRankText;
    std::string dailyChallengeBladeOpenEventSound = "daily_challenge_blade_open_event",
                dailyChallengeBladeProgressMadeSound = "daily_challenge_blade_progress_made_event",
                dailyChallengeBladeTaskCompleteSound = "daily_challenge_blade_task_complete_event",
                dailyChallengeBladeCloseEventSound = "daily_challenge_blade_close_event";
    // Besides the fields, the list holds the methods that the animation calls by name, so renaming
    // one of them here means changing the animation as well. `Initialize`, `PlayQueueAnimation`
    // and `DismissToast` are called from code and are not in it.
    AUTHORED(DailyChallengesToastController, _animator, _face, _dailyChallengesImageHandler,
             _leaguePointRankText, dailyChallengeBladeOpenEventSound, dailyChallengeBladeProgressMadeSound,
             dailyChallengeBladeTaskCompleteSound, dailyChallengeBladeCloseEventSound,
             PlayChallengeStartSound, PlayProgressSound, PlayChallengeCompleteSound, PlayCloseSound,
             OnDailyChallengeToastGoOffscreen)
};

}  // namespace Slots
