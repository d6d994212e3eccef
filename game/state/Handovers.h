#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"
#include "game/state/GameLocation.h"

// What one screen leaves for the next, by who finds it. Whoever finds it uses it up: he clears it as he reads
// it, unless it says otherwise here.
namespace Slots {

struct DeepLinkData;
struct MachineProfile;

// For the loading scene and the login in it.
struct LeftForLoading {
    // Where a player wants to connect with Facebook, that screen asks for it, and then loads the game anew.
    Slots::LoginState LoginState = Slots::LoginState::Loading;
    // From the beginning of a guest's login to its end: connecting with Facebook earns him coins.
    bool facebookIncentive = false;
    bool AnotherPlayerLoggedIntoAccount = false;  // on another device, which has ended this session
    bool SavedAccountWasDamaged = false;          // the player begins anew; the login waits until he knows
    bool SavedGameIsOfLaterVersion = false;       // so this game cannot open it
};

// For the scene "MachineTransition", which stands between two others.
struct LeftForTransition {
    std::vector<std::string> TargetSceneNames;  // by the machine and the reload; they stay until the next
    bool IsReloadingApp = true;                 // by the reload: the next scenes come without a curtain
};

// For the lobby.
struct LeftForLobby {
    std::shared_ptr<Slots::DeepLinkData> DeepLinkData;        // by the machine: a link to something there
    std::shared_ptr<Slots::DeepLinkData> LaunchDeepLinkData;  // by the loading scene: it started the game
    // By the machine, and by the old quay as it opens anew; stays: the quay tells of challenges only before.
    bool LoadingFromScene = false;
    bool FirstLoad = true;                // by the loading scene; cleared as the old quay is left
    bool FirstLobbyStartUpQueue = false;  // by the loading scene: the old quay has yet to greet the player
    bool WelcomeSoundPlayedThisSession = false;  // by that greeting; stays
    bool ReturnedFromGameView = false;           // by the machine, to which the tiles scroll
    std::shared_ptr<MachineProfile> NewMachine;  // just unlocked: they scroll there instead
    bool ReturnToGiftingView = false;            // by the gifts' login: they open again after it
    SceneLoadActionType SceneLoadAction = SceneLoadActionType::None;  // what opens on arrival

    // By the rewards' dialogs: their store opens. It remembers its category for as long as this lasts.
    bool GotoRewardsStore = false;
    std::string RewardsStoreCategory, RewardsStoreItemId;  // the item opens with its category; empty: none
};

// For the next spin in a machine.
struct LeftForMachine {
    bool RoundIncrement = true;  // by the lobby, the way into a machine and a pause: a new round begins
    bool EnterMachineThisSession = false;  // by the way into a machine; stays
    bool IncrementNumberOfSpins = false;   // by a paid spin, until its books are kept
    bool LevelIncrement = false;  // by the new level, for the books that are kept when its spin is over
    // By the loading scene, the second also by an emptied vault: it tells once that it is there, or full.
    bool FirstVavurNotification = true, FirstVavurFullNotification = true;
    // The player's jackpots of that machine have changed: the panel takes them over.
    bool RefreshJackpotFromGamesparks = false;
    std::string JackpotMachineRefresh;
};

// By the store, for the screen beneath it and for the next visit.
struct LeftByStore {
    // Why and where it was opened: these stay until the next time.
    std::string StoreEntryPoint, StoreEntryType;
    bool JustMadePurchase = false;
    bool ShowSaleBanner = false;  // the top bar has one; stays for the bars of the next scene
    // How the player last saw it: another league or a new sale changes what it sells.
    std::string StoreLastLeague;
    bool StoreWasRunningSale = false;
    Engine::Instant StoreLastSaleEnd;
};

}  // namespace Slots
