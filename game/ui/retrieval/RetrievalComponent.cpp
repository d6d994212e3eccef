/*
 * Lets code find components by a number instead of a reference. A static table leads from each
 * number to the registered `RetrievalComponent` objects, and each of these holds its own list of
 * offered components. A lookup joins these lists in order of registration. The references can
 * become null, so they are checked on the way.
 */
#include "game/ui/retrieval/RetrievalComponent.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/core/text/Format.h"

namespace Slots {

DESCRIBED(RetrievalIdentifier, Engine::Asset);
DESCRIBED(RetrievalComponent, Engine::Component);

// The components are collected once. Those that an object gets later must be added by code.
void RetrievalComponent::OnCreated() {
    for (const auto& object : _retrievedObjects)
        for (const auto& component : object->Components())
            if (component.get() != this) AddComponentToBeRetrievedByObject(*component);
}

void RetrievalComponent::AssignIdentifier(std::shared_ptr<RetrievalIdentifier> retrievalIdentifier) {
    if (_identifier && retrievalIdentifier)
        Engine::LogWarning(
            Format("Assigning an identifier to an object that already has an identifier! Be sure that "
                   "this is the desired behaviour!\nThe current Identifier {0}({1}) is being replaced "
                   "by {2}({3}) on {4}.",
                   _identifier->Name(), _identifier->ID(), retrievalIdentifier->Name(),
                   retrievalIdentifier->ID(), Host().Name()));
    // `Unregister` finds the list through the current identifier, so it must run before the
    // identifier is replaced.
    Unregister();
    _identifier = std::move(retrievalIdentifier);
    Register();
}

void RetrievalComponent::Register() {
    if (!_identifier) return;
    auto& registered = _retrievalComponents[_identifier->ID()];
    // `AssignIdentifier` and `OnEnabled` can both register the same component; without this check
    // its offers would be returned twice.
    if (!std::ranges::count(registered, this, &Engine::Ref<RetrievalComponent>::Get))
        registered.emplace_back(this);
}

// Also removes components that were destroyed without unregistering.
void RetrievalComponent::Unregister() {
    if (!_identifier) return;
    std::erase_if(_retrievalComponents[_identifier->ID()],
                  [this](const auto& registered) { return !registered || registered == this; });
}

// ---- Retrieving ----

std::vector<Engine::Component*> RetrievalComponent::RetrieveObjects() const {
    std::vector<Engine::Component*> offered;
    for (const auto& component : _retrievedComponents)
        if (component) offered.push_back(component);
    return offered;
}

std::vector<Engine::Component*> RetrievalComponent::RetrieveObjects(const RetrievalIdentifier& identifier) {
    std::vector<Engine::Component*> all;
    // `find` is used because `[]` would add an empty list for each unknown number.
    const auto found = _retrievalComponents.find(identifier.ID());
    if (found == _retrievalComponents.end()) return all;
    for (const auto& registered : found->second) {
        if (!registered) continue;
        const auto offered = registered->RetrieveObjects();
        all.insert(all.end(), offered.begin(), offered.end());
    }
    return all;
}

std::vector<Engine::Component*> RetrievalIdentifier::RetrieveObjects() const {
    return RetrievalComponent::RetrieveObjects(*this);
}

}  // namespace Slots
