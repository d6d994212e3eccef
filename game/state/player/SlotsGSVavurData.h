#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Event.h"

namespace Services {
class GSData;
}

namespace Slots {

// The rules of the vault as the backend publishes them.
struct SlotsGSVavurData {
    static constexpr std::string_view VIRTUAL_GOOD_ID = "Vavur", PROPERTY_SET_ID = "Vavur_Configuration",
                                      PROPERTY_SET_SHORT_CODE = "Vavur_Config";

    static inline std::shared_ptr<SlotsGSVavurData> CurrentVavur;  // none before the first
    static inline Engine::Event<> UpdatedDelegate;
    static void WasUpdated() { UpdatedDelegate(); }

    // The rules in this property set, now the current ones; none if it has none.
    static std::shared_ptr<SlotsGSVavurData> UpdateVavurData(const Services::GSData& vgood,
                                                             const std::string& id);

    std::int64_t startValue = -1, maxValue = -1;  // coins
    float earnRate = 1;                           // of each bet
    double price = 0;
    std::int64_t VIPPoints = 900;
};

}  // namespace Slots
