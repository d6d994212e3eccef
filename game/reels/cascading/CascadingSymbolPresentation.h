#pragma once

#include <functional>

#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

// The presentation of every symbol on cascading reels. Its animator leads from the state "Destroy" to
// "Destroyed", and from "Show" to "Idle".
class CascadingSymbolPresentation : public PaylineSymbolPresentation {
public:
    void Destroy() { StartRoutine(SeqDestroy()); }
    void Show() { StartRoutine(SeqShow()); }

    bool IsAnimationComplete() const { return _isAnimationComplete; }
    std::function<void(CascadingSymbolPresentation*)> OnAnimationComplete;

    void CheckContent() override;

private:
    Engine::Routine SeqDestroy() { return Play("Destroy", "Destroyed"); }
    Engine::Routine SeqShow() { return Play("Show", "Idle"); }
    Engine::Routine Play(const char* first, const char* last);

    bool _isAnimationComplete = true;
};

}  // namespace Slots
