#include "game/slot/paylines/PaylineManager.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/IReelManager.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/paylines/AllWaysConfig.h"
#include "game/slot/paylines/PaylineControllerBase.h"
#include "game/slot/paylines/PaylineSkittle.h"
#include "game/slot/paylines/PaylinesConfig.h"

// How the manager is built, and the cells and markers that it keeps. PaylineManagerCycles.cpp and
// PaylineManagerDrawing.cpp show the wins.
namespace Slots {

using Engine::Component;
DESCRIBED(PaylineManager, Component);

PaylineManager* PaylineManager::Attach(Engine::SceneObject& go, SlotGame* slotGame) {
    auto& manager = go.Add<PaylineManager>();
    manager._slotGame = slotGame;
    manager.Initialize();
    return &manager;
}

void PaylineManager::Initialize(const std::vector<std::shared_ptr<ReelLayoutConfig>>& reelsLayoutData,
                                std::shared_ptr<SpinModel::PaylineEvaluation> paylineEvaluation,
                                float defaultCycleTime) {
    _defaultCycleTime = defaultCycleTime;
    _paylineEvaluation = std::move(paylineEvaluation);
    if (const auto& config = _slotGame->Config()->PaylinesConfig()) _paylineStroke = config->PaylineStroke();
    LoadController();
    // A machine that pays in two ways calls this twice.
    if (Children().empty()) BuildIndicators(reelsLayoutData);
}

void PaylineManager::LoadController() {
    if (_paylineController) Engine::Destroy(&_paylineController->Host());
    const std::string& machine = _slotGame->MachineName();
    const auto* original = _slotGame->AssetLoader()->LoadComponent<PaylineControllerBase>(
        machine, machine + "/Paylines/Prefabs/PaylineController", true, false);
    _paylineController = original ? &Engine::Content::Copy(*original, &Host()) : nullptr;
    if (_paylineController) _paylineController->Initialize(_slotGame, _defaultCycleTime);
}

void PaylineManager::BuildIndicators(const std::vector<std::shared_ptr<ReelLayoutConfig>>& reelsLayoutData) {
    const SlotGameConfig& config = *_slotGame->Config();
    const PaylineIndicator* original = nullptr;
    if (config.PaylinesConfig()) original = config.PaylinesConfig()->PaylineIndicator();
    if (config.AllWaysConfig()) original = config.AllWaysConfig()->PaylineIndicator();
    if (!original)
        return Engine::LogWarning(
            "PaylineManager: the machine has no valid indicator template; its wins "
            "will not be shown");

    Engine::SceneObject& container = Host().AddChild("PaylineIndicatorContainer");
    int number = 0;
    std::vector<std::uint32_t> heights;
    for (const auto& layout : reelsLayoutData) heights.push_back(layout->VisibleSymbols());
    if (heights.empty())  // cascading reels have no layouts
        for (const auto& reel : _slotGame->ReelManager()->Children()) heights.push_back(reel->SymbolHeight());
    for (const std::uint32_t height : heights)
        for (std::uint32_t row = 0; row < height; ++row) {
            PaylineIndicator& indicator = Engine::Content::Copy(*original, &container);
            indicator.Host().SetName("PaylineIndicator_" + std::to_string(number++));
            indicator.Initialize(_slotGame);
        }
}

// ---- Times ----

void PaylineManager::SetCycleTime(float seconds) {
    _cycleTime = seconds;
    if (_paylineController) _paylineController->SetCycleTime(seconds);
}
void PaylineManager::ResetCycleTime() {
    _cycleTime = _defaultCycleTime;
    if (_paylineController) _paylineController->ResetCycleTime();
}
void PaylineManager::SetShowAllPaylinesTime(float seconds) {
    _showAllPaylinesTime = seconds;
    if (_paylineController) _paylineController->SetShowAllPaylinesTime(seconds);
}

// ---- Cells and markers ----

int PaylineManager::GetChildIndexFromReelRow(int idxReel, int idxRow) const {
    int index = idxRow;
    for (int reel = 0; reel < idxReel; ++reel)
        index += int(_slotGame->ReelManager()->GetReel(reel)->SymbolHeight());
    return index;
}

PaylineIndicator* PaylineManager::GetPaylineIndicator(int idxReel, int idxRow) const {
    const auto index = std::size_t(GetChildIndexFromReelRow(idxReel, idxRow));
    return index < Children().size() ? Children()[index].Get() : nullptr;
}

void PaylineManager::AddSkittle(PaylineSkittle* skittle) {
    if (skittle) _skittles.emplace_back(skittle);
}

PaylineSkittle* PaylineManager::GetSkittleByIndex(int paylineIndex) const {
    for (const auto& skittle : _skittles)
        if (skittle && skittle->Index() == paylineIndex) return skittle;
    return nullptr;
}

}  // namespace Slots
