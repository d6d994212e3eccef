#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"

namespace Slots {

class IIAPStoreManager;

// Receives the messages of the app store's plugin as long as the game runs, and hands them to the purchase
// manager.
class IAPProcessor : public Engine::Component {
public:
    void SetManager(std::shared_ptr<IIAPStoreManager> manager) { _manager = std::move(manager); }

    void OnCreated() override;

private:
    void Receive(const std::string& method, const std::string& text);

    std::shared_ptr<IIAPStoreManager> _manager;
};

}  // namespace Slots
