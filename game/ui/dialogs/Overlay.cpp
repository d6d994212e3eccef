/*
 * Runs a dialog from zoom-in to removal. ShowPrompt starts the zoom and puts up the pane; OnFrame
 * watches the state of the prompt script and lets presses through once it is showing. HidePrompt
 * stores the result through WillDismiss, puts the pane up again and zooms out. When OnFrame sees
 * the hidden state, DidDismiss tells the protocol, through which the manager destroys the dialog.
 * mShowingPrompt stays true until the zoom-out is over, so together with the pane it tells
 * opening, open and closing apart.
 */
#include "game/ui/dialogs/Overlay.h"

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/render/RendererComponent.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "game/audio/AudioManager.h"
#include "game/ui/dialogs/LoadingIndicatorHelper.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/OverlayProtocol.h"
#include "game/ui/dialogs/PromptScript.h"
#include "game/ui/dialogs/ShowOverlayView.h"

namespace Slots {

DESCRIBED(Overlay, Engine::Component);

Overlay::Overlay() : _cameAt(Engine::Time().real) {}
Overlay::~Overlay() = default;

void Overlay::OnCreated() {
    mPromptScript = std::make_unique<PromptScript>(Host());
    OverlayAwake();
}

void Overlay::OnStarted() { OverlayStart(); }

void Overlay::SetOverlayProtocol(std::shared_ptr<Slots::OverlayProtocol> protocol) {
    _protocol = std::move(protocol);
}

// ---- Opening ----

void Overlay::SetShowOverlayScript(const ShowOverlayView& timing) {
    showOverlayView = Get<ShowOverlayView>();
    if (!showOverlayView) showOverlayView = &Host().Add<ShowOverlayView>();
    showOverlayView->TakeTimingOf(timing);
}

// Needs SetShowOverlayScript first, which sets the view that is written to here.
void Overlay::AddOverlayAnimation(Engine::SceneObject* view, Engine::SceneObject* darkBackdrop) {
    showOverlayView->View = view;
    showOverlayView->DarkBackdrop = darkBackdrop;
}

// Without a zoom there is nothing to open: toasts and indicators are seen at once.
void Overlay::OverlayStart() {
    if (!_wasOpened && mPromptScript->HasAnimators()) ShowPrompt();
}

void Overlay::ShowPrompt(bool withSound, float autoDismissTime) {
    _wasOpened = true;
    sound = withSound;
    PlayShowSound();
    mShowingPrompt = false;
    SetDeaf(mPromptScript->HasAnimators());
    mPromptScript->ZoomInAndShow();
    if (showOverlayView) showOverlayView->Show(true);
    if (autoDismissTime > 0) autoDimissPrompt = StartRoutine(AutoDismissPrompt(autoDismissTime));
}

Engine::Routine Overlay::AutoDismissPrompt(float waitTime) {
    co_await Engine::Seconds(waitTime);
    HidePrompt(Close, false);
}

// A press during an animation would still do its work, and leave a dialog open that has not zoomed in, or
// that was answered before. An invisible pane in front of the buttons takes such presses, so the buttons
// don't look disabled.
void Overlay::SetDeaf(bool isDeaf) {
    if (!_pane) {
        if (!isDeaf) return;
        _pane = &Host().AddChild("Pane");
        Engine::SetAnchors(_pane->place, "fill");
        _pane->Add<Engine::Image>();
    }
    _pane->SetActive(isDeaf);
    // Children added since the last time would otherwise lie in front of the pane.
    _pane->SetAsLastSibling();
}

bool Overlay::IsDeaf() const { return _pane && _pane->IsActive(); }

// A list that is open, or a field that the player types into, takes the back key for itself.
static bool HasOpenEntry(const Engine::SceneObject& dialog) {
    return std::ranges::any_of(dialog.GetAllInChildren<Engine::Dropdown>(), &Engine::Dropdown::IsOpen) ||
           std::ranges::any_of(dialog.GetAllInChildren<Engine::InputField>(), &Engine::InputField::IsFocused);
}

bool Overlay::TakeBackKey() const {
    const auto& stack = OverlayManager::Instance()->OverlayStack();
    const auto own = std::ranges::find_if(stack, [this](const auto& each) { return each.Get() == this; });
    // Only dialogs opened later can cover this one. With just a toast or a loading indicator
    // above, it keeps the key; an ordinary prompt above takes it. A dialog that isn't on the stack
    // counts as uncovered.
    const bool isCovered = std::any_of(own, stack.end(), [this](const auto& other) {
        return other && other.Get() != this && !other->IsInNobodysWay() && !other->LeavesBackKey();
    });
    // The input is asked last because asking takes the press, which a covered dialog must leave to
    // others.
    return !isCovered && !IsInNobodysWay() && !HasOpenEntry(Host()) &&
           OverlayManager::TakeBackKeyBelowSheets(_cameAt);
}

void Overlay::OnFrame() {
    const int state = mPromptScript->PromptState();
    // mShowingPrompt makes each change count once, though the state is read every frame. It is set
    // and the pane lowered before the hook runs, so the dialog can already be answered there.
    if (state == eShowing && !mShowingPrompt) {
        mShowingPrompt = true;
        SetDeaf(false);
        DidFinishShowingPrompt();
    } else if (state == eHidden && mShowingPrompt) {
        mShowingPrompt = false;
        DidFinishHidingPrompt();
    }
    if (!IsDeaf() && !blockSoftBackButton() && TakeBackKey()) OnBackKey();
    OverlayUpdate();
}

// ---- Closing ----

void Overlay::HidePrompt(OverlayResultButtonType result, bool buttonPressSound, bool forceClose,
                         bool playHideSound) {
    autoDimissPrompt.Stop();
    const bool isLeaving = mShowingPrompt && IsDeaf();
    // While the dialog still zooms in, mShowingPrompt is false and only a forced call goes on. If
    // it is true with the pane up, the dialog is already closing, and even a forced call can't
    // change the result.
    if (isLeaving || (!mShowingPrompt && !forceClose)) return;
    StartRoutine(HideWorldObjectsAfterDelay());
    if (buttonPressSound) PlayButtonPressSound();
    if (playHideSound) PlayHideSound();
    if (showOverlayView) showOverlayView->Hide(true);
    if (!showOverlayView || !showOverlayView->DarkBackdrop) LetFade(Host().Find("DarkBackdrop"));
    WillDismiss(result);
    // OnFrame reports the end only after a finished opening, so a forced close has to do it here.
    if (!mShowingPrompt) return DidFinishHidingPrompt();
    SetDeaf(true);
    mPromptScript->ZoomOutAndHide();
}

Engine::Routine Overlay::HideWorldObjectsAfterDelay() {
    co_await Engine::Seconds(HideWorldObjectsDelay);
    for (const auto* effect : Host().GetAllInChildren<Engine::RendererComponent>())
        effect->Host().SetActive(false);
}

void Overlay::DidFinishHidingPrompt() { DidDismiss(); }

void Overlay::Dismiss(OverlayResultButtonType result) {
    WillDismiss(result);
    std::vector<Engine::SceneObject*> parts;  // on the dark, and it itself
    // Collected first, as LetFade moves parts out of the list of children. Without a backdrop
    // nothing is set aside, and the dialog vanishes at once.
    if (Host().Find("DarkBackdrop"))
        for (const auto& part : Host().Children()) parts.push_back(part.get());
    for (Engine::SceneObject* part : parts) LetFade(part);
    DidDismiss();
}

// The part leaves the dialog, which may be gone sooner, and fades in its place.
void Overlay::LetFade(Engine::SceneObject* part) {
    if (!part || !part->IsActive()) return;
    // Read anew for each part, which keeps their order: with the dialog at 2, the first part goes
    // to 2 and pushes the dialog to 3, where the second part goes next.
    const std::size_t place = Host().SiblingIndex();
    part->SetParent(Host().Holder(), Engine::Reparent::KeepLocalPlace);
    part->SetSiblingIndex(place);
    OverlayManager::Instance()->FadeAway(*part);
}

void Overlay::WillDismiss(OverlayResultButtonType result) {
    // Kept for DidDismiss, which takes no argument; if an override skips this, the earlier value
    // is reported.
    overlayResultButtonType = result;
    if (_protocol) _protocol->WillDismissOverlaySafe(*this, result);
}

void Overlay::DidDismiss() {
    if (_protocol) _protocol->DidDismissOverlaySafe(*this, overlayResultButtonType);
}

// ---- Sounds ----

void Overlay::PlayShowSound() const { Play("minmax_06_up_event"); }
void Overlay::PlayButtonPressSound() const { Play("button_press_event"); }
void Overlay::PlayHideSound() const { Play("minmax_06_down_event"); }

void Overlay::Play(const char* event) const {
    if (sound) AudioManager::Instance()->TriggerOneShot(event);
}

}  // namespace Slots
