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
class ILegacyDataStoreAccess;

// Local stand-ins for the services in the cloud, which know the player and hold the account. They store
// their data in the folder "services" among the game's files. Without this component the game calls the
// real services.
class LocalServices : public Engine::Component {
public:
    // The coins of new players; empty for the configured amount.
    static inline std::optional<std::int64_t> FirstCoins;
    // The level of new players; the tutorials up to this level count as completed.
    static inline std::optional<int> FirstLevel;

    // If true, the backend also accepts requests that only developers may send. Set only by
    // `DevelopmentProgram` and by tests.
    static inline bool IsTestAccount = false;

    // The services accept only a game with these keys.
    void Start(const ApplicationCredentials& identity, const std::string& apiKey,
               const std::string& apiSecret);

    // The ids of this device's player, for a game whose own record of them is lost. Null if the device is
    // new, or has no account.
    std::shared_ptr<ILegacyDataStoreAccess> FindPlayer() const;

    // Notes what is missing in the books, unless another one still knows it. The game itself knows its
    // player's id, if that is not lost, too.
    void LookForLosses(std::optional<std::string> player) const;

    static LocalServices& Instance();  // throws if there are no local services
    Services::LocalBackend& Backend() const { return *_backend; }
    Services::IdentityService& Identity() const { return *_identity; }
    Services::RewardsService& Rewards() const { return *_rewards; }

    ~LocalServices() override;
    void OnStarted() override;
    void OnDestroyed() override;

private:
    Engine::Routine LetTheTownLive();
    void OnPauseChanged(bool paused);

    std::shared_ptr<Services::IdentityService> _identity;
    std::unique_ptr<Services::LocalBackend> _backend;
    std::shared_ptr<Services::LocalFacebook> _facebook;
    std::shared_ptr<Services::RewardsService> _rewards;
    std::string _dataProtectionAddress, _rewardsAddress;
    std::vector<std::string> _verificationAddresses;
};

}  // namespace Slots
