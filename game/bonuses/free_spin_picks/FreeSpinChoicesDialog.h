#pragma once

#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "game/slot/dialogs/BaseDialog.h"

namespace Slots {

class AnimateSymbolsToPositions;
class FreeSpinPickSelection;
class Symbol;

// The base of the dialogs in which free spins are picked. The scatters fly from the reels to the dialog's
// anchors, and there turn into choices, one after another. What a pick means is left to the derived class.
class FreeSpinChoicesDialog : public BaseDialog {
public:
    void Initialize(SlotGame* slotGame) override;
    void SetInteraction(bool interactable);

protected:
    // A choice, and the scatter that has flown to it.
    struct SymbolContainer {
        void SetSymbolAnimatorState(const char* state) const;

        Engine::Ref<Slots::FreeSpinPickSelection> FreeSpinPickSelection;
        Engine::Ref<Slots::Symbol> Symbol{};  // may be null
    };

    virtual void BeginPicking(FreeSpinPickSelection* selection) = 0;
    virtual void FinishedPicking() = 0;

    void BeginIntro();  // hides the choices, brings them in, and then lets the player press them
    virtual Engine::Routine AnimateIntroAnimation();
    Engine::Routine RevealFreeSpinPickSelection(std::size_t index, bool delay);
    virtual void AnnounceChoice();
    virtual void BringIn(FreeSpinPickSelection& selection);

    void SetBackdropState(int state);  // 1 from the pick on
    void HidingFinished() override;

    std::vector<SymbolContainer> symbolContainers;  // one for each anchor
    float HoldTime = 0;                             // seconds for which the outcome of the pick is shown

private:
    static constexpr std::size_t BackdropStateHash = Engine::HashOf("BackdropState");

    void SymbolAnimationFinished(const Engine::StateInfo&);

    Engine::Ref<Engine::Animator> BackdropAnimator;
    Engine::OptionalRef<Slots::AnimateSymbolsToPositions> AnimateSymbolsToPositions;
    float SymbolAnimationDelay = 0;  // seconds before each choice comes
    std::vector<Engine::Ref<Engine::SceneObject>> FreeSpinPickSelectionPositions;
    AUTHORED(FreeSpinChoicesDialog, BackdropAnimator, AnimateSymbolsToPositions, HoldTime,
             SymbolAnimationDelay, FreeSpinPickSelectionPositions)
};

}  // namespace Slots
