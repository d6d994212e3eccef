#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/object/Event.h"
#include "game/platform_services/campaigns/SlotsImageMessage.h"

namespace Slots {

// A message that is shown as a page of the lobby's promotions. It is hidden until a carousel shows it.
class PromoImageMessage : public SlotsImageMessage {
public:
    static constexpr const char* PriorityParameter = "promoPriority";

    explicit PromoImageMessage(std::shared_ptr<Services::ImageMessage> imageMessage);
    explicit PromoImageMessage(Engine::SceneObject* panel) : SlotsImageMessage(panel) {}

    void SetInteractable(bool interactable);
    void SetParent(Engine::SceneObject& parent);  // also resizes the page to fill the parent

    std::int32_t Priority = 0;  // lower ones come first
};

// The promotions that the lobby shows one after another.
class LobbyPromoPanelList {
public:
    using Promo = std::shared_ptr<PromoImageMessage>;

    static LobbyPromoPanelList& Instance();

    void AddPromo(Promo data);
    bool RemovePromo(Promo data);  // also closes the promotion; returns false if it is not in the list
    void ResetPromos();            // closes and removes all promotions
    void SortPromos();

    int Count() const { return int(_availablePromos.size()); }
    const Promo& operator[](int index) const { return _availablePromos.at(std::size_t(index)); }
    auto begin() const { return _availablePromos.begin(); }
    auto end() const { return _availablePromos.end(); }

    Engine::Event<Promo> PromoAdded, PromoRemoved;
    Engine::Event<> PromosCleared;

private:
    std::vector<Promo> _availablePromos;  // in the order in which they are shown
};

}  // namespace Slots
