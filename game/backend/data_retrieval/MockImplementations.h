/*
 * Stands in for the club, lobby and video interfaces with constants and a little state in memory.
 * `MockClubsAccess` hands out new `MockClubInformation` objects, and does so within the call. The
 * video class counts down as videos are watched, so a screen can be seen both with and without an
 * offer. A method without sample data throws straight to its caller and leaves the callback it was
 * given uncalled.
 */
#pragma once

#include <stdexcept>

#include "game/backend/data_retrieval/IClubSettings.h"
#include "game/backend/data_retrieval/IClubsAccess.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/state/social/ClubRecords.h"
#include "game/state/social/IClub.h"

// Sample data for working on a screen without a backend. Operations that no screen needs throw an exception.
namespace Slots {

// A `std::logic_error`, since reaching such a method means that the screen needs more than the
// samples offer, not that a request has failed.
class NotImplementedError : public std::logic_error {
public:
    NotImplementedError() : logic_error("the sample data have no answer to this") {}
};

// Only the name and the owner can be set. The other getters return constants, so a screen sees a
// club of level 1 with no members.
class MockClubInformation : public IClub {
public:
    std::string Id() const override { return "MockClub"; }
    std::string Name() const override { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    std::string Motto() const override { return "Default Motto"; }
    std::string OwnerPlayerId() const override { return _ownerId; }
    void SetOwnerPlayerId(std::string id) { _ownerId = std::move(id); }
    std::int32_t Capacity() const override { return 0; }
    std::int32_t Experience() const override { return 0; }
    // Zero, as is the experience, so a progress bar that divides one by the other has to handle a
    // zero divisor.
    std::int32_t ExperienceToNextLevel() const override { return 0; }
    std::int32_t Level() const override { return 1; }
    // Differs from `Level`, which is 1, so a screen shows which of the two numbers it uses.
    std::int32_t LevelDisplay() const override { return 0; }
    bool WaitingForClubDataResponse() const override { return false; }
    std::string Theme() const override { return ""; }
    std::string Accessibility() const override { return ""; }
    std::int32_t MinimumLevel() const override { return 0; }
    std::string InactivityLimit() const override { return ""; }
    Engine::Instant DateCreated() const override { return {}; }
    std::vector<std::shared_ptr<IClubMember>> Members() const override { return {}; }
    std::string Emblem() const override { return ""; }
    std::int32_t MissionSlotCount() const override { return 0; }
    // Has one entry although `Members` is empty, so the two lists can't be matched by index.
    std::vector<std::string> MemberIds() const { return {""}; }
    std::string MvpPlayerId() const { return ""; }
    // Ignores the experience; `Experience` stays 0 afterwards.
    void AddExperience(const std::string&, std::int32_t) override {}

private:
    std::string _name = "Default Name", _ownerId;
};

// Offers themes, emblems and a creation cost. The search options, club levels and rank images are
// empty, which lets a screen be tried with empty lists.
class MockClubSettings : public IClubSettings {
public:
    std::vector<FilterSearchOptionsData> SearchFilterOptions() const override { return {}; }
    std::vector<SortingSearchOptionsData> SearchSortingOptions() const override { return {}; }
    std::vector<std::int32_t> MinimumPlayerLevelOptions() const override { return {}; }
    std::vector<float> AutoKickDurationOptions() const override { return {}; }
    std::vector<std::string> ThemeOptions() const override { return {"Social", "Competitive", "Casual"}; }
    // `IClubSettings` has no such method, so this list can be reached only through the mock type.
    // Through the interface a caller gets `AccessibilityOptions`, which is empty.
    std::vector<std::string> VisibilityOptions() const { return {"Public", "Private", "Hidden"}; }
    std::vector<std::string> DefaultClubEmblems() const override {
        // Upper and lower case vary after the underscore, so an emblem must be compared or copied
        // exactly as written.
        return {"ClubIcons_777",     "ClubIcons_cards", "ClubIcons_cherry", "ClubIcons_Bowtie",
                "ClubIcons_clover",  "ClubIcons_Club",  "ClubIcons_Coin",   "ClubIcons_Deer",
                "ClubIcons_diamond", "ClubIcons_Heart"};
    }
    std::vector<std::string> RankImages() const override { return {}; }
    std::vector<ClubLevelData> ClubLevels() const override { return {}; }
    std::vector<std::string> AccessibilityOptions() const override { return {}; }
    // Code that works out a number of pages from this must not divide by it unchecked.
    std::int32_t SearchResultsPerPage() const override { return 0; }
    std::int64_t ClubCreationCost() const override { return 1'000'000; }
    // The values above are literals, so there is nothing that new settings could change.
    void UpdateSettings(const std::string&) override { throw NotImplementedError(); }
};

// Club lookups call back before they return, so the calling code must already be in a state to
// receive the club.
class MockClubsAccess : public IClubsAccess {
public:
    using ClubReceived = std::function<void(std::shared_ptr<IClub>)>;

