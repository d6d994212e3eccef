#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Engine {
class Canvas;
}

namespace Slots {

// The canvas above everything else, and the stack of dialogs on it. A machine's dialogs, celebrations and
// bars lie there too. The canvas itself is never hidden, so no screen can hide another's dialogs. It stays
// when the scene changes, but the dialogs on it are removed, without a call of their callbacks.
class OverlayManager : public Engine::Component {
public:
    // Made from the template "OverlayManager" on first use.
    static const Engine::Ref<OverlayManager>& Instance();

    // ---- Open dialogs ----

    bool ShowingOverlay() const { return TopOverlay(); }
    Engine::Ref<Overlay> TopOverlay() const;
    const std::vector<Engine::Ref<Overlay>>& OverlayStack() const {
        return _overlayStack;
    }  // the top dialog is the last one
    template <class T>
    bool OverlayExists() const;  // also finds dialogs of derived classes

    // ---- The game behind them ----

    // True while a dialog lies in front of the game; toasts don't count. What would come next by itself has
    // to wait then, so that it neither covers the dialog nor is missed behind it.
    bool IsCovering() const;
    // For the screens behind the dialogs: true if the back key is pressed, and means them.
    bool TakeBackKey() const;
    // The same for dialogs, which know what covers them, and since when they are there.
    static bool TakeBackKeyBelowSheets(double openSince);
    // Calls `goOn` at once, or when no dialog is open any more; never if `who` stops its routines before.
    void GoOnInView(Engine::Component& who, std::function<void()> goOn);

    // The class of each dialog that opens, and "false" when the last one is closed.
    Engine::Event<const std::string&> OnOverlaysShowing;

    // ---- Opening and closing; most code uses `Overlays` instead ----

    void ShowOverlay(Overlay& overlay);
    void RemoveCurrentOverlay(Overlay& overlay);  // from any place in the stack, without callbacks
    void RemoveCurrentOverlay();
    void HideAllOverlays();

    // Fades any object in a quarter of a second, and destroys it. Nothing waits for that, and presses go
    // through it.
    void FadeAway(Engine::SceneObject& object);

    PushedProtocol PushProtocol(OverlayProtocolNode node) {
        return _overlayProtocol->PushProtocol(std::move(node));
    }

    // ---- The canvas ----

    Engine::Ref<Engine::Canvas> OverlayCanvas() const { return _overlayCanvas; }
    Engine::Ref<Engine::SceneObject> Views() const { return _views; }  // the parent of all dialogs

    OverlayManager();
    void OnCreated() override;

private:
    void SceneHasGone(const std::string& name);

    static inline Engine::Ref<OverlayManager> _instance;

    std::vector<Engine::Ref<Overlay>> _overlayStack;
    const std::shared_ptr<OverlayProtocol> _overlayProtocol;
    Engine::OptionalRef<Engine::Canvas> _overlayCanvas;
    Engine::OptionalRef<Engine::SceneObject> _views;

    AUTHORED(OverlayManager, _overlayCanvas, _views)
};

template <class T>
bool OverlayManager::OverlayExists() const {
    for (const auto& overlay : _overlayStack)
        if (dynamic_cast<T*>(overlay.Get())) return true;
    return false;
}

}  // namespace Slots
