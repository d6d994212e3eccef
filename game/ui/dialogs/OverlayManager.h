#pragma once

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
// bars lie there too. It shows whatever is active on it: nobody switches it, so nobody can hide another's.
// The canvas outlives every change of scene; what lies on it goes with the scene, and nobody is told.
class OverlayManager : public Engine::Component {
public:
    // Made from the template "OverlayManager" when it is first needed.
    static const Engine::Ref<OverlayManager>& Instance();

    // ---- What is open ----

    bool ShowingOverlay() const { return TopOverlay(); }
    Engine::Ref<Overlay> TopOverlay() const;
    const std::vector<Engine::Ref<Overlay>>& OverlayStack() const {
        return _overlayStack;
    }  // the top one last
    template <class T>
    bool OverlayExists() const;  // one of this class, or of one derived from it

    // The class of each dialog that opens, and "false" when the last one has gone.
    Engine::Event<const std::string&> OnOverlaysShowing;

    // ---- Opening and closing; `Overlays` is the usual way ----

    void ShowOverlay(Overlay& overlay);
    void RemoveCurrentOverlay(Overlay& overlay);  // wherever it stands; nobody is told
    void RemoveCurrentOverlay();
    void HideAllOverlays();

    PushedProtocol PushProtocol(OverlayProtocolNode node) {
        return _overlayProtocol->PushProtocol(std::move(node));
    }

    // ---- The surface ----

    Engine::Ref<Engine::Canvas> OverlayCanvas() const { return _overlayCanvas; }
    Engine::Ref<Engine::SceneObject> Views() const { return _views; }  // holds the dialogs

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
