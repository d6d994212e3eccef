/*
 * Takes a dialog from showing to hiding in step with its animator. Show hands the dialog to the
 * dialog manager and starts the timer for dismissal, if there is one; Hide sets the animator's
 * state to 1. The ends of both animations come back through the state machine behaviours, to which
 * OnEnabled subscribes. The end of hiding takes the dialog off the manager and resets the state
 * for the next time.
 */
#include "game/slot/dialogs/BaseDialog.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rectangle.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/dialogs/DialogManager.h"
#include "game/slot/dialogs/DialogStateMachineBehaviour.h"

namespace Slots {

using Engine::Component;
DESCRIBED(BaseDialog, Component);

constexpr auto kDialogState = DialogStateMachineBehaviour::DialogStateHash;

const std::string& BaseDialog::MachineName() const { return _slotGame->MachineName(); }
IAssetLoader& BaseDialog::LoaderOf(SlotGame& slotGame) { return *slotGame.AssetLoader(); }

void BaseDialog::PutOnCanvas(BaseDialog& dialog, SlotGame& slotGame) {
    Engine::SceneObject& object = dialog.Host();
    const std::string name = Engine::NameOf(typeid(dialog));
    // Drops the namespace: "Slots::Outro" gives "Outro". Without a colon, npos + 1 is 0 and the
    // whole name stays.
    object.SetName(name.substr(name.rfind(':') + 1));
    object.SetParent(&slotGame.DialogCanvas()->Host(), Engine::Reparent::KeepLocalPlace);
    object.SetPosition({});
    object.SetScale({1, 1});
    if (object.place.anchorMin != object.place.anchorMax) Engine::SetOffsets(object.place, {}, {});
    object.SetActive(false);
    dialog.Initialize(&slotGame);
}

void BaseDialog::Initialize(SlotGame* slotGame) { _slotGame = slotGame; }

// ---- Events of the animator ----

void BaseDialog::OnEnabled() {
    if (!animator) return;
    for (auto* behaviour : animator->GetBehaviours<DialogStateMachineBehaviour>()) {
        behaviour->ShowingFinished.Add(this, &BaseDialog::ShowingFinished);
        behaviour->HidingFinished.Add(this, &BaseDialog::HidingFinished);
    }
}

void BaseDialog::OnDisabled() {
    if (!animator) return;
    for (auto* behaviour : animator->GetBehaviours<DialogStateMachineBehaviour>()) {
        behaviour->ShowingFinished.RemoveListenersOf(this);
        behaviour->HidingFinished.RemoveListenersOf(this);
    }
}

// ---- Showing and hiding ----

void BaseDialog::Show() {
    hiding = _hasCovered = false;
    _slotGame->DialogManager().ShowDialog(this);
    OnShowing();
    if (autoDismissDuration > 0) _autoDismiss = StartRoutine(DismissLater());
}

Engine::Routine BaseDialog::DismissLater() {
    co_await Engine::Seconds(autoDismissDuration);
    // Hide stops this handle, so it is cleared first; otherwise the routine would stop itself
    // while it runs.
    _autoDismiss = {};
    Hide();
}

void BaseDialog::ShowingFinished() {
    for (auto* behaviour : animator->GetBehaviours<DialogStateMachineBehaviour>())
        behaviour->ShowingFinished.RemoveListenersOf(this);
    OnShowingFinished();
    Cover();
}

void BaseDialog::Hide() {
    hiding = true;
    // A state other than 0 means that hiding is under way, so a second call raises no events.
    if (animator->GetInteger(kDialogState) != 0) return;
    _autoDismiss.Stop();
    animator->SetInteger(kDialogState, 1);
    OnHiding();
    Cover();
}

void BaseDialog::Cover() {
    // The flag is set before the event is raised, so a handler that calls Hide does not raise it
    // again.
    if (!std::exchange(_hasCovered, true)) Covering();
}

void BaseDialog::HidingFinished() {
    for (auto* behaviour : animator->GetBehaviours<DialogStateMachineBehaviour>())
        behaviour->HidingFinished.RemoveListenersOf(this);
    // Hide returns early unless the state is 0, so without this the dialog could not be hidden a
    // second time.
    animator->SetInteger(kDialogState, 0);
    if (_slotGame) _slotGame->DialogManager().HideDialog(this);
    OnHidingFinished();
}

void BaseDialog::ButtonPressEvent() {
    const auto slotGame = SlotsEngineGetCurrentGame();
    if (slotGame) slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::ButtonPress));
}

}  // namespace Slots
