#pragma once

#include <map>
#include <memory>

#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

// Offers components under an identifier while it is enabled: all components of the objects that content
// lists, and those that code adds.
class RetrievalComponent : public Engine::Component {
public:
    void AddComponentToBeRetrievedByObject(Engine::Component& component) {
        _retrievedComponents.emplace_back(&component);
    }
    void AssignIdentifier(std::shared_ptr<RetrievalIdentifier> retrievalIdentifier);
    const std::shared_ptr<RetrievalIdentifier>& Identifier() const { return _identifier; }
    const std::vector<Engine::Ref<Engine::SceneObject>>& RetrievedObjects() const {
        return _retrievedObjects;
    }

    // The first returns the components that this object offers, the second all that are registered under an
    // identifier.
    std::vector<Engine::Component*> RetrieveObjects() const;
    static std::vector<Engine::Component*> RetrieveObjects(const RetrievalIdentifier& identifier);

    void OnCreated() override;
    void OnEnabled() override { Register(); }
    void OnDisabled() override { Unregister(); }

private:
    void Register();
    void Unregister();

    static inline std::map<int, std::vector<Engine::Ref<RetrievalComponent>>> _retrievalComponents;

    std::shared_ptr<RetrievalIdentifier> _identifier;
    std::vector<Engine::Ref<Engine::SceneObject>> _retrievedObjects;
    std::vector<Engine::Ref<Engine::Component>> _retrievedComponents;

    AUTHORED(RetrievalComponent, _identifier, _retrievedObjects)
};

}  // namespace Slots
