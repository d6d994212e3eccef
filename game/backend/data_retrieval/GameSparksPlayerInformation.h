/*
 * Declares the player information that is backed by the current player state and by a few lists
 * kept in the object. The plain value getters have no members behind them. Friends, club, icons
 * and rings do, and those are empty or null until their requests have been answered.
 */
#pragma once

#include "engine/object/Object.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"

namespace Slots {

class SlotsGSPlayerState;

// An Engine::Object, so that the answers of its requests can be tied to it.
class GameSparksPlayerInformation : public IPlayerInformation, public Engine::Object {
public:
    void Initialize(std::function<void(const Services::GSData&)> argCallback) override;

    void LoadPlayerFriends(const std::string& argPlayerId, std::function<void()> argCallback) override;
    void ConfirmFriendRequest(const std::string& argPlayerId, std::function<void(bool)> argCallback) override;
    std::shared_ptr<FriendsInfo> FriendsList() const override { return _friendsList; }
    // Replaces the whole list without asking the backend, and accepts null.
    void SetFriendsList(std::shared_ptr<FriendsInfo> friends) override { _friendsList = std::move(friends); }

    void JoinedClub(const std::string& clubId) override;
    void JoinedClub() override;
    // Only forgets the club held here and sends no request. Initialize uses it too, when the
    // player may have changed.
    void LeftClub() override { _clubInformation = nullptr; }
    std::shared_ptr<IClub> ClubInformation() const override { return _clubInformation; }
    std::shared_ptr<IClubMember> PlayerClubMemberInformation() const override;
    std::int64_t ClubExperienceEarnedCurrentWeek() const override;
    std::int64_t ClubExperienceEarnedAllTime() const override;
    bool WaitingForClubDataResponse() const override { return _waitingForClubDataResponse; }

    // This reference and the next follow later changes: Initialize empties the lists, and added
    // items reorder them. Do not keep iterators into them.
    const Items& AvatarIcons() const override { return _playerAvatarIcons; }
    const Items& FrameRings() const override { return _playerFrameRings; }
    void AddItemToInventory(std::shared_ptr<PlayerInventoryItem> argInvItem) override;
    void AddAvatarIconToInventory(std::shared_ptr<PlayerInventoryItem> argAvatarItem) override;
    void AddFrameToInventory(std::shared_ptr<PlayerInventoryItem> argFrameItem) override;
    void LevelExperienceSpinResponseReceived(std::shared_ptr<SpinResultEnvelope> result) override;

    std::int64_t CoinCount() const override;
    std::int32_t CurrentConsecutiveLoginCount() const override;
    std::string DisplayName() const override;
    std::int64_t Experience() const override;
    bool FacebookAuthenticated() const override;
    bool FtueCompleted() const override;
    std::string GdprClaimCode() const override;
    bool IsQaAccount() const override;
    std::string LastMachineEnteredId() const override;
    // The namespace is needed because the method has the same name as the type and would hide it
    // inside the class.
    std::shared_ptr<Slots::LeagueData> LeagueData() const override;
    std::int64_t LeaguePoints() const override;
    std::int32_t Level() const override;
    bool OnBoardingComplete() const override;
    std::int64_t VavurCoinCount() const override;
    std::int32_t VavurPurchasesCount() const override;
    std::vector<std::string> PerksUnlocked() const override;
    std::int32_t PreviousConsecutiveLogin() const override;
    Engine::Instant ServerTime() const override;
    bool ShowDailySpin() const override;
    std::string UserId() const override;

private:
    void ClubReceived(std::shared_ptr<IClub> club);

    // Null while no club is known, which includes the time until a join has been answered.
    std::shared_ptr<IClub> _clubInformation;
    // True from a JoinedClub call until its answer, whether or not that brings a club.
    bool _waitingForClubDataResponse = false;
    // Both are kept sorted with the newest item first, so add to them through the methods above.
    Items _playerAvatarIcons, _playerFrameRings;
    std::shared_ptr<FriendsInfo> _friendsList;
};

}  // namespace Slots
