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

// The stack of dialogs that are on the screen, above everything else. It outlives every change of scene; the
// dialogs don't, and nobody is told of those that go with their scene.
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

    void PushProtocol(OverlayProtocolNode node) { _overlayProtocol->PushProtocol(std::move(node)); }
    void PopProtocol() { _overlayProtocol->PopProtocol(); }

    // ---- The surface ----

    // Shown or hidden with all that lies on it; the dialogs themselves go on.
    void EnableOverlay(bool enabled);
    Engine::Ref<Engine::Canvas> OverlayCanvas() const { return _overlayCanvas; }
    Engine::Ref<Engine::SceneObject> Views() const { return _views; }  // holds the dialogs

    OverlayManager();
    void OnCreated() override;

private:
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
