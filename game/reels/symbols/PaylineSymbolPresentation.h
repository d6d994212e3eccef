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

// Shows the events of a symbol by states of its animator: "Idle", "Landing" and "Hitching" on the reel;
// "Awarding_Active" if it is part of the win that is being shown, and "Awarding_Inactive" if it is not;
// "Awarding_Special" and "Revealing_Symbol" for features. States that the animator lacks are left out.
class PaylineSymbolPresentation : public BaseSymbolPresentation {
public:
    void Initialize(IMachine& slotGame) override;
    void HandleReset() override;
    virtual void HandleActiveAwarding();
    virtual void HandleInactiveAwarding();
    void HandleSpecialAwarding();
    void HandleRevealingSymbol();
    void HandleBouncing();  // when the symbol lands

    // A hidden symbol still plays the animation of its win, because others may wait for the end of that.
    virtual void EnableRenderers(bool argEnable);

    // The behaviours that report the end of an animation. Null if no state of the animator carries one.
    Slots::PaylineSymbolStateMachineBehaviour* PaylineSymbolStateMachineBehaviour() const;
    PaylineSymbolSpecialStateMachineBehaviour* PaylineSymbolSpecialMachineBehaviour() const;
    PaylineSymbolRevealStateMachineBehaviour* PaylineSymbolRevealMachineBehaviour() const;
    LandingSymbolStateMachineBehaviour* LandingSymbolMachineBehaviour() const;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // Does nothing if the animator lacks the state. `lift` moves the symbol above its neighbours (1) or below
    // them (-1).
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
