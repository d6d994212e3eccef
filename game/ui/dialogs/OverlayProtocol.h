#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "game/ui/dialogs/Overlay.h"

namespace Slots {

// What a screen wants to hear of the dialogs that open and close while it is in front. Each callback may be
// missing. A dialog can still be read in `DidDismissOverlay`; it is gone after the frame.
struct OverlayProtocolNode {
    using Shown = std::function<void(Overlay&)>;
    using Dismissed = std::function<void(Overlay&, Overlay::OverlayResultButtonType)>;

    Shown WillShowOverlay = nullptr;
    Dismissed WillDismissOverlay = nullptr, DidDismissOverlay = nullptr;
};

// Who has pushed callbacks keeps this. They are removed with it, wherever they stand, and never another's.
class [[nodiscard]] PushedProtocol {
public:
    PushedProtocol() = default;
    explicit PushedProtocol(std::shared_ptr<const OverlayProtocolNode> node) : _node(std::move(node)) {}
    PushedProtocol(PushedProtocol&&) = default;
    PushedProtocol& operator=(PushedProtocol&&) = default;

    void PopProtocol() { _node = nullptr; }  // before its keeper goes

private:
    std::shared_ptr<const OverlayProtocolNode> _node;
};

// Tells how dialogs are answered: first the controller, who removes them, then the screen that has pushed its
// callbacks last. The ones below it hear nothing until it pops.
class OverlayProtocol {
public:
    explicit OverlayProtocol(OverlayProtocolNode controller) : controllerProtocol(std::move(controller)) {}

    PushedProtocol PushProtocol(OverlayProtocolNode node);

    void WillShowOverlaySafe(Overlay& overlay);
    void WillDismissOverlaySafe(Overlay& overlay, Overlay::OverlayResultButtonType result);
    void DidDismissOverlaySafe(Overlay& overlay, Overlay::OverlayResultButtonType result);

private:
    template <class Callback, class... Values>
    void Tell(Callback OverlayProtocolNode::* callback, Values&&... values);

    const OverlayProtocolNode controllerProtocol;
    std::vector<std::weak_ptr<const OverlayProtocolNode>> protocolStack;
};

}  // namespace Slots
