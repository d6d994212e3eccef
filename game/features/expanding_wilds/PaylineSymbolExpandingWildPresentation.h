#pragma once

#include <functional>

#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

class IReel;

// A wild that comes to cover whole reels. It grows in its state "Awarding_Transition"; one with a door waits
// there until it has reached its place, and then opens in "Intro".
class PaylineSymbolExpandingWildPresentation : public PaylineSymbolPresentation {
public:
    using Finished = std::function<void(IReel*)>;  // with the reel that it stands on

    void HandleTallWildExpandUp(Finished onAnimationFinish);
    void HandleTallWildAndCenterAnimation(Finished onAnimationFinish);  // it moves to the middle meanwhile
    void HandleMegaWildExpandOut(std::function<void()> onAnimationFinish);
    void HandleDozuzozuvWildAnimation(std::function<void()> onWildCentered, Finished onAnimationFinish);

    Engine::Vector WildPositionOffset() const { return _wildPositionOffset; }
    void CheckContent() override;

private:
    Engine::Routine Expand(Finished onAnimationFinish);
    Engine::Routine Center();
    Engine::Routine CenterAndOpen(std::function<void()> onWildCentered, Finished onAnimationFinish);

    std::string _animatorIntroAnimationTrigger = "Intro";
    Engine::Vector _wildPositionOffset;
    AUTHORED(PaylineSymbolExpandingWildPresentation, _animatorIntroAnimationTrigger, _wildPositionOffset)
};

}  // namespace Slots
