/*
 * Plays the reels of a real machine with its authored content, one test for each name from
 * PlayableMachines. SetUp mounts the trimmed configuration and the built bundles, reads the base
 * game model and starts a SlotGame in the active scene. The test then spins to fixed stops,
 * compares the visible window with the strips and puts the symbols into their awarding states.
 * Machines that depend on their scene or their wins are skipped before Initialize. The content
 * paths are relative, so the tests must run from the directory that holds them.
 */
#include "engine/animation/Animator.h"
#include "engine/storage/ResourceBundle.h"
#include "game/core/json/Record.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/IReelManager.h"
#include "game/reels/ReelConfig.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/spin_service/model/MathModel.h"
#include "tests/support/GameFolders.h"
#include "tests/support/PlayableMachines.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

class Loader : public Engine::Component, public IAssetLoader {};

// Hides the features and bonuses of a machine's configuration, because they need the machine's scene. It has
// to be mounted first, so that its configuration is found first.
class ReelsOnly : public Engine::ResourceSource {
public:
    // Trims the configuration once and keeps the text in memory. A configuration without a
    // SlotGameConfig member throws here, while erasing a member that the machine does not have
    // changes nothing.
    explicit ReelsOnly(const Engine::ResourceFolder& machine) : ResourceSource("reels only") {
        auto written = Engine::Content::Parse(machine.Read(kPath), kPath);
        for (const char* member : {"featureConfigs", "bonusConfigs"})
            written.at("SlotGameConfig").as_object().erase(member);
        _config = boost::json::serialize(written);
        Add(kPath);
    }
    // The name can be ignored, because kPath is the only resource that the constructor adds.
    std::string Read(const std::string&) const override { return _config; }

private:
    static constexpr const char* kPath = "data/SlotGameConfig.json";
    std::string _config;
};

// Tests the reels of all machines of the game, with the authored content.
class MachineTest : public Engine::ScreenTest, public testing::WithParamInterface<std::string> {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        const std::string machine = GetParam();
        const Engine::ResourceFolder models("content/machines/" + machine);
        Engine::Resources::Mount(std::make_shared<ReelsOnly>(models));
        std::string bundle = machine;
        // The content folder, the scene object and the asset use the machine's name as it stands,
        // but the bundle file has it in lower case.
        for (char& letter : bundle) letter = char(std::tolower(letter));
        for (const auto& entry : std::filesystem::recursive_directory_iterator("build/content/remote")) {
            const std::string name = entry.path().filename();
            if (entry.is_regular_file() && (name == bundle || name.starts_with("audio")))
                Engine::Resources::Mount(std::make_shared<Engine::ResourceBundle>(name, entry.path()));
        }

        auto model = std::make_shared<SpinModel::MathModel>(
            FromJson<SpinModel::MathModel>(models.Read("models/base_game.json")));
        model->Evaluations.reset();

        Engine::SceneObject& host = Engine::TheScenes().Active().AddChild(machine);
        game = &host.Add<SlotGame>();
        game->SetAssetLoader(&host.Add<Loader>());
        const auto config = game->AssetLoader()->LoadAsset<SlotGameConfig>(machine, "SlotGameConfig");
        // Skipping returns from SetUp, and GoogleTest then leaves out the test body, so the test
        // never sees a game that was not initialized.
        if (config->DisableSlotGameGenerator() || config->CascadingReelWindowConfig())
            GTEST_SKIP() << "its reels need its scene or its wins: game_machines_test plays them";
        game->Initialize(machine, model, nullptr);
        EXPECT_EQ(Engine::Content::Faults(), std::vector<std::string>());
    }

    const Engine::GameFolders folders;
    Engine::Ref<SlotGame> game;
};

// Also saves pictures of each machine.
TEST_P(MachineTest, TurnsAndShowsWhatItHasWon) {
    const auto picture = [&](const char* moment) {
        Save(testing::TempDir() + "reels-" + GetParam() + "-" + moment + ".png");
    };
    const auto& reels = game->ReelManager();
    const ReelConfig& config = *game->Config()->ReelConfig();
    Frames(2);
    picture("at-rest");

    reels->SpinReels(config.StartDelay(), config.StaggerDelay());
    Frames(26);
    picture("start");
    reels->AllowedToFinish({1, 2, 3, 4, 5}, 0.4f);
    Frames(74);
    picture("landing");
    // The wait is bounded, so reels that never come to rest lead to a comparison instead of a test
    // that hangs.
    for (int i = 0; i < 300 && reels->Spinning(); ++i) Frames(1);
    EXPECT_EQ(reels->GetVisibleReelWindow(), reels->GetReelWindowFromStops({1, 2, 3, 4, 5}));

    // Each symbol must have a presentation with all states, or it would not be visible.
    for (Symbol* symbol : reels->GetVisibleSymbols()) {
        ASSERT_TRUE(symbol->SymbolPresentation()) << symbol->ReelStripName();
        const auto* animator = symbol->Get<Engine::Animator>();
        for (const char* state : {"Idle", "Landing", "Awarding_Active", "Awarding_Inactive"})
            EXPECT_TRUE(animator->HasState(state)) << symbol->ReelStripName() << ": " << state;
        // The index counts the buffer rows too: with one buffer row above three visible rows, 2 is
        // the middle visible row. That row shows the active state and the others the inactive one,
        // so the last picture has both.
        symbol->ReelWindowIndex() == 2 ? symbol->InvokeActiveAwarding() : symbol->InvokeInactiveAwarding();
    }
    Frames(12);
    picture("win");
}

INSTANTIATE_TEST_SUITE_P(Machines, MachineTest, testing::ValuesIn(PlayableMachines()));

}  // namespace
}  // namespace Slots
