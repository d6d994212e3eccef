/*
 * Declares the overlay for a collected gift and the row that shows a single reward in it. `Show`
 * fills the overlay and keeps the callback, which `OnCollectPressed` later uses up.
 */
#pragma once

#include <functional>
#include <vector>

#include "engine/ui/Label.h"

namespace Slots {

struct WelcomeBonusReward;
struct WelcomeBonusRewardData;

class WelcomeBonusRewardItem : public Engine::Component {
public:
    // Shows the amount only, not what kind of reward it is.
    void Initialize(const WelcomeBonusReward& reward);

private:
    Engine::Ref<Engine::Label> _rewardTextField;
    AUTHORED(WelcomeBonusRewardItem, _rewardTextField)
};

// Opens the gift of a day, and shows its content.
class WelcomeBonusRewardOverlay : public Engine::Component {
public:
    // `dayIndex` counts from zero and chooses the picture. `onCollectPressed` runs at most once
    // for each call, and may be empty.
    void Show(const WelcomeBonusRewardData& rewards, int dayIndex, std::function<void()> onCollectPressed);
    void OnCollectPressed();

private:
    std::vector<Engine::Ref<Engine::SceneObject>> _rewardPictures;  // a template for each day
    Engine::Ref<Engine::SceneObject> _rewardLocator, _contentLayoutGroup;
    // Copied into `_contentLayoutGroup` once for each reward.
    Engine::Ref<WelcomeBonusRewardItem> _rewardItemTemplate;
    AUTHORED(WelcomeBonusRewardOverlay, _rewardPictures, _rewardLocator, _contentLayoutGroup,
             _rewardItemTemplate, OnCollectPressed)

    std::function<void()> _onCollectPressed;
};

}  // namespace Slots
