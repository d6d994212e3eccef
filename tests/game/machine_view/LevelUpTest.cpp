/*
 * Opens the level-up prompt with chosen rewards and checks its texts, its fireworks and that
 * closing it calls the callback a single time.
 */
#include "game/machine_view/LevelUpScript.h"

#include <gmock/gmock.h>

#include "game/state/player/LevelInfo.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "tests/game/ui/dialogs/DialogTest.h"

namespace Slots {
namespace {

using testing::ElementsAre;

class LevelUpTest : public DialogTest {
protected:
    void Open(const LevelInfo& info) {
        Overlays::ShowLevelUpPrompt(12, std::make_shared<LevelInfo>(info), [this] { ++_finished; });
        Zoom();
    }
    std::vector<std::string> Rewards() {
        std::vector<std::string> shown;
        // Rows that are switched off are skipped, so the result holds just the rewards that the
        // player sees.
        for (const auto& row : Find("RewardList").GetAllInChildren<Engine::Label>())
            if (row->Host().IsActiveInHierarchy()) shown.push_back(row->Text());
        return shown;
    }
    int _finished = 0;
};

TEST_F(LevelUpTest, TellsWhatTheLevelBringsAndGoesOnOnce) {
    LevelInfo info;
    info.coinsEarned = 25'000;
    info.keysEarned = 1;
    info.maxBetIncreased = info.machineUnlocked = true;
    Open(info);
    EXPECT_EQ(TextOf("LevelNumberText"), "12");
    EXPECT_THAT(Rewards(), ElementsAre("25,000", "Higher bets!", "1", "A new machine is open!"));
    Seconds(1);
    EXPECT_TRUE(Manager().Views()->Find("Fireworks"));
    EXPECT_EQ(_finished, 0);

    Press("CloseButton");
    // The back key arrives while the prompt is already closing and must not finish it a second
    // time.
    PressBack();
    Zoom();
    EXPECT_EQ(_finished, 1);
    EXPECT_EQ(Heard(), "LevelUpScript opens, leaves by close, gone by close, ");
    EXPECT_FALSE(Manager().Views()->Find("Fireworks"));
}

TEST_F(LevelUpTest, ALevelWithoutRewardsIsCelebratedAllTheSame) {
    Open({});
    EXPECT_THAT(Rewards(), ElementsAre());
    // Multiplying reveals the order of the callbacks: the one from Open makes 1 of 0, then this
    // one makes 10. The reverse order would end at 1.
    Top<LevelUpScript>().CallActionOnPromptDismissed([this] { _finished *= 10; });
    PressBack();
    Zoom();
    EXPECT_EQ(_finished, 10);
    EXPECT_FALSE(Manager().ShowingOverlay());
}

}  // namespace
}  // namespace Slots
