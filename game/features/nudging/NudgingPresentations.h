#pragma once

#include <functional>

#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

class IReel;

// One symbol of a stack that is nudged into view.
class PaylineSymbolNudgingPresentation : public PaylineSymbolPresentation {};

// The tall wild that replaces such a stack. It grows in its state "Awarding_Transition".
class PaylineSymbolNudgingReelsExpandingWildPresentation : public PaylineSymbolPresentation {
public:
    void HandleTallWildExpandUp(std::function<void(IReel*)> onAnimationFinish);
    void CheckContent() override;

private:
    Engine::Routine ExpandUp(std::function<void(IReel*)> onAnimationFinish);
};

}  // namespace Slots
