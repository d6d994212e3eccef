#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "game/ui/dialogs/Overlay.h"

namespace Slots {

// Callbacks with which a screen follows the dialogs that open and close above it. Any of them may be empty.
// In `DidDismissOverlay` the dialog can still be read; it is destroyed at the end of the frame.
struct OverlayProtocolNode {
    using Shown = std::function<void(Overlay&)>;
    using Dismissed = std::function<void(Overlay&, Overlay::OverlayResultButtonType)>;

    Shown WillShowOverlay = nullptr;
    Dismissed WillDismissOverlay = nullptr, DidDismissOverlay = nullptr;
};

// Keeps pushed callbacks registered. Destroying it removes exactly these, even if others were pushed later.
class [[nodiscard]] PushedProtocol {
public:
    PushedProtocol() = default;
    explicit PushedProtocol(std::shared_ptr<const OverlayProtocolNode> node) : _node(std::move(node)) {}
    PushedProtocol(PushedProtocol&&) = default;
    PushedProtocol& operator=(PushedProtocol&&) = default;

    void PopProtocol() { _node = nullptr; }  // removes the callbacks earlier

private:
    std::shared_ptr<const OverlayProtocolNode> _node;
};

// Reports how dialogs are answered: first to the manager, which removes them, then to the callbacks that were
// pushed last. Callbacks below these hear nothing until they are on top again.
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
