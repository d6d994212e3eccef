#pragma once

#include <functional>

#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

class IReel;

// A wild that grows over whole reels. It does so in its state "Awarding_Transition". A wild with a door stays
// in that state until it has reached the middle of its reel, and then opens in the state "Intro".
class PaylineSymbolExpandingWildPresentation : public PaylineSymbolPresentation {
public:
    using Finished = std::function<void(IReel*)>;  // receives the reel of the wild

    void HandleTallWildExpandUp(Finished onAnimationFinish);
    // The wild grows while it moves to the middle of its reel.
    void HandleTallWildAndCenterAnimation(Finished onAnimationFinish);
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
