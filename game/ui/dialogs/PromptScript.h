#pragma once

#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "engine/object/Object.h"

namespace Engine {
class SceneObject;
}

namespace Slots {

// How far a dialog is. Its animators have it as their parameter "PromptState": the dialog sets the two zooms,
// and the states behind them set what follows.
enum DIALOG_STATE { eHidden, eZoomIn, eShowing, eZoomOut };

// Drives the animators below a dialog, those that are switched off too, and tells what they have reached.
class PromptScript {
public:
    static constexpr const char* PROMPT_STATE_NAME = "PromptState";

    explicit PromptScript(const Engine::SceneObject& root);

    void ZoomInAndShow() { ChangeState(eZoomIn); }
    void ZoomOutAndHide() { ChangeState(eZoomOut); }
    void ChangeState(int newState);

    // One that still zooms speaks for the whole dialog; otherwise the last one does.
    int PromptState() const;

    // Without one it stays as it is: nothing would tell that it has zoomed.
    bool HasAnimators() const;

private:
    std::vector<Engine::Ref<Engine::Animator>> mAnimators;
};

// On the states that follow the zooms: tells the dialog that its animation has ended.
class SetPromptState : public Engine::StateBehaviour {
public:
    void OnStateEnter(Engine::Animator& animator, const Engine::StateInfo& state) override;
};

}  // namespace Slots
