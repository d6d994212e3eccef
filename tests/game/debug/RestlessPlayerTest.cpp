/*
 * Lets RestlessPlayer play from a fixed seed and expects no exception, then breaks the game on
 * purpose to show that the player notices. The first suite differs by seed and level; the other
 * tests use Play(0), which still makes the checks.
 */
#include "game/debug/RestlessPlayer.h"

#include <gmock/gmock.h>

#include "game/audio/AudioManager.h"
#include "game/state/GameState.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

// An empty level is handed on to GameTest as it is, so seed 1 plays without asking for a level.
struct Player {
    std::uint32_t seed;
    std::optional<int> level;
};

// Plays with a few seeds, for every commit. The tool tools/restless plays with many.
class RestlessPlayerTest : public GameTest, public testing::WithParamInterface<Player> {
protected:
    RestlessPlayerTest() : GameTest(GetParam().level) {}
};
INSTANTIATE_TEST_SUITE_P(Seeds, RestlessPlayerTest,
                         testing::Values(Player{1, {}}, Player{2, 4}, Player{3, 100}),
                         [](const auto& info) { return "Seed" + std::to_string(info.param.seed); });

TEST_P(RestlessPlayerTest, BreaksNothing) { RestlessPlayer(GetParam().seed).Play(200); }

using RestlessEyesTest = GameTest;

TEST_F(RestlessEyesTest, SeeAWalletThatIsNotTheAccount) {
    Engine::Driver::WaitForScene("Lobby HUD");
    Engine::Driver::WaitUntilIdle();
    // Adds a coin in the game's state without any booking, so wallet and account differ by one.
    TheGameState().w->AddCoins(1);
    EXPECT_THAT([] { RestlessPlayer(1).Play(0); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("wallet")));
}

// The lobby's music is kept playing in a machine.
TEST_F(RestlessEyesTest, HearMusicThatHasOutlivedItsScene) {
    Engine::Driver::WaitForScene("Lobby HUD");
    Engine::Driver::WaitUntilIdle();
    RestlessPlayer player(1);
    // Must pass without a complaint while the lobby's music is where it belongs. The same player
    // then has to object in the machine.
    player.Play(0);
    Engine::Driver::Press("HarbourLights");
    Engine::Driver::WaitForScene("HarbourLights");
    Engine::Driver::WaitUntilIdle();
    AudioManager::Instance()->MusicStop();
    // Asserted, because without this music playing the complaint expected below could not come.
    ASSERT_TRUE(AudioManager::Instance()->TriggerMusic("Music_Lobby_event"));
    EXPECT_THAT([&] { player.Play(0); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("Music_Lobby_event")));
}

}  // namespace
}  // namespace Slots
