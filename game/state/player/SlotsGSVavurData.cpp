/*
 * Replaces the vault's current rules with those found in a property set. New rules are stored
 * first, then the game state is told, and the listeners come last, so they already find the new
 * values.
 */
#include "game/state/player/SlotsGSVavurData.h"

#include "game/core/json/JSON.h"
#include "game/core/json/RecordType.h"
#include "game/state/GameState.h"
#include "services/backend/client/GSData.h"

namespace Slots {

RECORD(SlotsGSVavurData, (), (startValue, maxValue, earnRate, price, VIPPoints));

std::shared_ptr<SlotsGSVavurData> SlotsGSVavurData::UpdateVavurData(const Services::GSData& vgood,
                                                                    const std::string&) {
    if (!vgood) return nullptr;
    std::shared_ptr<SlotsGSVavurData> data;
    if (const auto rules = vgood.GetGSData(PROPERTY_SET_ID))
        if (auto read = JSON::GetTemplatedTypeForJson<SlotsGSVavurData>(rules.Json())) {
            CurrentVavur = data = std::make_shared<SlotsGSVavurData>(*std::move(read));
            TheGameState().UpdateVavurData();
        }
    // Also reached without readable rules: the old ones then stay current, and the caller gets
    // null.
    WasUpdated();
    return data;
}

}  // namespace Slots
