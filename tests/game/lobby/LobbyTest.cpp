#include <algorithm>

#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/RecyclingList.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/lobby/LobbyDeepLinkDelegate.h"
#include "game/lobby/preview/PreviewWindowController.h"
#include "game/lobby/tiles/LobbyTileScrollController.h"
#include "game/startup/state/GameState.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;
using Services::Fault;

class LobbyTest : public GameTest {
protected:
    LobbyTest() { ExpectLobby(); }

    static void ExpectLobby() {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
    }
    static void PlayOnce(const std::string& machine) {
        Press(machine);
        WaitForScene(machine);
        WaitUntilIdle();
        const std::int64_t before = Backend().CoinsInBook();
        Press("SpinButton");
        WaitUntilIdle();
        EXPECT_NE(Backend().CoinsInBook(), before);
        Press("BackButton");
        ExpectLobby();
    }
    static bool IsFavorite(const char* machine) {
        return ExternalDataRepository::Instance()
            .LobbyInformation()
            .GetMachineInformation(machine)
            ->Favorite();
    }
    static bool HasWindow() { return Engine::TheWorld().FindComponent<PreviewWindowController>(); }
};

TEST_F(LobbyTest, HasMusicOfItsOwn) {
    const auto isPlaying = [] { return AudioManager::Instance()->IsMusicPlaying("Music_Lobby_event"); };
    EXPECT_TRUE(isPlaying());
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
    Engine::Driver::Seconds(3);
    EXPECT_FALSE(isPlaying());
    Press("BackButton");
    ExpectLobby();
    Engine::Driver::Seconds(1);
    EXPECT_TRUE(isPlaying());
}

TEST_F(LobbyTest, LeadsIntoMachinesAndBack) {
    for (const char* machine : {"HarbourLights", "PearlDivers", "HarbourLights"}) PlayOnce(machine);
}

// ---- The backend does not open the lobby ----

class ClosedLobbyTest : public GameTest {
protected:
    static std::int32_t NumberOfMachines() {
        return ExternalDataRepository::Instance().LobbyInformation().AllMachineCount();
    }
    static void Refuse(int times) {
        for (int i = 0; i < times; ++i) Backend().SetFault("EnterLobby", {Fault::kRefuse});
    }
};

TEST_F(ClosedLobbyTest, AsksAgainUnseen) {
    Refuse(1);
    WaitForScene("Lobby HUD");
    EXPECT_EQ(NumberOfMachines(), 0);
    WaitUntilIdle();
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
}

TEST_F(ClosedLobbyTest, TellsThePlayerAndLoadsAnew) {
    Refuse(3);  // while loading, and then the strip and the greeting
    WaitForScene("Lobby HUD");
    EXPECT_EQ(TextOf("TitleText"), "Cannot Connect To Server (21)");
    Press("OkayButton");
    WaitForScene("LoadingView");
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    EXPECT_GT(NumberOfMachines(), 0);
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    WaitUntilIdle();
}

// ---- Whatever goes wrong on the way in, the player stays in a lobby that works ----

struct Obstacle {
    const char* request;
    Fault fault;
};
class RefusedEntryTest : public LobbyTest, public testing::WithParamInterface<Obstacle> {};

TEST_P(RefusedEntryTest, EndsInTheLobby) {
    Backend().SetFault(GetParam().request, GetParam().fault);
    Press("HarbourLights");
    WaitUntil([] { return HasWindow(); }, "the loading window is there");
    WaitUntil([] { return !HasWindow(); }, "the loading window has gone", 90);
    if (Engine::TheScenes().IsLoaded("HarbourLights")) {  // it could be entered all the same
        WaitUntilIdle();
        Press("BackButton");
    }
    ExpectLobby();
    PlayOnce("HarbourLights");
}

INSTANTIATE_TEST_SUITE_P(Lobby, RefusedEntryTest,
                         testing::Values(Obstacle{"EnterMachine", {Fault::kRefuse}},
                                         Obstacle{"EnterMachine", {Fault::kSilent}},
                                         Obstacle{"EnterMachine", {Fault::kBroken}},
                                         Obstacle{"EnterMachine", {Fault::kLate, 6}},
                                         Obstacle{"GetMachineConfig", {Fault::kRefuse}},
                                         Obstacle{"GetMachineConfig", {Fault::kLate, 6}}));

