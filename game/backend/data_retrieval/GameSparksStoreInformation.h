/*
 * Keeps the coin store's layout as one shared record beside a flag for a running update, and
 * offers both through the store interface.
 */
#pragma once

#include "engine/object/Object.h"
#include "game/backend/data_retrieval/IStoreInformation.h"

namespace Services {
class GSData;
}

namespace Slots {

// Forward declarations are enough, because the header uses these types only behind pointers and
// references.
struct CustomizeStore;
struct SaleTimer;

class GameSparksStoreInformation : public IStoreInformation, public Engine::Object {
public:
    void RefreshStoreInformation() override;
    bool IsUpdating() const override { return _isUpdating; }

    std::string StoreTitle() const override;
    Engine::Instant NextStoreBonusCollectTime() const override;
    bool HasStoreBonus() const override;
    Engine::Instant GetSaleTimerBegin() const override;
    Engine::Instant GetSaleTimerEnd() const override;
    Engine::TimeSpan GetSaleTimeLeft() const override;
    bool IsSaleRunning() const override;

    std::shared_ptr<CustomizeStoreWindow> CustomizeWindow() const override;
    std::vector<std::shared_ptr<StoreProduct>> Products() const override;
    std::shared_ptr<Slots::Annuity> Annuity() const override;
    std::shared_ptr<Slots::StoreBonusCollect> StoreBonusCollect() const override;

private:
    void TakeLayout(const Services::GSData& scriptData);
    const SaleTimer* Sale() const;

    std::shared_ptr<CustomizeStore> _customizeStore;
    // Starts as false, so false alone doesn't tell a caller that a layout has been loaded.
    bool _isUpdating = false;
};

}  // namespace Slots
