#pragma once

#include "game/identity/IdentityConfiguration.h"

namespace Slots {

class Container;

// Binds the identity services. Existing bindings are kept.
class IdentityInstaller {
public:
    explicit IdentityInstaller(IdentityConfiguration configuration)
        : _configuration(std::move(configuration)) {}

    void InstallBindings(Container& container);

private:
    IdentityConfiguration _configuration;
};

}  // namespace Slots
