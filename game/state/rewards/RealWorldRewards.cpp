/*
 * Takes the backend's replies about real-world rewards into the state of this run. The public
 * functions parse a reply and pass its progress to `TakeProgress`, which also renews
 * `NeedToAcceptTerms`. Balances go to the wallet in the game state.
 */
#include "game/state/rewards/RealWorldRewards.h"

#include "game/core/json/JSON.h"
#include "game/core/json/RecordType.h"
#include "game/state/GameState.h"

namespace Slots {

RECORD(RewardsProgressEnvelope, (), (spins, coinIn, meterLevel, spinsRequired, ftueCompleted));
RECORD(SpinRewardRequestEnvelope, (), (progress, dispersal, bonusDispersal, qBucks));
RECORD(RealWorldRewardsFTUECompleteEnvelope, (), (progress, bonus, qbucks));
RECORD(RealWorldRewardsLobbyDetailsEnvelope, (), (isEnabled, progress, qBucks, ftueBonus));

namespace RealWorldRewardUtils {
namespace {

// A reply without progress keeps the last known one. The flag is derived from `CurrentProgress`,
// so it has to be renewed after the assignment.
void TakeProgress(std::shared_ptr<RewardsProgressEnvelope> progress) {
    if (!progress) return;
    CurrentProgress = std::move(progress);
    UpdateFTUENeedToAccept();
}

void SetBalance(std::int64_t ruror) {
    if (auto& wallet = TheGameState().w) wallet->SetRuror(ruror);
}

}  // namespace

void UpdateProgressFromSpinResponseJSON(std::string_view json) {
    const auto reply = JSON::GetTemplatedTypeForJson<SpinRewardRequestEnvelope>(json);
    if (!reply) return;
    TakeProgress(reply->progress);
    // A payout replaces the amount still waiting; a spin without one leaves it alone.
    if (reply->dispersal > 0) Dispersal = reply->dispersal;
    if (reply->qBucks >= 0) SetBalance(reply->qBucks);
    // Comes last, so that listeners find the new progress, payout and balance.
    SpinCounted();
}

void UpdateProgressFromFTUECompleteResponseJSON(std::string_view json) {
    const auto reply = JSON::GetTemplatedTypeForJson<RealWorldRewardsFTUECompleteEnvelope>(json);
    if (!reply) return;
    TakeProgress(reply->progress);
    SetBalance(reply->qbucks);
}

std::shared_ptr<RewardsProgressEnvelope> UpdateProgressFromResponseJSON(std::string_view json) {
    const auto progress = JSON::GetTemplatedTypeForJson<RewardsProgressEnvelope>(json);
    if (!progress) return nullptr;
    TakeProgress(std::make_shared<RewardsProgressEnvelope>(*progress));
    // The caller shares this object with `CurrentProgress`, so changes to it show in both.
    return CurrentProgress;
}

void UpdateFTUENeedToAccept() {
    NeedToAcceptTerms =
        CurrentProgress && CurrentProgress->meterLevel >= 1 && !CurrentProgress->ftueCompleted;
}

}  // namespace RealWorldRewardUtils
}  // namespace Slots
