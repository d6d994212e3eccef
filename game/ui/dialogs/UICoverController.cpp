#include "game/ui/dialogs/UICoverController.h"

#include <malloc.h>

#include "engine/animation/Animator.h"
#include "engine/animation/SimpleStateMachineBehavior.h"
#include "engine/object/Described.h"
#include "engine/render/Picture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "game/audio/AudioEvent.h"
#include "game/audio/AudioManager.h"
#include "game/core/content/BundlesReady.h"

namespace Slots {

DESCRIBED(UICoverController, Engine::Component);

void UICoverController::OnCreated() {
    Engine::TheScenes().KeepAcrossScenes(Host());
    for (auto* behaviour : Animator->GetBehaviours<Engine::SimpleStateMachineBehavior>())
        behaviour->StateEnter.Add(this, &UICoverController::OnStateEntered);
}

// Several scenes on the way to the next one may ask for the curtain, but it closes only once.
void UICoverController::Show(std::function<void()> newFinished) {
    Host().SetActive(true);
    _opening.Stop();
    const bool wasClosing = std::exchange(_isClosing, true);
    _hasBeenShown = true;
    if (!_isClosed && !wasClosing) return Play("Show", ShowSound, std::move(newFinished));
    finished = std::move(newFinished);
    if (_isClosed) Answer();
}

// A curtain that was never shown disappears at once, instead of appearing only to open. If a change of scene
// still waits for the curtain to close, it stays. But a reload may have removed the scene that waits: then
// the curtain has to open, because nothing else would do it.
void UICoverController::Hide(std::function<void()> newFinished) {
    if (_isClosing && finished && Engine::TheScenes().IsLeaving()) return;
    _isClosing = false;
    _opening.Stop();
    if (!_hasBeenShown) return Play("HideFinished", nullptr, std::move(newFinished));
    _opening = StartRoutine(OpenOnWholePictures(std::move(newFinished)));
}

// The screen behind it first gets a frame to ask for its pictures. A slow connection doesn't hold the player
// up.
Engine::Routine UICoverController::OpenOnWholePictures(std::function<void()> newFinished) {
    constexpr double kLongestWait = 5;  // seconds
    finished = nullptr;
    const double start = Engine::Time().real;
    co_await Engine::EndOfFrame();
    while ((AreBundlesAwaited() || !Engine::Picture::AreAllReady()) &&
           Engine::Time().real - start < kLongestWait)
        co_await Engine::NextFrame();
    malloc_trim(0);  // gives back what the old screen and the decoding of pictures have left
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
