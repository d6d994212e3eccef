#pragma once

#include <cstdint>
#include <functional>
#include <memory>

namespace Slots {

struct DailyChallengesContainer;
struct DailyChallengesUpdateContainer;

// Each callback may be none, and comes exactly once.
namespace GSDailyChallengesUtils {

void GetDailyChallengesData(std::function<void(std::shared_ptr<DailyChallengesContainer>)> callback);

// For developers: the backend will push an update. The callback gets none.
void RequestDailyChallengesMessage(
    std::function<void(std::shared_ptr<DailyChallengesUpdateContainer>)> callback, std::int64_t delay);

}  // namespace GSDailyChallengesUtils
}  // namespace Slots
