#pragma once

#include <boost/describe/enum.hpp>

namespace Slots {

// The screen that the player is on.
enum class GameLocation {
    Loading,
    DailyWheel,
    PremiumWheel,
    Lobby,
    MachineWelcome,
    GameView,
    PaytableView,
    Store,
    VIPOverview,
    VIPBenefits,
    SettingsOptions,
    SettingsAbout,
    SettingsSupport,
    Data,
    Helpshift,
    Facebook,
    GiftsLogin,
    GiftsCollect,
    GiftsSend,
    GiftsInvite,
    Vault,
    DailyChallenges,
    WelcomeBonus
};
BOOST_DESCRIBE_ENUM(GameLocation, Loading, DailyWheel, PremiumWheel, Lobby, MachineWelcome, GameView,
                    PaytableView, Store, VIPOverview, VIPBenefits, SettingsOptions, SettingsAbout,
                    SettingsSupport, Data, Helpshift, Facebook, GiftsLogin, GiftsCollect, GiftsSend,
                    GiftsInvite, Vault, DailyChallenges, WelcomeBonus)

// What the lobby opens when it has loaded.
enum class SceneLoadActionType { None, Store };
BOOST_DESCRIBE_ENUM(SceneLoadActionType, None, Store)

// What the login screen does when it opens.
enum class LoginState { Loading, LoginToFacebook };
BOOST_DESCRIBE_ENUM(LoginState, Loading, LoginToFacebook)

}  // namespace Slots
