/*
 * Fills a toast with a challenge, picks its animation by the state of the queue element, and plays
 * the sounds that the animation asks for.
 */
#include "game/retention/challenges/DailyChallengesToastController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/audio/AudioManager.h"
#include "game/retention/challenges/DailyChallengeFace.h"
#include "game/retention/challenges/DailyChallengesImageController.h"
#include "game/retention/challenges/DailyChallengesToastManager.h"
#include "game/state/rewards/DailyChallengesData.h"
#include "game/state/social/LeaguesSettings.h"

namespace Slots {

DESCRIBED(DailyChallengesToastController, Overlay);

void DailyChallengesToastController::Initialize(const DailyChallengesDetails* details) {
    // Without details the toast is left as it was, and just the error is logged.
    if (!details) return Engine::LogError("A daily challenge should not be initialized with no details");
    const auto leagues = LeaguesSettings::Instance();
    // If the league settings are absent, leagues count as disabled, and the reward in league
    // points is hidden.
    _face->Show(*details, *_dailyChallengesImageHandler, leagues && leagues->Enabled);
    // Ranks count from 1, so 0 means no rank and hides the label's object. Rank 3 reads "#3".
    _leaguePointRankText->Host().SetActive(details->leagueRank >= 1);
    _leaguePointRankText->SetText("#" + std::to_string(details->leagueRank));
}

void DailyChallengesToastController::PlayQueueAnimation(const DailyChallengesQueueElement& element) {
    // The state serves as the index, so the names must stay in the order of its enumerators: 0
    // plays "ShowProgress" and 2 plays "ShowComplete". A new state needs a name here, too.
    constexpr const char* kAnimations[] = {"ShowProgress", "ShowNew", "ShowComplete"};
    _animator->Play(kAnimations[int(element.state)]);
}

void DailyChallengesToastController::PlayChallengeStartSound() {
    AudioManager::Instance()->TriggerOneShot(dailyChallengeBladeOpenEventSound);
}
void DailyChallengesToastController::PlayProgressSound() {
    AudioManager::Instance()->TriggerOneShot(dailyChallengeBladeProgressMadeSound);
}
void DailyChallengesToastController::PlayChallengeCompleteSound() {
    AudioManager::Instance()->TriggerOneShot(dailyChallengeBladeTaskCompleteSound);
}
void DailyChallengesToastController::PlayCloseSound() {
    AudioManager::Instance()->TriggerOneShot(dailyChallengeBladeCloseEventSound);
}

}  // namespace Slots
