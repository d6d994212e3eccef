#include "game/ui/dialogs/UICoverController.h"

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"
#include "engine/render/Picture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "game/audio/AudioEvent.h"
#include "game/audio/AudioManager.h"

namespace Slots {

DESCRIBED(UICoverController, Engine::Component);

void UICoverController::OnCreated() {
    Engine::TheScenes().KeepAcrossScenes(Host());
    for (auto* behaviour : Animator->GetBehaviours<Engine::SimpleStateMachineBehavior>())
        behaviour->StateEnter.Add(this, &UICoverController::OnStateEntered);
}

// Every scene on the way to the next one asks for it, and it closes once.
void UICoverController::Show(std::function<void()> newFinished) {
    Host().SetActive(true);
    _opening.Stop();
    const bool wasClosing = std::exchange(_isClosing, true);
    _hasBeenShown = true;
    if (!_isClosed && !wasClosing) return Play("Show", ShowSound, std::move(newFinished));
    finished = std::move(newFinished);
    if (_isClosed) Answer();
}

// One that never covered anything does not flash up to leave. A reload may have taken away the scene that it
// closes for: then nobody waits for it any more, and nobody else would open it.
void UICoverController::Hide(std::function<void()> newFinished) {
    if (_isClosing && finished && Engine::TheScenes().IsLeaving()) return;
    _isClosing = false;
    _opening.Stop();
    if (!_hasBeenShown) return Play("HideFinished", nullptr, std::move(newFinished));
    _opening = StartRoutine(OpenOnWholePictures(std::move(newFinished)));
}

Engine::Routine UICoverController::OpenOnWholePictures(std::function<void()> newFinished) {
    finished = nullptr;
    while (!Engine::Picture::AreAllReady()) co_await Engine::NextFrame();
    _isClosed = false;
    Play("Hide", HideSound, std::move(newFinished));
}

void UICoverController::Play(const char* state, const std::shared_ptr<AudioEvent>& sound,
                             std::function<void()> newFinished) {
    finished = std::move(newFinished);
    Animator->Play(state);
    if (sound) AudioManager::Instance()->Trigger(sound);
}

void UICoverController::OnStateEntered(const Engine::StateInfo& state) {
    if (!state.IsName(_isClosing ? "ShowFinished" : "HideFinished")) return;
    _isClosed = _isClosing;
    _isGone = !_isClosing;
    Answer();
    if (_isGone) Engine::Destroy(&Host());
}

void UICoverController::Answer() {
    if (const auto callback = std::exchange(finished, nullptr)) callback();
}

}  // namespace Slots
