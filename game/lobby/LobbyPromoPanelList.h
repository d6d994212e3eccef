#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/object/Event.h"
#include "game/store/SlotsImageMessage.h"

namespace Slots {

// A message as a page of the lobby's promotions.
class PromoImageMessage : public SlotsImageMessage {
public:
    static constexpr const char* PriorityParameter = "promoPriority";

    explicit PromoImageMessage(std::shared_ptr<Services::ImageMessage> imageMessage);

    std::int32_t Priority = 0;  // lower ones come first
};

// The promotions that the lobby shows in turn.
class LobbyPromoPanelList {
public:
    static LobbyPromoPanelList& Instance() {
        static LobbyPromoPanelList promotions;
        return promotions;
    }

    void AddPromo(std::shared_ptr<PromoImageMessage> data) {
        _availablePromos.push_back(data);
        PromoAdded(data);
    }
    Engine::Event<std::shared_ptr<PromoImageMessage>> PromoAdded;

private:
    std::vector<std::shared_ptr<PromoImageMessage>> _availablePromos;  // in the order of their showing
};

}  // namespace Slots
