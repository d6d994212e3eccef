#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/state/DateTimeUtilities.h"

namespace Slots {

// Settings of an older store. The times of the sale follow the present store's layout; nothing reads the
// other members any more.
class StoreConfig {
public:
    // These use the backend's clock.
    Engine::Instant GetSaleTimerBegin() const { return _begin.GetDateTime(SaleTimerStart); }
    Engine::Instant GetSaleTimerEnd() const { return _end.GetDateTime(SaleTimerEnd); }
    Engine::TimeSpan GetSaleTimeLeft() const;  // negative after a sale
    bool IsSaleRunning() const;

    std::string SaleTimerStart, SaleTimerEnd;  // empty if there is no sale
    bool ShowSaleBanner = false;

    bool ShowSaleTimer = false, ShowVIPTier = false, ShowTitle = true;
    std::string BackgroundTheme, TitleText = "COIN STORE", SaleBannerIcon;
    std::int64_t V4VCRecharge = 0, V4VCStrikethrough = -1;
    std::int32_t PremiumWheelLimit = 0;
    std::int64_t PremiumWheelTimer = 0;
    std::vector<std::string> Tabs;

private:
    mutable CachedDateTime _begin, _end;
};

}  // namespace Slots
