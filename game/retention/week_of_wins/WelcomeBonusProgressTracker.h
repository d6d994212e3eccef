#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Button;
class Label;
}  // namespace Engine

namespace Slots {

class ProgressBarController;
struct SpinResultEnvelope;

// Shows beside the reels how close the player is to today's gift of the week of wins. During a spin, only
// this component updates the game's data of the week.
class WelcomeBonusProgressTracker : public Engine::Component {
public:
    void SetVisible(bool isVisible) { ChildTransform->SetActive(isVisible); }
    void OnProgressBarPressed();
    void OnProgressTrackerFilledCompletely();
    void OnWelcomeBonusControllerClosedForCompletion();  // slides out of the screen

    void OnStarted() override;
    void OnFrame() override;

private:
    void ShowDay();
    void NetworkControllerOnSpinMessageReceived(std::shared_ptr<SpinResultEnvelope> reply);

    std::vector<Engine::Ref<Engine::SceneObject>> _giftTemplates;  // one for each day of the week
    Engine::Ref<Engine::SceneObject> _giftLocator, ChildTransform;
    Engine::Ref<Engine::Animator> _animator;
    Engine::Ref<Engine::Label> _currentDayText;
    Engine::Ref<ProgressBarController> _progressBar;
    Engine::Ref<Engine::Button> _selectButton;
    std::string _moveOffscreenAudioEvent, _onClickAudioEvent, _onProgressTrackerFilledCompletely;
    AUTHORED(WelcomeBonusProgressTracker, _giftTemplates, _giftLocator, ChildTransform, _animator,
             _currentDayText, _progressBar, _selectButton, _moveOffscreenAudioEvent, _onClickAudioEvent,
             _onProgressTrackerFilledCompletely, OnProgressBarPressed)

    int _day = -1;
    Engine::Ref<Engine::SceneObject> _gift;
};

}  // namespace Slots
