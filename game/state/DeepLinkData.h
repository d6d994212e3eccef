/*
 * Describes a link as an action, a place in the game and named parameters, with enums whose names
 * can be read at run time.
 */
#pragma once

#include <boost/describe/enum.hpp>

#include <map>
#include <string>

namespace Slots {

enum class DeepLinkAction { navigate };
BOOST_DESCRIBE_ENUM(DeepLinkAction, navigate)

enum class DeepLinkNavigationLocation {
    none,
    lobby,
    store,
    vault,
    machine,
    gifting,
    facebookLogin,
    notificationSettings,
    iap,
    reward,
    v4vc,
    appStoreRating,
    inAppRating
};
// A new enumerator has to be added here too, or `ToString` finds no name for it and writes nothing
// in its place.
BOOST_DESCRIBE_ENUM(DeepLinkNavigationLocation, none, lobby, store, vault, machine, gifting, facebookLogin,
                    notificationSettings, iap, reward, v4vc, appStoreRating, inAppRating)

// A link that leads into the game.
struct DeepLinkData {
    // The member hides the type of the same name, hence the `Slots::`.
    Slots::DeepLinkAction DeepLinkAction = Slots::DeepLinkAction::navigate;
    Slots::DeepLinkNavigationLocation DeepLinkNavigationLocation = Slots::DeepLinkNavigationLocation::none;
    std::map<std::string, std::string> ParameterStrings;
};

std::string ToString(const DeepLinkData& link);  // "Verb:navigate Noun:machine Parameters:ab"

}  // namespace Slots
