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

// How the backend lays out the coin store. Before a layout has come, everything is none, empty or long ago.
class IStoreInformation {
public:
    virtual ~IStoreInformation() = default;

    Engine::Event<> OnStoreComplete;  // a layout has come
    virtual void RefreshStoreInformation() = 0;
    virtual bool IsUpdating() const = 0;

    virtual std::string StoreTitle() const = 0;
    virtual Engine::Instant NextStoreBonusCollectTime() const = 0;
    virtual Engine::Instant GetSaleTimerBegin() const = 0;  // without a sale: the very first moment
    virtual Engine::Instant GetSaleTimerEnd() const = 0;
    virtual Engine::TimeSpan GetSaleTimeLeft() const = 0;  // below 0 after a sale
    virtual bool IsSaleRunning() const = 0;

    virtual std::shared_ptr<CustomizeStoreWindow> CustomizeWindow() const = 0;
    virtual std::vector<std::shared_ptr<StoreProduct>> Products() const = 0;
    virtual std::shared_ptr<Slots::Annuity> Annuity() const = 0;
    virtual std::shared_ptr<Slots::StoreBonusCollect> StoreBonusCollect() const = 0;
};

}  // namespace Slots
