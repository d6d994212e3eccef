#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"
#include "engine/object/Event.h"

namespace Services {
class GSData;
}

namespace Slots {

class IClub;
class IClubMember;
struct FriendsInfo;
struct LeagueData;
struct PlayerInventoryItem;
struct SpinResultEnvelope;

// The player's data for profile, friends, club and league.
class IPlayerInformation {
public:
    using Items = std::vector<std::shared_ptr<PlayerInventoryItem>>;

    virtual ~IPlayerInformation() = default;

    // Loads the player's state, belongings and friend code. Then it calls back once with the player's data,
    // which are empty if the backend has sent none.
    virtual void Initialize(std::function<void(const Services::GSData&)> argCallback) = 0;

    // ---- Friends ----

    virtual void LoadPlayerFriends(const std::string& argPlayerId, std::function<void()> argCallback) = 0;
    virtual void ConfirmFriendRequest(const std::string& argPlayerId,
                                      std::function<void(bool)> argCallback) = 0;
    // The last list that was loaded; null before.
    virtual std::shared_ptr<FriendsInfo> FriendsList() const = 0;
    virtual void SetFriendsList(std::shared_ptr<FriendsInfo> friends) = 0;

    // ---- The club ----

    Engine::Event<std::shared_ptr<IClub>> ClubInformationReceived;
    virtual void JoinedClub(const std::string& clubId) = 0;  // fetches this club
    virtual void JoinedClub() = 0;                           // fetches the player's own club
    virtual void LeftClub() = 0;
    virtual std::shared_ptr<IClub> ClubInformation() const = 0;
    virtual std::shared_ptr<IClubMember> PlayerClubMemberInformation() const = 0;
    virtual std::int64_t ClubExperienceEarnedCurrentWeek() const = 0;
    virtual std::int64_t ClubExperienceEarnedAllTime() const = 0;
    virtual bool WaitingForClubDataResponse() const = 0;

    // ---- Pictures and rings, the newest first ----

    virtual const Items& AvatarIcons() const = 0;
    virtual const Items& FrameRings() const = 0;
    virtual void AddItemToInventory(std::shared_ptr<PlayerInventoryItem> argInvItem) = 0;
    virtual void AddAvatarIconToInventory(std::shared_ptr<PlayerInventoryItem> argAvatarItem) = 0;
    virtual void AddFrameToInventory(std::shared_ptr<PlayerInventoryItem> argFrameItem) = 0;
    virtual void LevelExperienceSpinResponseReceived(std::shared_ptr<SpinResultEnvelope> result) = 0;

    // ---- Values of the current player state; 0, false or empty before there is one ----

    virtual std::int64_t CoinCount() const = 0;
    virtual std::int32_t CurrentConsecutiveLoginCount() const = 0;
    virtual std::string DisplayName() const = 0;
    virtual std::int64_t Experience() const = 0;
    virtual bool FacebookAuthenticated() const = 0;
    virtual bool FtueCompleted() const = 0;
    virtual std::string GdprClaimCode() const = 0;
    virtual bool IsQaAccount() const = 0;
    virtual std::string LastMachineEnteredId() const = 0;
    virtual std::shared_ptr<Slots::LeagueData> LeagueData() const = 0;
    virtual std::int64_t LeaguePoints() const = 0;
    virtual std::int32_t Level() const = 0;
    virtual bool OnBoardingComplete() const = 0;
    virtual std::int64_t VavurCoinCount() const = 0;
    virtual std::int32_t VavurPurchasesCount() const = 0;
    virtual std::vector<std::string> PerksUnlocked() const = 0;
    virtual std::int32_t PreviousConsecutiveLogin() const = 0;
    virtual Engine::Instant ServerTime() const = 0;
    virtual bool ShowDailySpin() const = 0;
    virtual std::string UserId() const = 0;
};

}  // namespace Slots
