/*
 * Shows the backend's club records through the interfaces `IClub` and `IClubMember`, and adds
 * experience to them locally between replies.
 */
#include "game/state/social/Club.h"

#include <algorithm>

namespace Slots {
namespace {

// Holds its own copy of the record, so it stays valid after the club is gone, but doesn't follow
// later changes.
class ClubMember : public IClubMember {
public:
    explicit ClubMember(ClubMemberDeserializedResponse told) : _member(std::move(told)) {}

    std::string PlayerId() const override { return _member.playerId; }
    std::int32_t ExperienceEarnedWeek() const override { return _member.xpEarnedWeek; }
    std::int32_t ExperienceEarnedLifetime() const override { return _member.xpEarnedLifetime; }
    std::string DisplayName() const override { return _member.displayName; }
    std::int32_t Level() const override { return _member.level; }
    bool IsOwner() const override { return _member.memberType == "owner"; }

private:
    ClubMemberDeserializedResponse _member;
};

}  // namespace

std::vector<std::shared_ptr<IClubMember>> Club::Members() const {
    std::vector<std::shared_ptr<IClubMember>> members;
    for (const auto& member : _club.members) members.push_back(std::make_shared<ClubMember>(member));
    // Stable, so members with equal experience keep the order of the reply.
    std::ranges::stable_sort(members, std::greater(), &IClubMember::ExperienceEarnedWeek);
    return members;
}

// An unknown player changes nothing, not even the club's sum. The levels stay as the backend has
// sent them.
void Club::AddExperience(const std::string& playerId, std::int32_t experienceToAdd) {
    const auto member = std::ranges::find(_club.members, playerId, &ClubMemberDeserializedResponse::playerId);
    if (member == _club.members.end()) return;
    // Adds in 64 bits and then limits the sum, so it can't overflow: 5 with -10 added becomes 0.
    for (std::int32_t* sum : {&member->xpEarnedWeek, &member->xpEarnedLifetime, &_club.clubXp})
        *sum = std::int32_t(std::clamp<std::int64_t>(std::int64_t(*sum) + experienceToAdd, 0, INT32_MAX));
}

float ClubProgress(std::int32_t experience, std::int32_t experienceToNextLevel) {
    // 50 of 200 gives 0.25, and 300 of 200 gives 1. The test also keeps a zero from being the
    // divisor.
    return experienceToNextLevel > 0 ? std::clamp(float(experience) / float(experienceToNextLevel), 0.f, 1.f)
                                     : 0;
}

}  // namespace Slots
