#pragma once

#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "engine/object/Object.h"

namespace Engine {
class SceneObject;
}

namespace Slots {

// The states of a dialog, which its animators have in the parameter "PromptState". The dialog sets eZoomIn
// and eZoomOut, and the animation states that follow set the others.
enum DIALOG_STATE { eHidden, eZoomIn, eShowing, eZoomOut };

// Drives all animators below a dialog, including disabled ones, and reads their progress.
class PromptScript {
public:
    static constexpr const char* PROMPT_STATE_NAME = "PromptState";

    explicit PromptScript(const Engine::SceneObject& root);

    void ZoomInAndShow() { ChangeState(eZoomIn); }
    void ZoomOutAndHide() { ChangeState(eZoomOut); }
    void ChangeState(int newState);

    // An animator that still zooms decides for the whole dialog; otherwise the last one does.
    int PromptState() const;

    // Without animators the dialog cannot zoom, because nothing would report the end of it.
    bool HasAnimators() const;

private:
    std::vector<Engine::Ref<Engine::Animator>> mAnimators;
};

// Belongs on the animation states that follow the zooms. It reports that the dialog's animation has ended.
class SetPromptState : public Engine::StateBehaviour {
public:
    void OnStateEnter(Engine::Animator& animator, const Engine::StateInfo& state) override;
};

}  // namespace Slots
