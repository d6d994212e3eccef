#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/store/purchase/InAppPurchaseConfiguration.h"

namespace Slots {

class Container;

// Binds everything that purchases need: a store, a catalogue, a validator, the manager that joins them, and
// the receiver of the store's answers. Existing bindings are kept.
class InAppPurchaseInstaller {
public:
    // The platform is "Android", "iOS" or "Editor".
    explicit InAppPurchaseInstaller(std::shared_ptr<const InAppPurchaseConfiguration> configuration,
                                    std::string platform = "Android")
        : _configuration(std::move(configuration)), _platform(std::move(platform)) {}

    void InstallBindings(Container& container);

private:
    template <class Catalog>
    void Wire(Container& container, std::function<std::shared_ptr<IIAPStore>()> makeStore,
              std::function<std::shared_ptr<IIAPReceiptValidator>()> makeValidator) const;
    void WireAndroid(Container& container) const;

    std::shared_ptr<const InAppPurchaseConfiguration> _configuration;
    std::string _platform;
};

}  // namespace Slots
