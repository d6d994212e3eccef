#pragma once

#include <memory>
#include <optional>
#include <string>

#include <vector>
#include "engine/scene/Component.h"

namespace Services {
class IdentityService;
class LocalBackend;
class LocalFacebook;
class RewardsService;
}  // namespace Services

namespace Slots {

struct ApplicationCredentials;

// The services that the game calls, on this machine in place of the cloud: who the player is, and what he
// owns. They keep their books in the folder "services" among the game's files. A game without this component
// calls the real ones.
class LocalServices : public Engine::Component {
public:
    static inline std::optional<std::int64_t> FirstCoins;  // of new players; none: as it is configured
    static inline std::optional<int> FirstLevel;  // they begin there, with the tutorials up to it behind them

    // The backend does what only developers may ask for. Only `DevelopmentProgram` and tests set it.
    static inline bool IsTestAccount = false;

    // They let in the game that has these keys.
    void Start(const ApplicationCredentials& identity, const std::string& apiKey,
               const std::string& apiSecret);

    static LocalServices& Instance();  // throws if there are none
    Services::LocalBackend& Backend() const { return *_backend; }
    Services::IdentityService& Identity() const { return *_identity; }
    Services::RewardsService& Rewards() const { return *_rewards; }

    ~LocalServices() override;
    void OnDestroyed() override;

private:
    std::shared_ptr<Services::IdentityService> _identity;
    std::unique_ptr<Services::LocalBackend> _backend;
    std::shared_ptr<Services::LocalFacebook> _facebook;
    std::shared_ptr<Services::RewardsService> _rewards;
    std::string _dataProtectionAddress, _rewardsAddress;
    std::vector<std::string> _verificationAddresses;
};

}  // namespace Slots
