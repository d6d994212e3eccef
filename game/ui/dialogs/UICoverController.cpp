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

void UICoverController::Show(std::function<void()> newFinished) {
    Host().SetActive(true);
    _opening.Stop();
    _hasBeenShown = _isClosing = true;
    Play("Show", ShowSound, std::move(newFinished));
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
    _isGone = !_isClosing;
    if (const auto callback = std::exchange(finished, nullptr)) callback();
    if (_isGone) Engine::Destroy(&Host());
}

}  // namespace Slots
