#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"

namespace Slots {

struct WelcomeBonusData;

// A day in the dialog of the week of wins: its gift, and whether the player has collected or missed it.
class WelcomeBonusPrizeItem : public Engine::Component {
public:
    void Initialize(int dayIndex, const Engine::SceneObject* giftTemplate, const WelcomeBonusData& week);
    Engine::SceneObject& CenterPivot() const { return *_centerPivot; }

private:
    Engine::Ref<Engine::SceneObject> _centerPivot, _giftLocator, _parentFutureObject, _parentCurrentObject,
        _parentReadyToClaimObject, _parentMissedObject, _parentCollectedObject;
    Engine::Ref<Engine::Label> _dayText, _rewardCoinText, _progressText;
    Engine::Ref<Engine::Slider> _progressSlider;
    AUTHORED(WelcomeBonusPrizeItem, _centerPivot, _giftLocator, _parentFutureObject, _parentCurrentObject,
             _parentReadyToClaimObject, _parentMissedObject, _parentCollectedObject, _dayText,
             _rewardCoinText, _progressText, _progressSlider)

    Engine::Ref<Engine::SceneObject> _gift;
};

}  // namespace Slots
