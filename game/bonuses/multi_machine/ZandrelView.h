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

// What is seen of the bonus beside its machines. It throws if the machine lacks a piece that it needs.
class ZandrelView {
public:
    ZandrelView(SlotGame& slotGame, ZandrelBonus& zandrelBonus, const ZandrelBonusConfig& config);
    ~ZandrelView();

    // Counts so many down, in the list itself, and shows what each machine still needs.
    void RefreshUpcomingMachineText(std::int32_t totalObservedWatermarks,
                                    SpinModel::Values<SpinModel::Int32>& watermarksNeededToActive);
    void ShowUpcomingMachines(std::size_t currentMachinePositionGroup);  // those of later groups
    ZandrelCollectionLinePool* CollectionLinePool() const { return _collectionLinePool.get(); }  // or none

    Engine::Ref<Engine::SceneObject> Background;
    Engine::Ref<ZandrelBonusBeginDialog> DialogBegin;
    Engine::Ref<ZandrelBonusEndDialog> DialogEnd;
    Engine::Ref<ZandrelBasicWipe> BasicTransition;
    std::vector<Engine::Ref<ZandrelUpcomingMachine>> UpcomingMachines;  // one for each group after the first
    Engine::Ref<ZandrelBonusWatermarkTracker> WatermarkTracker;         // or none

private:
    std::unique_ptr<ZandrelCollectionLinePool> _collectionLinePool;
};

}  // namespace Slots
