#include "game/slot/SlotGame.h"

#include "game/features/FeatureFactory.h"
#include "game/slot/BonusController.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/IAssetLoader.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SpinController.h"

namespace Slots {

SlotGame::SlotGame() = default;
SlotGame::~SlotGame() = default;

void SlotGame::Initialize(const std::string& machineName, std::shared_ptr<SpinModel::MathModel> mathModel,
                          std::shared_ptr<SymbolMapCollection>) {
    _machineName = machineName;
    _mathModel = std::move(mathModel);
}
void SlotGame::EnterState(SlotStates) {}
void SlotGame::EnterSpinning() {}
void SlotGame::SetAssetLoader(IAssetLoader* assetLoader) { _assetLoader = assetLoader; }
std::string SlotGame::FaultOf(const SpinModel::SpinResult*) const { return {}; }
void SlotGame::ReceivedMessage(std::shared_ptr<SpinModel::SpinResult>, float, bool) {}
void SlotGame::AbandonSpin() {}
bool SlotGame::IsSpinning() const { return false; }

}  // namespace Slots
namespace Slots {  // until the reels are here
void SpinController::SpinReels() {}
}  // namespace Slots
