/*
 * Passes each dialog event to the manager's callbacks and then to the newest node still held; the
 * stack has just weak pointers, so a node lives as long as its PushedProtocol.
 */
#include "game/ui/dialogs/OverlayProtocol.h"

#include "game/core/checks/KVNAssert.h"

namespace Slots {

PushedProtocol OverlayProtocol::PushProtocol(OverlayProtocolNode node) {
    // A node with nothing but WillShowOverlay does not pass this check.
    KVNAssert::MustBeTrue(node.WillDismissOverlay || node.DidDismissOverlay,
                          "Trying to add 2 null delegates");
    auto pushed = std::make_shared<const OverlayProtocolNode>(std::move(node));
    protocolStack.emplace_back(pushed);
    return PushedProtocol(std::move(pushed));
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

// The callback is copied, because it may push and pop nodes while it runs.
template <class Callback, class... Values>
void OverlayProtocol::Tell(Callback OverlayProtocolNode::* callback, Values&&... values) {
    if (controllerProtocol.*callback) (controllerProtocol.*callback)(values...);
    // Comes after the manager's callback, so a node released during that call is not told. If A
    // was pushed before B and A goes, B stays on top.
    std::erase_if(protocolStack, [](const auto& node) { return node.expired(); });
    // If the top node leaves this callback empty, the nodes below it are not asked instead.
    const Callback top = protocolStack.empty() ? nullptr : *protocolStack.back().lock().*callback;
    if (top) top(values...);
}

}  // namespace Slots
