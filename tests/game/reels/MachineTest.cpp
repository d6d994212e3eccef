#include "engine/storage/ResourceBundle.h"
#include "game/core/json/Record.h"
#include "game/reels/IReelManager.h"
#include "game/reels/ReelConfig.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/IAssetLoader.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/spin_service/model/MathModel.h"
#include "tests/support/GameFolders.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

class Loader : public Engine::Component, public IAssetLoader {};

// The machines of the game as they are authored, of which only the reels play.
class MachineTest : public Engine::ScreenTest, public testing::WithParamInterface<const char*> {
protected:
    MachineTest() {
        const std::string machine = GetParam();
        std::string bundle = machine;
        for (char& letter : bundle) letter = char(std::tolower(letter));
        for (const auto& entry : std::filesystem::recursive_directory_iterator("build/content/remote"))
            if (entry.is_regular_file() && entry.path().filename() == bundle)
                Engine::Resources::Mount(std::make_shared<Engine::ResourceBundle>(bundle, entry.path()));

        const Engine::ResourceFolder models("content/machines/" + machine);
        auto model = std::make_shared<SpinModel::MathModel>(
            FromJson<SpinModel::MathModel>(models.Read("models/base_game.json")));
        model->Evaluations.reset();

        Engine::SceneObject& host = Engine::TheScenes().Active().AddChild(machine);
        game = &host.Add<SlotGame>();
        game->SetAssetLoader(&host.Add<Loader>());
        game->Initialize(machine, model, nullptr);
        EXPECT_EQ(Engine::Content::Faults(), std::vector<std::string>());
    }

    const Engine::GameFolders folders;
    Engine::Ref<SlotGame> game;
};

TEST_P(MachineTest, Turns) {
    const auto picture = [&](const std::string& name) {
        Save(testing::TempDir() + "reels-" + GetParam() + "-" + name + ".png");
    };
    const auto& reels = game->ReelManager();
    Frames(2);
    picture("rest");
    reels->SpinReels(game->Config()->ReelConfig()->StartDelay(),
                     game->Config()->ReelConfig()->StaggerDelay());
    for (int i = 0; i < 300 && reels->Spinning(); ++i) {
        if (i == 30) reels->AllowedToFinish({1, 2, 3, 4, 5}, 0.5f);
        Frames(1);
        if (i < 200 && i % 4 == 0) picture(fmt::format("{:03}", i));
    }
    EXPECT_FALSE(reels->Spinning());
    EXPECT_EQ(reels->GetVisibleReelWindow(), reels->GetReelWindowFromStops({1, 2, 3, 4, 5}));
    for (Symbol* symbol : reels->GetVisibleSymbols())
        if (symbol->ReelWindowIndex() == 2)
            symbol->InvokeActiveAwarding();
        else
            symbol->InvokeInactiveAwarding();
    Frames(12);
    picture("win");
}

INSTANTIATE_TEST_SUITE_P(Machines, MachineTest, testing::Values("HarbourLights", "PearlDivers"));

}  // namespace
}  // namespace Slots
