#pragma once

#include <vector>

#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Slots {

// The base of presentations that begin at one of the symbol's events, and end when the symbol is reset.
// Content chooses the events.
class SymbolEventPresentation : public BaseSymbolPresentation {
public:
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual void InvokePresentation() = 0;
    virtual void ResetPresentation() = 0;

private:
    bool _onReel = false, _offReel = false, _onHitch = false;
    bool _onBounce = false, _onLanded = false, _onPaylineWin = false;

    AUTHORED(SymbolEventPresentation, _onReel, _offReel, _onHitch, _onBounce, _onLanded, _onPaylineWin)
};

// Activates objects, and deactivates them when the symbol is reset.
class ObjectToggler : public SymbolEventPresentation {
protected:
    void InvokePresentation() override { Switch(true); }
    void ResetPresentation() override { Switch(false); }

private:
    void Switch(bool on);

    std::vector<Engine::Ref<Engine::SceneObject>> _gameObject;

    AUTHORED(ObjectToggler, _gameObject)
};

}  // namespace Slots
