#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

// Finds components of other scenes and templates without a reference to them. A data asset with a number
// identifies them, and a `RetrievalComponent` offers them under it:
//
//     content/data/LobbyTopBar.json      {"RetrievalIdentifier": {"id": 12}}
//
//     if (auto* bar = _lobbyTopBar->RetrieveObject<TopBarController>()) bar->UpdateBars();
class RetrievalIdentifier : public Engine::Asset {
public:
    int ID() const { return _id; }

    // In the order in which they were registered; may be empty.
    std::vector<Engine::Component*> RetrieveObjects() const;
    template <class T>
    std::vector<T*> RetrieveObjects() const;
    template <class T>
    T* RetrieveObject() const;  // the first one, or null

private:
    int _id = 0;
    AUTHORED(RetrievalIdentifier, _id)
};

template <class T>
std::vector<T*> RetrievalIdentifier::RetrieveObjects() const {
    std::vector<T*> fitting;
    for (Engine::Component* component : RetrieveObjects())
        if (T* found = dynamic_cast<T*>(component)) fitting.push_back(found);
    return fitting;
}

template <class T>
T* RetrievalIdentifier::RetrieveObject() const {
    const auto fitting = RetrieveObjects<T>();
    return fitting.empty() ? nullptr : fitting.front();
}

}  // namespace Slots
