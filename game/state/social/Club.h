#pragma once

#include "game/state/social/ClubRecords.h"
#include "game/state/social/IClub.h"

namespace Slots {

// A club, with the data of the backend's last reply.
class Club : public IClub {
public:
    explicit Club(ClubDeserializedResponse told) : _club(std::move(told)) {}

    std::string Id() const override { return _club.clubId; }
    std::string Name() const override { return _club.name; }
    std::string Motto() const override { return _club.motto; }
    std::string OwnerPlayerId() const override { return _club.ownerId; }
    std::int32_t Capacity() const override { return _club.capacity; }
    std::int32_t Experience() const override { return _club.clubXp; }
    std::int32_t ExperienceToNextLevel() const override { return _club.clubXpToNextLevel; }
    std::int32_t Level() const override { return _club.clubLevel; }
    std::int32_t LevelDisplay() const override { return Level() + 1; }
    bool WaitingForClubDataResponse() const override { return false; }
    std::string Theme() const override { return _club.theme; }
    std::string Accessibility() const override { return _club.accessibility; }
    std::int32_t MinimumLevel() const override { return _club.minLevel; }
    std::string InactivityLimit() const override { return std::to_string(_club.inactivityLimit); }
    Engine::Instant DateCreated() const override { return ClubSearchResult(_club).Created; }
    // Ordered by their experience in this week, the highest first.
    std::vector<std::shared_ptr<IClubMember>> Members() const override;
    std::string Emblem() const override { return _club.emblem; }
    std::int32_t MissionSlotCount() const override { return 0; }  // this game has no club missions

    void AddExperience(const std::string& playerId, std::int32_t experienceToAdd) override;

private:
    ClubDeserializedResponse _club;
};

// A club's progress to the next level, from 0 to 1; 0 if there is no next level.
float ClubProgress(std::int32_t experience, std::int32_t experienceToNextLevel);

}  // namespace Slots
