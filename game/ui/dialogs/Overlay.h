#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "game/ui/dialogs/OpeningValues.h"

namespace Slots {

class LoadingIndicatorHelper;
class OverlayProtocol;
class PromptScript;
class ShowOverlayView;

// The base of every dialog, prompt, toast and full-screen view. `Overlays` shows them.
//
// A new dialog needs a class with fields for its labels and buttons, and a template of the same name that
// extends "Prompt" (content/README.md, "The look of a screen"). It connects its buttons in `OverlayAwake`,
// opens when it is shown and closes with `HidePrompt`. Callbacks that were pushed to the protocol then tell
// how it was answered.
//
// Buttons ignore presses until the dialog has zoomed in, and again when it starts to close.
class Overlay : public Engine::Component {
public:
    // The button that has closed the dialog. `Close` also stands for the back key, and for dialogs that close
    // by themselves.
    enum OverlayResultButtonType { RightOrCenter, Left, Close };

    Overlay();
    ~Overlay() override;

    // ---- Opening and closing ----

    void ShowPrompt(bool sound = true, float autoDismissTime = 0);  // 0 to wait for the player

    // Does nothing while the dialog still zooms in. With `forceClose` the dialog then disappears at once.
    void HidePrompt(OverlayResultButtonType result, bool buttonPressSound = true, bool forceClose = false,
                    bool playHideSound = true);

    // For dialogs with animations of their own. `Dismiss` is for closing without an animation; the others are
    // called when the animation begins and when it ends.
    void Dismiss(OverlayResultButtonType result = Close);
    virtual void WillDismiss(OverlayResultButtonType result = Close);
    void DidDismiss();

    // `view` slides in, and `darkBackdrop` darkens the screen behind it. Both may be null.
    void AddOverlayAnimation(Engine::SceneObject* view, Engine::SceneObject* darkBackdrop);

    void PlayShowSound() const;
    void PlayButtonPressSound() const;
    void PlayHideSound() const;

    // Whether the player can answer it.
    virtual bool IsShowing() const { return mShowingPrompt && !IsDeaf(); }
    OverlayResultButtonType Result() const { return overlayResultButtonType; }

    // ---- For `Overlays` and the overlay manager ----

    void SetOverlayProtocol(std::shared_ptr<Slots::OverlayProtocol> protocol);
    const std::shared_ptr<Slots::OverlayProtocol>& OverlayProtocol() const { return _protocol; }
    void SetShowOverlayScript(const ShowOverlayView& timing);

    // ---- For derived dialogs ----

    virtual bool blockSoftBackButton() const { return false; }
    virtual void OnBackKey() { HidePrompt(Close); }
    virtual bool IsInNobodysWay() const { return false; }  // true for a toast: the game goes on behind it
    // True if the dialog opened before it keeps the back key: it only tells why that one has to wait.
    virtual bool LeavesBackKey() const { return false; }
    // True if the result of the league's week may open above it: the player is waiting for that.
    virtual bool AwaitsLeagueResult() const { return false; }
    virtual void OverlayAwake() {}
    void OnCreated() override;
    // Opens the dialog, unless that was done before its first frame. Override it to open later.
    virtual void OverlayStart();
    void OnStarted() override;
    virtual void OverlayUpdate() {}
    void OnFrame() override;
    virtual void DidFinishShowingPrompt() {}
    virtual void DidFinishHidingPrompt();  // removes the dialog; overrides have to call it

protected:
    // True if the back key is pressed, and means this dialog. So whoever asks has to act on it.
    bool TakeBackKey() const;
    void SetDeaf(bool isDeaf);  // while it comes and goes

    // Switches off effects in the world a little later, because they cannot fade with the dialog.
    Engine::Routine HideWorldObjectsAfterDelay();

    Engine::OptionalRef<LoadingIndicatorHelper> _loadingDataHelper;
    float HideWorldObjectsDelay = 0.35f;
    bool sound = true;

private:
    Engine::Routine AutoDismissPrompt(float waitTime);
    bool IsDeaf() const;
    void LetFade(Engine::SceneObject* part);
    void Play(const char* event) const;

    std::shared_ptr<Slots::OverlayProtocol> _protocol;
    std::unique_ptr<PromptScript> mPromptScript;
    Engine::Ref<ShowOverlayView> showOverlayView;
    Engine::RoutineHandle autoDimissPrompt;
    Engine::Ref<Engine::SceneObject> _pane;  // takes the presses while the buttons ignore them
    OverlayResultButtonType overlayResultButtonType = Close;
    bool mShowingPrompt = false, _wasOpened = false;
    const double _cameAt;

    AUTHORED(Overlay, _loadingDataHelper, HideWorldObjectsDelay)
};

}  // namespace Slots
