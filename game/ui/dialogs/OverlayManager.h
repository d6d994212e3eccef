#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Engine {
class Camera;
class Canvas;
}  // namespace Engine

namespace Slots {

// The stack of dialogs that are on the screen, above everything else. It outlives every change of scene; the
// dialogs don't.
class OverlayManager : public Engine::Component {
public:
    // Made from the template "OverlayManager" when it is first needed.
    static const Engine::Ref<OverlayManager>& Instance();

    // ---- What is open ----

    bool ShowingOverlay() const { return TopOverlay(); }
    Overlay* TopOverlay() const;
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

    void PushProtocol(OverlayProtocolNode node);
    void PopProtocol();

    // ---- The surface ----

    void EnableOverlay(bool enabled);  // shows or hides it with all dialogs
    Engine::Camera* OverlayCamera() const { return _overlayCamera; }
    Engine::Canvas* OverlayCanvas() const { return _overlayCanvas; }
    Engine::SceneObject* Views() const { return _views; }  // holds the dialogs

    void OnCreated() override;

private:
    const std::shared_ptr<Slots::OverlayProtocol>& OverlayProtocol();

    std::vector<Engine::Ref<Overlay>> _overlayStack;
    std::shared_ptr<Slots::OverlayProtocol> _overlayProtocol;
    Engine::OptionalRef<Engine::Camera> _overlayCamera;
    Engine::OptionalRef<Engine::Canvas> _overlayCanvas;
    Engine::OptionalRef<Engine::SceneObject> _views;

    AUTHORED(OverlayManager, _overlayCamera, _overlayCanvas, _views)
};

template <class T>
bool OverlayManager::OverlayExists() const {
    for (const auto& overlay : _overlayStack)
        if (dynamic_cast<T*>(overlay.Get())) return true;
    return false;
}

}  // namespace Slots
