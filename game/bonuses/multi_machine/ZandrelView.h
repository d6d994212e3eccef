#pragma once

#include <memory>
#include <vector>

#include "game/bonuses/multi_machine/ZandrelDialogs.h"
#include "game/bonuses/multi_machine/ZandrelPanels.h"
#include "game/spin_service/model/SpinModel.h"

namespace Slots {

class ZandrelBonus;
class ZandrelBonusConfig;
class ZandrelCollectionLinePool;

// What the bonus shows besides its machines. The constructor throws if the machine lacks a piece that is
// needed.
class ZandrelView {
public:
    ZandrelView(SlotGame& slotGame, ZandrelBonus& zandrelBonus, const ZandrelBonusConfig& config);
    ~ZandrelView();

    // Subtracts the observed watermarks from the given list, and shows what each machine still needs.
    void RefreshUpcomingMachineText(std::int32_t totalObservedWatermarks,
                                    SpinModel::Values<SpinModel::Int32>& watermarksNeededToActive);
    void ShowUpcomingMachines(std::size_t currentMachinePositionGroup);  // shows the panels of later groups
    ZandrelCollectionLinePool* CollectionLinePool() const { return _collectionLinePool.get(); }  // or null

    Engine::Ref<Engine::SceneObject> Background;
    Engine::Ref<ZandrelBonusBeginDialog> DialogBegin;
    Engine::Ref<ZandrelBonusEndDialog> DialogEnd;
    Engine::Ref<ZandrelBasicWipe> BasicTransition;
    std::vector<Engine::Ref<ZandrelUpcomingMachine>> UpcomingMachines;  // one for each group after the first
    Engine::Ref<ZandrelBonusWatermarkTracker> WatermarkTracker;         // may be null

private:
    std::unique_ptr<ZandrelCollectionLinePool> _collectionLinePool;
};

}  // namespace Slots
