#include "game/ui/dialogs/OverlayProtocol.h"

#include "game/core/checks/KVNAssert.h"

namespace Slots {

void OverlayProtocol::PushProtocol(OverlayProtocolNode node) {
    KVNAssert::MustBeTrue(node.WillDismissOverlay || node.DidDismissOverlay,
                          "Trying to add 2 null delegates");
    protocolStack.push_back(std::move(node));
}

void OverlayProtocol::PopProtocol() {
    if (!protocolStack.empty()) protocolStack.pop_back();
}

void OverlayProtocol::WillShowOverlaySafe(Overlay& overlay) {
    Tell(&OverlayProtocolNode::WillShowOverlay, overlay);
}
void OverlayProtocol::WillDismissOverlaySafe(Overlay& overlay, Overlay::OverlayResultButtonType result) {
    Tell(&OverlayProtocolNode::WillDismissOverlay, overlay, result);
}
void OverlayProtocol::DidDismissOverlaySafe(Overlay& overlay, Overlay::OverlayResultButtonType result) {
    Tell(&OverlayProtocolNode::DidDismissOverlay, overlay, result);
}

// Whoever is called may push and pop: so the callback is copied.
template <class Callback, class... Values>
void OverlayProtocol::Tell(Callback OverlayProtocolNode::* callback, Values&&... values) {
    if (controllerProtocol.*callback) (controllerProtocol.*callback)(values...);
    const Callback top = protocolStack.empty() ? nullptr : protocolStack.back().*callback;
    if (top) top(values...);
}

}  // namespace Slots