    void CheckNewClub(const std::string&, const std::string&, Answer) override {}
    void CreateClub(const std::string&, const std::string&, const std::string&, const std::string&,
                    std::int32_t, std::int32_t, const std::string&, Answer) override {}
    void GetClub(const std::string&, ClubReceived clubReceivedCallback) override {
        // The id is ignored: whatever was asked for, the club's own id is "MockClub". Each call
        // makes a separate object, so a name set on one club doesn't show in the next.
        clubReceivedCallback(std::make_shared<MockClubInformation>());
    }
    void GetClubByMemberId(const std::string&, ClubReceived clubReceivedCallback) override {
        clubReceivedCallback(std::make_shared<MockClubInformation>());
    }
    void SearchClubs(const ClubSearchRequest&,
                     std::function<void(std::optional<std::vector<ClubSearchResult>>)>) override {
        // An exception, and not the empty optional by which the interface reports a failed search.
        throw NotImplementedError();
    }
    void ApplyToJoinClub(const std::string&, Answer) override { throw NotImplementedError(); }
    void Donate(std::int64_t, Answer) override { throw NotImplementedError(); }
    void JoinClub(const std::string&, Answer) override { throw NotImplementedError(); }
    void LeaveClub(Answer) override { throw NotImplementedError(); }
};

// Answers only the two collect times. Everything about machines, challenges and updates throws, so
// a screen that lists machines can't run on this class.
class MockLobbyInformation : public ILobbyInformation {
public:
    std::int32_t AllMachineCount() const override { throw NotImplementedError(); }
    std::vector<std::shared_ptr<IMachineInformation>> AllMachines() const override {
        throw NotImplementedError();
    }
    bool DailyChallengeHasPip() const override { throw NotImplementedError(); }
    void DailyChallengesSeen() override { throw NotImplementedError(); }
    Engine::Instant LobbyCollectTime() const override { return Engine::Now(); }
    // Read from the clock at each call, so the bonus is due whenever a caller asks, and a
    // countdown to it stays at about zero.
    Engine::Instant NextLobbyBonusCollectTime() const override { return Engine::Now(); }
    bool Updating() const override { throw NotImplementedError(); }
    std::shared_ptr<WelcomeBonusData> WeekOfWinsData() const override { throw NotImplementedError(); }
    std::string LastPlayedMachineId() const override { throw NotImplementedError(); }
    Engine::Instant NextMachineChange() const override { throw NotImplementedError(); }
    std::shared_ptr<IMachineInformation> GetMachineInformation(std::string_view) const override {
        throw NotImplementedError();
    }
    void UpdateLobbyInformation(std::function<void()>) override { throw NotImplementedError(); }
};

// Offers three videos, and the next one an hour after the last of them.
class MockVideoForVirtualCurrencyInformation : public IVideoForVirtualCurrencyInformation {
public:
    bool IsRewardedAdAvailable() const override { return true; }
    void RefreshVideoInformation() override { throw NotImplementedError(); }
    // The source is ignored: all sources share one count, so a video watched for the store is also
    // missing in the lobby.
    std::int32_t AvailableVideoCount(V4VCSource) const override { return _videosAvailable; }
    std::vector<Engine::Instant> GetVideoWatchedTimeStamps(V4VCSource) const override { return _watched; }
    bool IsVideoAvailable(V4VCSource) const override { return _videosAvailable > 0; }
    Engine::Instant NextVideoAvailableTime(V4VCSource) const override { return _nextVideo; }
    void WatchVideo(std::function<void(bool, const std::string&)> videoFinished) override {
        // Comes first, because the next line takes the time of this watch from the end of the
        // list.
        _watched.push_back(Engine::Now());
        // The count goes from 3 to 2, 1 and 0, so the third watch sets the time: if it happens at
        // 12:00, the next video is due at 13:00.
        if (--_videosAvailable == 0) _nextVideo = _watched.back() + std::chrono::hours(1);
        // Called last, so a callback that asks for the count or the next time sees the values
        // after this watch.
        videoFinished(true, "");
    }
    // True from the start, as there are no answers to wait for.
    bool IsVideoInitialized() const override { return true; }

private:
    std::int32_t _videosAvailable = 3;
    // Keeps its default value until the third video is watched, so before that it says nothing
    // about availability; `IsVideoAvailable` does.
    Engine::Instant _nextVideo;
    // Appended in the order of watching, so the earliest comes first, as in the backend's version.
    std::vector<Engine::Instant> _watched;
};

}  // namespace Slots
