// The tutorial for a player's first keys. The top bar opens both dialogs by their names.
#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/core/content/BundleManager.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/Overlay.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Ref, Engine::SceneObject;

static std::shared_ptr<AudioEventSet> TutorialSounds() {
    return BundleManager::Instance()->LoadAsset<AudioEventSet>(SlotsUtils::AUDIOALL_BUNDLE,
                                                               "Audio/AES_0_FTUE");
}

static void Sound(const std::shared_ptr<AudioEvent>& sound) {
    if (sound) AudioManager::Instance()->Trigger(sound);
}

static void CentreOn(SceneObject& effect, SceneObject& target) {
    effect.SetParent(&target, Engine::Reparent::KeepLocalPlace);
    effect.SetPosition({});
}

// Moves a new key from the level-up dialog to the key counter. The animation determines the timing, and ends
// this overlay.
class KeyFTUEAnimation : public Overlay {
public:
    void SetUpAnimation(Ref<SceneObject> start, Ref<SceneObject> target, std::function<void()> finished,
                        bool unloadAESOnAnimationFinished) {
        Host().SetWorldPosition(start->WorldPosition());
        _target = target;
        _aimParticles({target->WorldPosition().x, target->WorldPosition().y, 0});
        _onAnimFinished = std::move(finished);
        CentreOn(*_rippleEffect_overTopBar, *target);
        _loadedAes = TutorialSounds();
        AudioManager::Instance()->LoadAudioEventSet(_loadedAes, true);
        Sound(_keyAppearMoveEvent);
        _unloadAESOnAnimationFinished = unloadAESOnAnimationFinished;
    }

    void OnLateFrame() override {
        if (_target)
            _key->SetWorldPosition(Lerp(Host().WorldPosition(), _target->WorldPosition(), _progress));
    }
    void OnDestroyed() override {
        if (_rippleEffect_overTopBar) Engine::Destroy(_rippleEffect_overTopBar.Get());
    }

private:
    void OnKeyLandingSound() {
        Sound(_keyLandEvent);
        _rippleEffect_overTopBar->SetActive(true);
    }
    void AnimationFinished() {
        if (_onAnimFinished) _onAnimFinished();
    }
    void RemoveThisOverlay() {
        if (_unloadAESOnAnimationFinished) AudioManager::Instance()->UnloadAudioEventSet(_loadedAes);
        Overlays::RemoveCurrentOverlay(*this);
    }

    Ref<SceneObject> _key, _rippleEffect_overTopBar;
    float _progress = 0;  // the part of the way that the key has covered
    Engine::Event<Engine::Vector3> _aimParticles;
    std::shared_ptr<AudioEvent> _keyAppearMoveEvent, _keyLandEvent;
    AUTHORED(KeyFTUEAnimation, _key, _rippleEffect_overTopBar, _progress, _aimParticles, _keyAppearMoveEvent,
             _keyLandEvent, SetUpAnimation, OnKeyLandingSound, AnimationFinished, RemoveThisOverlay)

    Ref<SceneObject> _target;
    std::function<void()> _onAnimFinished;
    std::shared_ptr<AudioEventSet> _loadedAes;
    bool _unloadAESOnAnimationFinished = false;
};
DESCRIBED(KeyFTUEAnimation, Overlay);

// Explains keys to a player who has two of them and has not used any yet.
class KeyFTUEPrompt : public Overlay {
public:
    void Initialize(std::function<void()> finished, Ref<SceneObject> backButton) {
        _onFinishedAction = std::move(finished);
        Sound(_windowAppearsEvent);
        if (backButton) CentreOn(*RippleEffect, *backButton);
        AddOverlayAnimation(nullptr, DarkBackdrop);
        ShowPrompt(false);
    }

    // The player stays in the machine, and the button to the lobby goes on pulsating.
    void DidFinishHidingPrompt() override {
        RippleEffect->SetActive(true);
        RemovePrompt();
    }

private:
    void OnKeepSpinningButtonPressed() {
        Answer("KeepSpinning", _keepSpinningButton);
        HidePrompt(Left);
    }
    void OnCloseButtonPressed() {
        Answer("Dismiss", _closeButtonPressed);
        HidePrompt(Close);
    }

    void ToLobby() {
        Answer("UnlockNewGames", _unlockNewGamesPressed);
        ExternalDataRepository::Instance().LobbyInformation().UpdateLobbyInformation();
        RemovePrompt();
        if (const auto view = GameViewUIController::Instance()) view->LeaveAfterSpin();
    }

    void RemovePrompt() {
        AudioManager::Instance()->UnloadAudioEventSet(TutorialSounds());
        if (const auto bar = BottomBarController::Instance()) bar->SetSpinButtonEnabled(true);
        Overlays::RemoveCurrentOverlay(*this);
        if (_onFinishedAction) _onFinishedAction();
    }

    static void Answer(const char* action, const std::shared_ptr<AudioEvent>& sound) {
        AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateFTUEEvent(action, "Key", "KeyIntro", "1"));
        Sound(sound);
    }

    Ref<SceneObject> RippleEffect, DarkBackdrop;
    std::shared_ptr<AudioEvent> _windowAppearsEvent, _unlockNewGamesPressed, _keepSpinningButton,
        _closeButtonPressed;
    AUTHORED(KeyFTUEPrompt, RippleEffect, DarkBackdrop, _windowAppearsEvent, _unlockNewGamesPressed,
             _keepSpinningButton, _closeButtonPressed, Initialize, OnKeepSpinningButtonPressed,
             OnCloseButtonPressed, ToLobby)

    std::function<void()> _onFinishedAction;
};
DESCRIBED(KeyFTUEPrompt, Overlay);

}  // namespace Slots
