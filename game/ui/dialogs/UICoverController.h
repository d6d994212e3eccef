#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
struct StateInfo;
}  // namespace Engine

namespace Slots {

class AudioEvent;

// The curtain that hides the change from one scene to the next. It stays while the scenes change.
class UICoverController : public Engine::Component {
public:
    void Show(std::function<void()> newFinished);  // called when the screen is covered
    // Called when the screen is free again; then the curtain is destroyed. If something else waits for the
    // curtain to close, in order to change the scene, `Hide` does nothing.
    void Hide(std::function<void()> newFinished);
    bool IsGone() const { return _isGone; }

    void OnCreated() override;

private:
    Engine::Routine OpenOnWholePictures(std::function<void()> newFinished);
    void Play(const char* state, const std::shared_ptr<AudioEvent>& sound, std::function<void()> newFinished);
    void OnStateEntered(const Engine::StateInfo& state);
    void Answer();

    Engine::Ref<Engine::Animator> Animator;
    std::shared_ptr<AudioEvent> ShowSound, HideSound;
    std::function<void()> finished;
    Engine::RoutineHandle _opening;
    bool _hasBeenShown = false, _isClosing = false, _isClosed = false, _isGone = false;

    AUTHORED(UICoverController, Animator, ShowSound, HideSound)
};

}  // namespace Slots
