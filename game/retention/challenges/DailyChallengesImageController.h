#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/render/Picture.h"
#include "engine/scene/Component.h"

namespace Slots {

// Chooses the icon of a challenge: the banner of its machine, or else the picture at its web address, or else
// the icon of its kind.
class DailyChallengesImageController : public Engine::Component {
public:
    using Icon = std::shared_ptr<Engine::Picture>;

    // Returns the icon to show now. If a better one has to be downloaded, `downloaded` receives it later,
    // unless this component is destroyed before.
    Icon GetImage(const std::string& machineName, const std::string& imageUrl,
                  const std::string& challengeKey, const std::string& imgShortCode,
                  std::function<void(Icon)> downloaded = {});
    Icon GetLocalImage(std::string challengeKey) const;  // null if `Icons` has too few entries

private:
    std::vector<Icon> Icons;
    AUTHORED(DailyChallengesImageController, Icons)
};

}  // namespace Slots
