#pragma once

#include <functional>

#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

// What every symbol on cascading reels can do besides winning. Its animator leads from "Destroy" to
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
