#pragma once

#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Slots {

class GameObjectDecorator;

// Makes a symbol look wild, until it leaves the window.
class HauntedSymbolWildSwitch : public BaseSymbolPresentation {
public:
    void AnimateWildSwitch();
    void ClearDecoration();

    void OnCreated() override;

private:
    Engine::OptionalRef<GameObjectDecorator> _decorator;
    AUTHORED(HauntedSymbolWildSwitch, _decorator)
};

}  // namespace Slots
