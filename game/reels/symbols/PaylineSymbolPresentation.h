#pragma once

#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Engine {
class Animator;
struct NameHash;
}  // namespace Engine

namespace Slots {

class LandingSymbolStateMachineBehaviour;
class PaylineSymbolRevealStateMachineBehaviour;
class PaylineSymbolSpecialStateMachineBehaviour;
class PaylineSymbolStateMachineBehaviour;

// Shows on a symbol what happens to it, by the states of its animator: "Idle", "Landing" and "Hitching" on
// the reel; "Awarding_Active" when it is part of the win that is shown, "Awarding_Inactive" when another one
// is; "Awarding_Special" and "Revealing_Symbol" for features. What its animator lacks is not shown.
class PaylineSymbolPresentation : public BaseSymbolPresentation {
public:
    void Initialize(IMachine& slotGame) override;
    void HandleReset() override;
    virtual void HandleActiveAwarding();
    virtual void HandleInactiveAwarding();
    void HandleSpecialAwarding();
    void HandleRevealingSymbol();
    void HandleBouncing();  // it lands

    // Hidden, it still goes through its win, so that whoever waits for the end of that hears of it.
    virtual void EnableRenderers(bool argEnable);

    // What tells the end of an animation; none where no state of the animator carries one.
    Slots::PaylineSymbolStateMachineBehaviour* PaylineSymbolStateMachineBehaviour() const;
    PaylineSymbolSpecialStateMachineBehaviour* PaylineSymbolSpecialMachineBehaviour() const;
    PaylineSymbolRevealStateMachineBehaviour* PaylineSymbolRevealMachineBehaviour() const;
    LandingSymbolStateMachineBehaviour* LandingSymbolMachineBehaviour() const;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // Nothing happens if the animator lacks the state. `lift` counts in steps from one row of symbols to the
    // next: 1 is above its neighbours, -1 below them.
    void Show(Engine::NameHash state, int lift = 0);

    Engine::Ref<Engine::Animator> _animator;
    bool _isRendererEnabled = true;

private:
    void HandleHitching();

    Engine::Ref<Slots::PaylineSymbolStateMachineBehaviour> _awarding;
    Engine::Ref<PaylineSymbolSpecialStateMachineBehaviour> _special;
    Engine::Ref<PaylineSymbolRevealStateMachineBehaviour> _reveal;
    Engine::Ref<LandingSymbolStateMachineBehaviour> _landing;
};

}  // namespace Slots
