/*
 * Fills one view of a challenge from its details: icon, texts, rewards, check mark and progress.
 * The icon may be set twice, first with what is at hand and again when a download ends.
 */
#include "game/retention/challenges/DailyChallengeFace.h"

#include "engine/object/Described.h"
#include "game/core/text/Format.h"
#include "game/retention/challenges/DailyChallengesImageController.h"
#include "game/state/rewards/DailyChallengesData.h"

namespace Slots {

DESCRIBED(DailyChallengeFace, Engine::Component);

// An amount of 0 hides the label's whole object, and the picture with it.
static void ShowChallengeReward(Engine::Label& text, std::int64_t amount) {
    text.Host().SetActive(amount > 0);
    text.SetText(ToText(amount, "n0"));
}

void DailyChallengeFace::Show(const DailyChallengesDetails& details, DailyChallengesImageController& icons,
                              bool hasLeagues) {
    // The download may outlast this face, so the callback is tied to it.
    OverrideSprite(icons.GetImage(
        details.navigate, details.imageUrl, details.challengeKey, details.imgShortCode,
        Tied(this, [this](std::shared_ptr<Engine::Picture> image) { OverrideSprite(std::move(image)); })));
    TitleText->SetText(details.title);
    CaptionText->SetText(details.description);
    ShowChallengeReward(*CoinText, details.coinReward);
    ShowChallengeReward(*XpText, details.xpReward);
    ShowChallengeReward(*VipText, details.vipPointsReward);
    // Without leagues, 0 is passed to hide the reward, whatever the details say.
    ShowChallengeReward(*LeaguePointsText, hasLeagues ? details.leagueReward : 0);

    Checkmark->SetActive(details.currentProgress >= details.goal);
    ProgressText->SetText(Format("{0:n0}/{1:n0}", details.currentProgress, details.goal));
    // A goal of 0 would mean a division by zero, so the bar then keeps its fill. Progress of 3
    // with a goal of 12 fills a quarter.
    if (details.goal > 0) ProgressBar->SetFillAmount(float(details.currentProgress) / float(details.goal));
}

}  // namespace Slots
