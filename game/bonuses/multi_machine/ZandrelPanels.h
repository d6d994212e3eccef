#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Label;
}  // namespace Engine

// The panels between and above the machines of the `ZandrelBonus`.
namespace Slots {

// Covers the screen while machines change places. The states "Main" and "Outro" of its animator report their
// ends.
class ZandrelBasicWipe : public Engine::Component {
public:
    void BeginAnimation();
    Engine::Event<> EnteredMainState;  // the screen is covered
    Engine::Event<> FinishedAnimating;

    void OnCreated() override;
    void CheckContent() override;

private:
    Engine::Ref<Engine::Animator> _animator;
    AUTHORED(ZandrelBasicWipe, _animator)
};

// Stands in the place of a machine that is still to be unlocked, and shows how many watermarks are needed for
// that. The states "ActivateMachine_Delay" and "ActivateMachine_Outro" of its animator report their ends.
class ZandrelUpcomingMachine : public Engine::Component {
public:
    void SetText(std::uint32_t watermarksCollected);
    void PlayActivateMachineTransition();
    Engine::Event<> EnteredDelayState;  // the machine can now take this place
    Engine::Event<> FinishedAnimating;

    void OnCreated() override;
    void CheckContent() override;

private:
    Engine::Ref<Engine::Label> _textWatermarksCollected;
    Engine::Ref<Engine::Animator> _animator;
    Engine::Ref<Engine::SceneObject> _parentVisibleElements;
    AUTHORED(ZandrelUpcomingMachine, _textWatermarksCollected, _animator, _parentVisibleElements)

    std::uint32_t _backingValue = 0;
};

// Shows how many watermarks have been collected.
class ZandrelBonusWatermarkTracker : public Engine::Component {
public:
    void Show() { Host().SetActive(true); }
    void Hide() { Host().SetActive(false); }
    void UpdateTrackingText(std::uint32_t watermarkCounter);
    void ResetTrackingCount() { UpdateTrackingText(0); }

private:
    Engine::Ref<Engine::Animator> _animator;
    Engine::Ref<Engine::Label> _textWatermarkCounter;
    AUTHORED(ZandrelBonusWatermarkTracker, _animator, _textWatermarkCounter)

    std::optional<std::uint32_t> _backingValue;
};

// Says in words what the next two machines need: both texts side by side, or the second one alone. Optional
// for content.
class ZandrelTextContainer : public Engine::Component {
public:
    void UpdateAllText(int firstMachineText, int secondMachineText, int secondMachineCondensedText);
    void ActivateByPositionGroup(int positionGroup);

    Engine::Ref<Engine::Label> FirstMachineUnlockText() const { return _firstMachineUnlockText; }
    Engine::Ref<Engine::Label> SecondMachineUnlockText() const { return _secondMachineUnlockText; }
    Engine::Ref<Engine::Label> SecondMachineUnlockCondensedText() const {
        return _secondMachineUnlockCondensedText;
    }

private:
    Engine::Ref<Engine::SceneObject> _firstMachineParent, _secondMachineParent, _secondMachineCondensedParent;
    Engine::Ref<Engine::Label> _firstMachineUnlockText, _secondMachineUnlockText,
        _secondMachineUnlockCondensedText;
    AUTHORED(ZandrelTextContainer, _firstMachineParent, _firstMachineUnlockText, _secondMachineParent,
             _secondMachineUnlockText, _secondMachineCondensedParent, _secondMachineUnlockCondensedText,
             ActivateByPositionGroup)
};

}  // namespace Slots