// ---- What the lobby sends, it sends once ----

TEST_F(LobbyTest, GivesItsFreeCoinsOnce) {
    const std::int64_t before = Backend().CoinsInBook();
    Backend().SetFault("CollectLobbyCoins", {Fault::kLate, 3});
    Press("CollectButton");
    EXPECT_FALSE(Engine::TheWorld().Find("CollectButton"));  // nothing is left to press
    Engine::Driver::Seconds(6);
    ExpectLobby();
    const std::int64_t after = Backend().CoinsInBook();
    EXPECT_GT(after, before);
    Engine::Driver::Seconds(1);
    EXPECT_EQ(TextOf("Countdown").substr(0, 5), "00:59");

    Engine::Driver::Seconds(3600);
    Press("CollectButton");
    Engine::Driver::Seconds(3);
    ExpectLobby();
    EXPECT_GT(Backend().CoinsInBook(), after);
}

TEST_F(LobbyTest, OffersFreeCoinsAgainIfTheBackendFails) {
    Backend().SetFault("CollectLobbyCoins", {Fault::kRefuse});
    Press("CollectButton");
    Engine::Driver::Seconds(2);
    const std::int64_t before = Backend().CoinsInBook();
    Press("CollectButton");
    Engine::Driver::Seconds(3);
    ExpectLobby();
    EXPECT_GT(Backend().CoinsInBook(), before);
}

TEST_F(LobbyTest, KeepsFavouritesWithTheBackend) {
    Press("FavoritesTab");  // there are none: it explains them
    EXPECT_EQ(TextOf("TitleText"), "Favourites");
    WaitUntilIdle();

    Backend().SetFault("ToggleFavoriteMachine", {Fault::kRefuse});
    Press("LobbyTile/FavoriteDisplay");
    WaitUntilIdle();
    EXPECT_FALSE(IsFavorite("HarbourLights") || IsFavorite("PearlDivers"));

    Backend().SetFault("ToggleFavoriteMachine", {Fault::kLate, 2});
    Press("LobbyTile/FavoriteDisplay");
    Press("LobbyTile/FavoriteDisplay");  // while the first press is on its way
    WaitUntilIdle();
    EXPECT_TRUE(IsFavorite("HarbourLights") != IsFavorite("PearlDivers"));

    Press("FavoritesTab");
    Engine::Driver::Seconds(1);
    const auto* strip = Engine::TheWorld().FindComponent<Engine::RecyclingList>();
    ASSERT_TRUE(strip);
    EXPECT_EQ(strip->NumberOfCells(), 1);
}

// ---- What comes from outside ----

TEST_F(LobbyTest, FollowsLinksToItsOwnMachinesAlone) {
    auto& links = *Engine::TheWorld().FindComponent<LobbyDeepLinkDelegate>();
    DeepLinkData link;
    link.DeepLinkNavigationLocation = DeepLinkNavigationLocation::machine;
    for (const char* id : {"", "../../secrets", "harbourlights", "NoSuchMachine"}) {
        link.ParameterStrings["id"] = id;
        links.OnDeepLinkNavigationAction(link);
        EXPECT_FALSE(HasWindow()) << id;
    }
    link.ParameterStrings["id"] = "PearlDivers";
    links.OnDeepLinkNavigationAction(link);
    Press("PlayButton");
    WaitForScene("PearlDivers");
    WaitUntilIdle();
}

TEST_F(LobbyTest, PromisesMachinesThatAreNotThereYet) {
    Press("KrakensVault");
    EXPECT_EQ(TextOf("TitleText"), "Coming Soon");
    Press("CloseButton");
    Frames(2);
    EXPECT_FALSE(Engine::TheWorld().Find("ComingSoonWindow"));
    PlayOnce("PearlDivers");
}

}  // namespace
}  // namespace Slots
