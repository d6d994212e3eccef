#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/render/Picture.h"
#include "engine/scene/Component.h"

namespace Slots {

// Picks a challenge's icon: the banner of its machine, else the picture at its address, else that of its
// kind.
class DailyChallengesImageController : public Engine::Component {
public:
    using Icon = std::shared_ptr<Engine::Picture>;

    // What to show now. One that has to be downloaded comes later, as long as the picker lives.
    Icon GetImage(const std::string& machineName, const std::string& imageUrl,
                  const std::string& challengeKey, const std::string& imgShortCode,
                  std::function<void(Icon)> downloaded = {});
    Icon GetLocalImage(std::string challengeKey) const;  // none: content has too few

private:
    std::vector<Icon> Icons;
    AUTHORED(DailyChallengesImageController, Icons)
};

}  // namespace Slots
