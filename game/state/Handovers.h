#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"
#include "engine/object/Object.h"
#include "game/state/GameLocation.h"

namespace Engine {
class SceneObject;
}

// Values that one screen leaves for a later one, grouped by the screen that reads them. The reader resets a
// value when it has used it, unless the comment says that the value stays.
namespace Slots {

struct DeepLinkData;
struct MachineProfile;

// What is missing of the saved game, the gravest first. The number is kept until the player has been told.
enum class SavedGameLoss { None, Account, Part, Purchases };

// Read by the loading scene and by its login.
struct LeftForLoading {
    // Set by a screen on which the player wants to connect with Facebook. The game is then loaded anew, and
    // asks the player to log in there.
    Slots::LoginState LoginState = Slots::LoginState::Loading;
    // True while a guest logs in to Facebook, because that earns coins.
    bool facebookIncentive = false;
    bool AnotherPlayerLoggedIntoAccount = false;  // on another device, which has ended this session
    // The login waits until the player has been told. If several things are missing, it is the gravest.
    Slots::SavedGameLoss SavedGameLoss = Slots::SavedGameLoss::None;
    void NoteLoss(Slots::SavedGameLoss loss) {
        if (SavedGameLoss == Slots::SavedGameLoss::None || loss < SavedGameLoss) SavedGameLoss = loss;
    }
    bool SavedGameIsOfLaterVersion = false;  // this version of the game cannot open it
    std::string WhySavedGameIsClosed;        // why the device doesn't let the game use its files
};

// Read by "MachineTransition", the scene that is shown between two others.
struct LeftForTransition {
    // Set on leaving a machine; stays.
    std::vector<std::string> TargetSceneNames;
};

// Read by the lobby.
struct LeftForLobby {
    std::shared_ptr<Slots::DeepLinkData> DeepLinkData;        // a link that was opened in a machine
    std::shared_ptr<Slots::DeepLinkData> LaunchDeepLinkData;  // the link that started the game
    // Set when the player leaves a machine, or when the lobby is loaded again; stays. The lobby shows the
    // challenges as toasts only while this is false.
    bool LoadingFromScene = false;
    bool FirstLoad = true;  // set by the loading scene; reset when the lobby is left
    // Set by the loading scene; the lobby has not greeted the player yet.
    bool FirstLobbyStartUpQueue = false;
    bool WelcomeSoundPlayedThisSession = false;  // set by that greeting; stays
    // Set on leaving a machine; the lobby then scrolls to that machine.
    bool ReturnedFromGameView = false;
    // A newly unlocked machine, to which the lobby scrolls instead.
    std::shared_ptr<MachineProfile> NewMachine;
    bool ReturnToGiftingView = false;  // set by the login for gifts, which open again after it
    SceneLoadActionType SceneLoadAction = SceneLoadActionType::None;  // what to open on arrival

    // Set by the dialogs about rewards, to open the rewards store. While it is true, the store keeps its
    // category.
    bool GotoRewardsStore = false;
    std::string RewardsStoreCategory, RewardsStoreItemId;  // the store opens at this item; may be empty
};

// Read while a machine is played.
struct LeftForMachine {
    // What the lobby shows above the machine until that is ready. Null once it has faded out.
    Engine::Ref<Engine::SceneObject> LoadingPicture;
    // Starts a new round of counters; set by the lobby, on entering a machine, and after a pause.
    bool RoundIncrement = true;
    bool EnterMachineThisSession = false;  // set on entering a machine; stays
    bool IncrementNumberOfSpins = false;   // set by a paid spin, until the spin is recorded
    bool LevelIncrement = false;           // set by a new level, for the records at the end of the spin
    // The vault announces once that it exists, and once that it is full. The loading scene sets both, and
    // emptying the vault sets the second one again.
    bool FirstVavurNotification = true, FirstVavurFullNotification = true;
    // The player's jackpots of the machine `JackpotMachineRefresh` have changed, and the panel has to read
    // them again.
    bool RefreshJackpotFromGamesparks = false;
    std::string JackpotMachineRefresh;
};

// Left by the store for the screen beneath it, and for its own next visit.
struct LeftByStore {
    // Why and where the store was opened. They stay until it is opened again.
    std::string StoreEntryPoint, StoreEntryType;
    bool JustMadePurchase = false;
    bool ShowSaleBanner = false;  // whether the top bar shows a sale; stays, for the bars of the next scene
    // What the store looked like when the player last saw it. A new league or a new sale changes its offers.
    std::string StoreLastLeague;
    bool StoreWasRunningSale = false;
    Engine::Instant StoreLastSaleEnd;
};

}  // namespace Slots
