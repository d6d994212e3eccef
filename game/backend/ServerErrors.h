#pragma once

#include <boost/describe/enum.hpp>

namespace Slots {

// What has failed at the backend or in the network. Players tell these numbers to the support.
enum class ServerErrors {
    Onboarding = 1,
    DailySpin = 3,
    LobbyCollectCoins = 4,
    GSNotAuth = 5,
    GameStateLoad = 6,
    UserMigration = 7,
    CDSDownload = 8,
    FetchProducts = 9,
    GSGetPlayer = 21,
    GSGetConfig = 22,
    Gifting = 31,
    GDPRConsent = 41,
    GeneralInternetConnection = 100
};
BOOST_DESCRIBE_ENUM(ServerErrors, Onboarding, DailySpin, LobbyCollectCoins, GSNotAuth, GameStateLoad,
                    UserMigration, CDSDownload, FetchProducts, GSGetPlayer, GSGetConfig, Gifting, GDPRConsent,
                    GeneralInternetConnection)

}  // namespace Slots
