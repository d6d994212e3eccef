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

// The base of the dialogs that a machine shows during its bonuses and features. It draws nothing itself: its
// animator shows it when its object is switched on, and hides it when the parameter "DialogState" becomes 1.
// The states at the end of both have a `DialogStateMachineBehaviour`.
//
//     auto& outro = BaseDialog::InstantiateDialogFromAssetbundleOrResources<Outro>(machine, name, path);
//     outro.Host().SetActive(true);
//     outro.Show();
class BaseDialog : public Engine::Component {
public:
    // Makes one on the machine's dialog canvas, switched off and initialised.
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
    virtual void Hide();  // also by itself, after its time
    bool IsHiding() const { return hiding; }

    Engine::Event<> OnShowing, OnShowingFinished, OnHiding, OnHidingFinished;

    Engine::Ref<Engine::Animator> animator;
    float autoDismissDuration = 0;  // seconds; 0: it waits for the player

    void ButtonPressEvent();  // for its buttons: they are heard

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual void ShowingFinished();  // its animations have ended; a derived one calls these first
    virtual void HidingFinished();

    // One that lies in this one and goes with it, from that path below the machine's name.
    template <class T>
    T& MakeOwnDialog(const char* path) {
        const std::string& machine = MachineName();
        T& dialog = InstantiateDialogFromAssetbundleOrResources<T>(*_slotGame, machine, machine + path);
        dialog.Host().SetParent(&Host(), Engine::Reparent::KeepLocalPlace);
        return dialog;
    }

    Engine::Ref<SlotGame> _slotGame;
    bool hiding = false;  // until it is shown again

private:
    const std::string& MachineName() const;
    static IAssetLoader& LoaderOf(SlotGame& slotGame);
    static void PutOnCanvas(BaseDialog& dialog, SlotGame& slotGame);
    Engine::Routine DismissLater();

    Engine::RoutineHandle _autoDismiss;

    AUTHORED(BaseDialog, animator, autoDismissDuration, Hide, ButtonPressEvent)
};

}  // namespace Slots
