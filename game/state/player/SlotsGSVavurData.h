#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Event.h"
#include "engine/object/OfThisRun.h"

namespace Services {
class GSData;
}

namespace Slots {

// The rules of the vault, as the backend publishes them.
struct SlotsGSVavurData {
    static constexpr std::string_view VIRTUAL_GOOD_ID = "Vavur", PROPERTY_SET_ID = "Vavur_Configuration",
                                      PROPERTY_SET_SHORT_CODE = "Vavur_Config";

    // Null before the first reply.
    static inline auto& CurrentVavur = Engine::OfThisRun<std::shared_ptr<SlotsGSVavurData>>();
    static inline Engine::Event<> UpdatedDelegate;
    static void WasUpdated() { UpdatedDelegate(); }

    // Makes the rules in this property set the current ones; null if there are none in it.
    static std::shared_ptr<SlotsGSVavurData> UpdateVavurData(const Services::GSData& vgood,
                                                             const std::string& id);

    std::int64_t startValue = -1, maxValue = -1;  // coins
    float earnRate = 1;                           // the part of each bet that goes into the vault
    double price = 0;
    std::int64_t VIPPoints = 900;
};

}  // namespace Slots
