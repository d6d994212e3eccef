#pragma once

#include "game/identity/IdentityConfiguration.h"

namespace Slots {

class Container;

// Binds the identity services, each only if the container has none yet.
class IdentityInstaller {
public:
    explicit IdentityInstaller(IdentityConfiguration configuration)
        : _configuration(std::move(configuration)) {}

    void InstallBindings(Container& container);

private:
    IdentityConfiguration _configuration;
};

}  // namespace Slots
