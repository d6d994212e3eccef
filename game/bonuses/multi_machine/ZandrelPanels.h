#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Label;
}  // namespace Engine

// What stands between and above the machines of the bonus.
namespace Slots {

// Covers the screen while machines change places. Its states "Main" and "Outro" report their ends.
class ZandrelBasicWipe : public Engine::Component {
public:
    void BeginAnimation();
    Engine::Event<> EnteredMainState;  // nothing is seen behind it
    Engine::Event<> FinishedAnimating;

    void OnCreated() override;
    void CheckContent() override;

private:
    Engine::Ref<Engine::Animator> _animator;
    AUTHORED(ZandrelBasicWipe, _animator)
};

// Holds the place of a machine that is still to be unlocked, and tells how many watermarks that takes. Its
// states "ActivateMachine_Delay" and "ActivateMachine_Outro" report their ends.
class ZandrelUpcomingMachine : public Engine::Component {
public:
    void SetText(std::uint32_t watermarksCollected);
    void PlayActivateMachineTransition();
    Engine::Event<> EnteredDelayState;  // the machine may take its place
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

// Counts the watermarks that have been collected.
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

// For content that tells in words what the two machines to come need: both side by side, or the second alone.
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
