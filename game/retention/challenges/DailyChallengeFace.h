#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Slots {

class DailyChallengesImageController;
struct DailyChallengesDetails;

// Shows a challenge, in a toast as well as in the list: its task, its rewards, and the player's progress.
class DailyChallengeFace : public Engine::Component {
public:
    void Show(const DailyChallengesDetails& details, DailyChallengesImageController& icons, bool hasLeagues);
    void OverrideSprite(std::shared_ptr<Engine::Picture> image) { IconImage->SetPicture(std::move(image)); }

private:
    Engine::Ref<Engine::Image> IconImage, ProgressBar;
    Engine::Ref<Engine::Label> TitleText, CaptionText, ProgressText;
    // Each label stands on the object of its picture.
    Engine::Ref<Engine::Label> CoinText, XpText, VipText, LeaguePointsText;
    Engine::Ref<Engine::SceneObject> Checkmark;
    AUTHORED(DailyChallengeFace, IconImage, ProgressBar, TitleText, CaptionText, ProgressText, CoinText,
             XpText, VipText, LeaguePointsText, Checkmark)
};

}  // namespace Slots
