#pragma once

#include "engine/animation/StateBehaviour.h"
#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Engine {
class Animator;
}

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
    void Initialize(SlotGame& slotGame) override;
    void HandleReset() override;
    virtual void HandleActiveAwarding();
    virtual void HandleInactiveAwarding();
    void HandleSpecialAwarding();
    void HandleRevealingSymbol();

    // Hidden, it shows only its win.
    virtual void EnableRenderers(bool argEnable);

    // What tells the end of an animation; none where no state of the animator has one.
    Slots::PaylineSymbolStateMachineBehaviour* PaylineSymbolStateMachineBehaviour() const {
        return _awarding;
    }
    PaylineSymbolSpecialStateMachineBehaviour* PaylineSymbolSpecialMachineBehaviour() const {
        return _special;
    }
    PaylineSymbolRevealStateMachineBehaviour* PaylineSymbolRevealMachineBehaviour() const { return _reveal; }
    LandingSymbolStateMachineBehaviour* LandingSymbolMachineBehaviour() const { return _landing; }

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    enum class Lift { None, Up, Down };
    void PlayState(std::size_t state, Lift lift);

    Engine::Ref<Engine::Animator> _animator;
    bool _isRendererEnabled = true;

private:
    void HandleBouncing();
    void HandleHitching();

    Engine::Ref<Slots::PaylineSymbolStateMachineBehaviour> _awarding;
    Engine::Ref<PaylineSymbolSpecialStateMachineBehaviour> _special;
    Engine::Ref<PaylineSymbolRevealStateMachineBehaviour> _reveal;
    Engine::Ref<LandingSymbolStateMachineBehaviour> _landing;
    bool _isInitialized = false;
};

}  // namespace Slots
