#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Animator;
struct StateInfo;
}  // namespace Engine

namespace Slots {

// The base of dialogs with a single animator, which plays the states "Show" and "Hide". States with the names
// "ShowFinished" and "HideFinished" and a `SimpleStateMachineBehavior` report when these end. The back key
// only closes those that ask for it: see `TakeBackKey`.
class BaseOverlay : public Overlay {
public:
    virtual void HideOverlay(bool withSound) { HideOverlay(Close, withSound); }
    virtual void HideOverlay(OverlayResultButtonType resultbuttonType,
                             bool withSound);  // only the first call counts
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
