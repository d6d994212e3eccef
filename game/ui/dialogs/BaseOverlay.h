#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Animator;
struct StateInfo;
}  // namespace Engine

namespace Slots {

// The base of dialogs whose one animator plays the states "Show" and "Hide". States named "ShowFinished" and
// "HideFinished" with a `SimpleStateMachineBehavior` tell their ends. The back key does not close them.
class BaseOverlay : public Overlay {
public:
    virtual void HideOverlay(bool withSound) { HideOverlay(Close, withSound); }
    virtual void HideOverlay(OverlayResultButtonType resultbuttonType,
                             bool withSound);  // the first time alone
    virtual void ShowOverlay(bool withSound);
    virtual void AnimationFinished(const Engine::StateInfo& stateInfo);

    bool IsShowing() const override { return _hasComeIn && !leaving; }
    void OnCreated() override;
    void OnStarted() override {}
    void OnFrame() override {}
    void DidFinishHidingPrompt() override {}

protected:
    Engine::OptionalRef<Engine::Animator> Animator;
    bool leaving = false;

private:
    bool _hasComeIn = false;

    AUTHORED(BaseOverlay, Animator)
};

}  // namespace Slots
