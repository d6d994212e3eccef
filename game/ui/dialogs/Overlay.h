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
// A new dialog is a class with fields for its labels and buttons, and a template of the same name that lies
// over "Prompt" (content/README.md, "Dialogs"). It wires its buttons in `OverlayAwake`, opens with
// `ShowPrompt` and closes with `HidePrompt`; whoever has pushed callbacks to the protocol then hears how it
// was answered.
//
// Buttons are deaf until the dialog has zoomed in, and from the moment that it begins to leave.
class Overlay : public Engine::Component {
public:
    // The button that has closed it. `Close` also stands for the back key and for dialogs that close by
    // themselves.
    enum OverlayResultButtonType { RightOrCenter, Left, Close };

    Overlay();
    ~Overlay() override;

    // ---- Opening and closing ----

    void ShowPrompt(bool sound = true, float autoDismissTime = 0);  // 0: it waits for the player

    // Nothing happens while it still zooms in, unless it is forced: then it is gone at once.
    void HidePrompt(OverlayResultButtonType result, bool buttonPressSound = true, bool forceClose = false,
                    bool playHideSound = true);

    // For dialogs with animations of their own: without any, or told at the beginning and the end of one.
    void Dismiss(OverlayResultButtonType result = Close);
    void WillDismiss(OverlayResultButtonType result = Close);
    void DidDismiss();

    // What slides in and what darkens the screen behind it; each may be missing.
    void AddOverlayAnimation(Engine::SceneObject* view, Engine::SceneObject* darkBackdrop);

    void PlayShowSound() const;
    void PlayButtonPressSound() const;
    void PlayHideSound() const;

    virtual bool IsShowing() const { return mShowingPrompt; }  // the player can answer it
    OverlayResultButtonType Result() const { return overlayResultButtonType; }

    // ---- For those who put it on the screen ----

    void SetOverlayProtocol(std::shared_ptr<Slots::OverlayProtocol> protocol);
    const std::shared_ptr<Slots::OverlayProtocol>& OverlayProtocol() const { return _protocol; }
    void SetShowOverlayScript(const ShowOverlayView& timing);

    // ---- For derived dialogs ----

    virtual bool blockSoftBackButton() const { return false; }
    // The player may leave a machine although it is open: it is a toast, or the very question.
    virtual bool IsInNobodysWay() const { return false; }
    virtual bool AsksAboutLeaving() const { return false; }
    virtual void OverlayAwake() {}
    void OnCreated() override;
    virtual void OverlayStart() {}
    void OnStarted() override;
    virtual void OverlayUpdate() {}
    void OnFrame() override;
    virtual void DidFinishShowingPrompt() {}
    virtual void DidFinishHidingPrompt();  // a derived one calls this too: it removes the dialog

protected:
    // Effects in the world don't fade with the dialog: they are switched off a little later.
    Engine::Routine HideWorldObjectsAfterDelay();

    Engine::OptionalRef<LoadingIndicatorHelper> _loadingDataHelper;
    float HideWorldObjectsDelay = 0.35f;
    bool sound = true;

private:
    Engine::Routine AutoDismissPrompt(float waitTime);
    void SetDeaf(bool isDeaf);
    void Play(const char* event) const;

    std::shared_ptr<Slots::OverlayProtocol> _protocol;
    std::unique_ptr<PromptScript> mPromptScript;
    Engine::Ref<ShowOverlayView> showOverlayView;
    Engine::RoutineHandle autoDimissPrompt;
    Engine::Ref<Engine::SceneObject> _pane;  // lies before the buttons while they are deaf
    OverlayResultButtonType overlayResultButtonType = Close;
    bool mShowingPrompt = false;

    AUTHORED(Overlay, _loadingDataHelper, HideWorldObjectsDelay)
};

}  // namespace Slots
