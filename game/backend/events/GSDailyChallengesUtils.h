#pragma once

#include <cstdint>
#include <functional>
#include <memory>

namespace Slots {

struct DailyChallengesContainer;
struct DailyChallengesUpdateContainer;

// Callbacks may be empty, and are called exactly once.
namespace GSDailyChallengesUtils {

void GetDailyChallengesData(std::function<void(std::shared_ptr<DailyChallengesContainer>)> callback);

// For developers: asks the backend to send an update as a message. The callback always gets null.
void RequestDailyChallengesMessage(
    std::function<void(std::shared_ptr<DailyChallengesUpdateContainer>)> callback, std::int64_t delay);

}  // namespace GSDailyChallengesUtils
}  // namespace Slots
