#pragma once

#include <memory>

#include "game/store/purchase/InAppPurchaseConfiguration.h"

namespace Slots {

class Container;

// Brings the app store into the game.
class InAppPurchaseInstaller {
public:
    explicit InAppPurchaseInstaller(std::shared_ptr<const InAppPurchaseConfiguration> configuration)
        : _configuration(std::move(configuration)) {}

    void InstallBindings(Container& container);

private:
    std::shared_ptr<const InAppPurchaseConfiguration> _configuration;
};

}  // namespace Slots
