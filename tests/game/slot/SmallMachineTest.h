#pragma once

#include "game/reels/IReelManager.h"
#include "game/reels/MathModelRepository.h"
#include "game/slot/SlotGod.h"
#include "game/spin_service/model/MathModel.h"
#include "game/state/BasicGameInfo.h"
#include "tests/game/slot/MachineFakes.h"
#include "tests/support/GameFolders.h"
#include "tests/support/WorldTest.h"

namespace Slots {

// A machine with five reels of two visible rows. Their symbols are "x" and "S"; a '-' in `reels` stands for a
// reel without "S".
class SmallMachineTest : public Engine::WorldTest {
protected:
    SmallMachineTest() { TheGameInfo() = BasicGameInfo(); }  // an earlier test may have changed it

    void Build(const std::string& moreConfig = R"("symbolSortingDelta": 1)") {
        Write("data",
              R"({"SlotGameConfig": {
            "reelConfig": {"spinSpeed": 1500, "spinTime": 0.5},
            "reelWindowConfig": {"reelLayouts": [
                {"symbolHeight": 100, "visibleSymbols": 2}, {"symbolHeight": 100, "visibleSymbols": 2},
                {"symbolHeight": 100, "visibleSymbols": 2}, {"symbolHeight": 100, "visibleSymbols": 2},
                {"symbolHeight": 100, "visibleSymbols": 2}]}, )" +
                  moreConfig + "}}",
              "SlotGameConfig");
        Engine::SceneObject& scene =
            Place(R"({"SlotGod": {"slotGameTemplate": "Machine"}, "FakeAssetLoader": {},
            "children": {"Machine": {"off": true, "AnticipationManager": {}, "VisualsManager": {},
                                     "SlotGame": {"anticipationManager": "Machine", "visualsManager": "Machine"}}}})");
        EXPECT_EQ(Engine::Content::Faults(), std::vector<std::string>());

        auto mathModel = std::make_shared<SpinModel::MathModel>();
        mathModel->Id = "Test.Base.1";
        mathModel->SymbolDetails.emplace()["S"] = std::make_shared<SpinModel::SymbolDetail>();
        (*mathModel->SymbolDetails)["S"]->SymbolType = "scatter";
        auto reelSet = std::make_shared<SpinModel::WeightedReelSet>();
        reelSet->Name = "Set";
        reelSet->ReelStrips.emplace();
        for (const char reel : reels)
            reelSet->ReelStrips->push_back(reel == '-'
                                               ? std::vector<std::string>(6, "x")
                                               : std::vector<std::string>{"x", "x", "S", "x", "S", "S"});
        mathModel->ReelSets = {{reelSet}};
        MathModelRepository::Reset();
        MathModelRepository::AddMathModel("Test", "Test.Base.1", mathModel);

        god = scene.Get<SlotGod>();
        god->Initialize();
        god->SetAssetLoader(scene.Get<FakeAssetLoader>());
        god->LoadInitialSlotGame("Test", mathModel);
        game = god->CurrentSlotGame();
        Engine::LoggedProblems().clear();  // the machine has no graphics, which is logged
    }

    // Each character describes a reel: '0' shows no "S", '1' one in the lower row, 'u' one in the upper row,
    // and '2' one in both.
    static std::shared_ptr<SpinModel::SpinResult> Result(const std::string& symbols) {
        auto result = std::make_shared<SpinModel::SpinResult>();
        result->ReelSetName = "Set";
        result->InitialReelStops.emplace();
        for (const char count : symbols)
            result->InitialReelStops->push_back(count == '1' ? 1 : count == 'u' ? 5 : count == '2' ? 4 : 0);
        return result;
    }

    const Engine::GameFolders folders;
    std::string reels = "SSSSS";
    SlotGod* god = nullptr;
    SlotGame* game = nullptr;
};

}  // namespace Slots
