#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/object/Clock.h"
#include "engine/object/Event.h"

namespace Slots {

struct Annuity;
struct CustomizeStoreWindow;
struct StoreBonusCollect;
struct StoreProduct;

// The coin store's layout from the backend. Until one is loaded, pointers are null, lists and texts are
// empty, and times lie in the distant past.
class IStoreInformation {
public:
    virtual ~IStoreInformation() = default;

    Engine::Event<> OnStoreComplete;  // raised when a layout is loaded
    virtual void RefreshStoreInformation() = 0;
    virtual bool IsUpdating() const = 0;

    virtual std::string StoreTitle() const = 0;
    virtual Engine::Instant NextStoreBonusCollectTime() const = 0;
    virtual bool HasStoreBonus() const = 0;                 // whether free coins wait in the store now
    virtual Engine::Instant GetSaleTimerBegin() const = 0;  // `Engine::Instant{}` if there is no sale
    virtual Engine::Instant GetSaleTimerEnd() const = 0;
    virtual Engine::TimeSpan GetSaleTimeLeft() const = 0;  // negative after a sale
    virtual bool IsSaleRunning() const = 0;

    virtual std::shared_ptr<CustomizeStoreWindow> CustomizeWindow() const = 0;
    virtual std::vector<std::shared_ptr<StoreProduct>> Products() const = 0;
    virtual std::shared_ptr<Slots::Annuity> Annuity() const = 0;
    virtual std::shared_ptr<Slots::StoreBonusCollect> StoreBonusCollect() const = 0;
};

}  // namespace Slots
