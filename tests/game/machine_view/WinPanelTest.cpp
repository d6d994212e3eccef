/*
 * Drives the win panel and the results text on a small test machine and checks the number shown,
 * the looping count-up sound and the motion of the text as frames go by. The panel tests first
 * call BuildPanel, which sets the win tiers, writes and loads the audio events and places the
 * panel; until then the panel pointer is null. They then call the panel, advance frames and read
 * the scene through Number() and the audio manager through Sounding().
 */
#include "engine/ui/Label.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/machine_view/LastWinController.h"
#include "game/machine_view/ResultsTextController.h"
#include "game/state/BasicGameInfo.h"
#include "game/state/GameState.h"
#include "tests/game/slot/SmallMachineTest.h"

namespace Slots {
namespace {

// The tests of the win panel. The bet is 10 coins.
class WinPanelTest : public SmallMachineTest {
protected:
    // Each character of sizes authors one looping rollup event, so "ac" leaves the middle size
    // without a sound. With the bet of 10 the ratios put the medium tier at 20 coins and the big
    // tier at 100.
    void BuildPanel(const std::string& sizes) {
        TheGameState().SetCurrentTheme("Test");
        TheGameInfo().mediumWinMinRatio = 2, TheGameInfo().bigWinMinRatio = 10;
        TheGameInfo().megaWinMinRatio = 20, TheGameInfo().epicWinMinRatio = 50;
        Build();
        god->SetMachineConfigMessage(
            std::make_shared<MachineConfigMessage>(MachineConfigMessage{.AvailableBets = {10}}));
        std::string events;
        for (const char size : sizes)
            events += std::string(events.empty() ? "" : ", ") + R"("tkrn_mx_stingers_Test_)" + size +
                      R"(_rollup_event": {"style": "LoopedSFX", "loops": true, "audioClip": "counting"})";
        const std::string set = Write("data", R"({"AudioEventSet": {"AudioEvents": {)" + events + "}}}");
        Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>("build/content/game"));
        AudioManager::Instance()->LoadAudioEventSet(Engine::Content::FindData<AudioEventSet>(set));
        panel = Engine::Content::Place("WinPanel").Get<LastWinController>();
    }

    std::string Number() const { return panel->Host().Find("Number")->Get<Engine::Label>()->Text(); }
    // Joins the letters of the loops that play right now, so an empty text means silence and two
    // letters would reveal overlapping loops.
    std::string Sounding() const {
        std::string sounds;
        for (const std::string size : {"a", "b", "c"})
            if (AudioManager::Instance()->IsLoopedSFXPlaying("tkrn_mx_stingers_Test_" + size +
                                                             "_rollup_event"))
                sounds += size;
        return sounds;
    }

    LastWinController* panel = nullptr;
};

TEST_F(WinPanelTest, CountsOnFromTheTotal) {
    BuildPanel("");
    Frames(1);
    EXPECT_EQ(panel->Host().Find("Title")->Get<Engine::Label>()->Text(), "WIN");
    panel->CountLastWin(1000);
    Frames(60);
    EXPECT_NE(Number(), "1,000");
    Frames(65);
    EXPECT_EQ(Number(), "1,000");
    // The added win counts on from the number on show, so the label must still read 1,000 directly
    // after the call.
    panel->IncrementTotalWin(500);
    EXPECT_EQ(Number(), "1,000");
    Frames(125);
    EXPECT_EQ(Number(), "1,500");
    panel->CountLastWin(0);
    EXPECT_EQ(Number(), "");
    panel->MultiplyTotalWin(3);  // the earlier wins still count
    Frames(125);
    EXPECT_EQ(Number(), "4,500");
    panel->CountLastWin(0);
    panel->CountTotalWin(4500);  // a new win with the same amount by chance
    Frames(60);
    panel->CountTotalWin(4500);  // called again while the panel still counts
    // The 60 frames before the repeated call and these 65 make up the 125 that a full count is
    // given above, so the repeat must not start the count over.
    Frames(65);
    EXPECT_EQ(Number(), "4,500");
    panel->CountTotalWin(9000);
    // A zero must also end a count that is under way: 60 frames later no leftover step may have
    // written to the label.
    panel->UpdateLastWin(0);
    Frames(60);
    EXPECT_EQ(Number(), "");
}

TEST_F(WinPanelTest, SoundsAsGreatAsTheWin) {
    // The win is measured against the bet of 10: 10 coins take a, 20 reach ratio 2 and take b, 100
    // reach ratio 10 and take c, and 1000 still take c. A size without an event stays silent
    // instead of borrowing a smaller one, as a win of 100 with only a shows.
    const struct {
        const char* authored;
        std::int64_t win;
        const char* sounds;
    } cases[] = {{"abc", 10, "a"}, {"abc", 20, "b"}, {"abc", 100, "c"}, {"abc", 1000, "c"},
                 {"a", 10, "a"},   {"a", 100, ""},   {"", 10, ""}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.authored + std::to_string(c.win));
        Engine::TheWorld().Reset();
        BuildPanel(c.authored);
        // The 5000 would rank as the greatest size, so the sounds expected below show that only
        // the added win decides.
        panel->UpdateLastWin(5000);
        panel->IncrementTotalWin(c.win);
        EXPECT_EQ(Sounding(), c.sounds);
        Frames(150);
        EXPECT_EQ(Sounding(), "");
    }
}

TEST_F(WinPanelTest, ASpinsWinRisesAndFades) {
    Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>("build/content/game"));
    Engine::SceneObject& text = Engine::Content::Place("ResultsText");
    // At 60 frames a second the text takes 132 frames. The waits are 52 and 92 frames, 144
    // together, so the second look comes after the end.
    const float start = text.place.position.y, seconds = 2.2f;
    // The second pass compares with the same start and full alpha, so the text must begin anew
    // after it has risen and faded.
    for (int spin = 0; spin < 2; ++spin) {
        text.Get<ResultsTextController>()->ShowSpinResultsText("+1,250");
        Frames(int(seconds * 60 * 0.4f));
        EXPECT_GT(text.place.position.y, start + 8);
        EXPECT_EQ(text.Get<Engine::Label>()->Alpha(), 1);
        Frames(int(seconds * 60 * 0.7f));
        EXPECT_NEAR(text.place.position.y, start + 27, 1);
        EXPECT_EQ(text.Get<Engine::Label>()->Alpha(), 0);
    }
}

}  // namespace
}  // namespace Slots
