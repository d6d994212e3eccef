/*
 * Declares the interfaces through which code can use a club and its members without knowing the
 * classes behind them. A club gives out its members as shared pointers, and a member carries its
 * own experience and level. Nearly all of it is read through const getters; AddExperience is the
 * one call that may change a club.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

class IClubMember {
public:
    // Implementations can be deleted through a pointer to this interface.
    virtual ~IClubMember() = default;

    virtual std::string PlayerId() const = 0;
    virtual std::int32_t ExperienceEarnedWeek() const = 0;
    virtual std::int32_t ExperienceEarnedLifetime() const = 0;
    virtual std::string DisplayName() const = 0;
    virtual std::int32_t Level() const = 0;
    virtual bool IsOwner() const = 0;
};

// A group of players.
class IClub {
public:
    virtual ~IClub() = default;

    virtual std::string Id() const = 0;
    virtual std::string Name() const = 0;
    virtual std::string Motto() const = 0;
    virtual std::string OwnerPlayerId() const = 0;
    virtual std::int32_t Capacity() const = 0;
    virtual std::int32_t Experience() const = 0;
    virtual std::int32_t ExperienceToNextLevel() const = 0;
    virtual std::int32_t Level() const = 0;
    virtual std::int32_t LevelDisplay() const = 0;
    virtual bool WaitingForClubDataResponse() const = 0;
    virtual std::string Theme() const = 0;
    virtual std::string Accessibility() const = 0;
    virtual std::int32_t MinimumLevel() const = 0;
    virtual std::string InactivityLimit() const = 0;
    virtual Engine::Instant DateCreated() const = 0;
    // The vector is the caller's own copy, so adding or removing entries doesn't change the club.
    virtual std::vector<std::shared_ptr<IClubMember>> Members() const = 0;
    virtual std::string Emblem() const = 0;
    virtual std::int32_t MissionSlotCount() const = 0;

    virtual void AddExperience(const std::string& playerId, std::int32_t experienceToAdd) = 0;
};

}  // namespace Slots
