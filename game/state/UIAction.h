#pragma once

#include <boost/describe/enum.hpp>

namespace Slots {

// What has brought the player to another screen, for the analytics.
enum class UIAction {
    Unknown,
    None,
    DeepLink,
    Button,
    PromoCarousel,
    RewardPrompt,
    IAM,
    ErrorPrompt,
    TopBar,
    InsufficientCoins,
    DailyChallenges,
    VIPOverview,
    CollectWelcomeBonus
};
BOOST_DESCRIBE_ENUM(UIAction, Unknown, None, DeepLink, Button, PromoCarousel, RewardPrompt, IAM, ErrorPrompt,
                    TopBar, InsufficientCoins, DailyChallenges, VIPOverview, CollectWelcomeBonus)

}  // namespace Slots
