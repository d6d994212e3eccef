#pragma once

#include <stdexcept>
#include <string>

#include "engine/object/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/reels/IAssetLoader.h"

namespace Engine {
class Animator;
}

namespace Slots {

class SlotGame;

// The base of the dialogs that a machine shows during its bonuses and features. Its animator shows the dialog
// when the object is activated, and hides it when the parameter "DialogState" becomes 1. The last state of
// each of these two animations needs a `DialogStateMachineBehaviour`.
//
//     auto& outro = BaseDialog::InstantiateDialogFromAssetbundleOrResources<Outro>(machine, name, path);
//     outro.Host().SetActive(true);
//     outro.Show();
class BaseDialog : public Engine::Component {
public:
    // Creates a dialog on the machine's dialog canvas, inactive and initialized.
    template <class T>
    static T& InstantiateDialogFromAssetbundleOrResources(SlotGame& slotGame, const std::string& bundleName,
                                                          const std::string& path) {
        T* dialog = LoaderOf(slotGame).LoadAndInstantiateComponent<T>(bundleName, path);
        if (!dialog) throw std::runtime_error("there is no dialog " + path);
        PutOnCanvas(*dialog, slotGame);
        return *dialog;
    }
    virtual void Initialize(SlotGame* slotGame);

    virtual void Show();
    virtual void Hide();  // also called after `autoDismissDuration`
    bool IsHiding() const { return hiding; }

    Engine::Event<> OnShowing, OnShowingFinished, OnHiding, OnHidingFinished;
    // The machine can change unseen: raised once, when the dialog is open, or as soon as a quick player
    // closes it.
    Engine::Event<> Covering;

    Engine::Ref<Engine::Animator> animator;
    float autoDismissDuration = 0;  // in seconds; 0 to wait for the player

    void ButtonPressEvent();  // for the dialog's buttons: plays their sound

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual void ShowingFinished();  // called when the animation has ended; overrides call the base first
    virtual void HidingFinished();

    // Creates a dialog inside this one, which is destroyed with it. `path` begins after the machine's name.
    template <class T>
    T& MakeOwnDialog(const char* path) {
        const std::string& machine = MachineName();
        T& dialog = InstantiateDialogFromAssetbundleOrResources<T>(*_slotGame, machine, machine + path);
        dialog.Host().SetParent(&Host(), Engine::Reparent::KeepLocalPlace);
        return dialog;
    }

    Engine::Ref<SlotGame> _slotGame;
    bool hiding = false;  // stays true until the dialog is shown again

private:
    void Cover();
    const std::string& MachineName() const;
    static IAssetLoader& LoaderOf(SlotGame& slotGame);
    static void PutOnCanvas(BaseDialog& dialog, SlotGame& slotGame);
    Engine::Routine DismissLater();

    Engine::RoutineHandle _autoDismiss;
    bool _hasCovered = false;  // since it was shown

    AUTHORED(BaseDialog, animator, autoDismissDuration, Hide, ButtonPressEvent)
};

}  // namespace Slots
