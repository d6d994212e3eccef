/*
 * Defines the lookup of a bonus configuration by its class and includes the full types that the
 * header only declares.
 */
#include "game/slot/SlotGameConfig.h"

#include "engine/object/Described.h"
#include "game/audio/AudioEvent.h"
#include "game/reels/CascadingReelWindowConfig.h"
#include "game/reels/ReelConfig.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/symbols/SymbolDisplayOrder.h"
#include "game/reels/symbols/SymbolMapCollection.h"
#include "game/reels/visuals/GameVisualConfig.h"
#include "game/slot/DebugSpinsConfig.h"
#include "game/slot/PaytableOverlayConfig.h"
#include "game/slot/anticipation/AnticipationConfig.h"
#include "game/slot/paylines/AllWaysConfig.h"
#include "game/slot/paylines/PaylinesConfig.h"

namespace Slots {

DESCRIBED(SlotGameAudioConfig, BaseMachineConfig);
DESCRIBED(SlotGameConfig, BaseMachineConfig);

// Compares the dynamic type, so a configuration of a derived class does not match its base. Null
// entries are skipped, and of two configurations of one class the first wins.
std::shared_ptr<BaseMachineConfig> SlotGameConfig::GetBonus(std::type_index type) const {
    const auto found = std::ranges::find_if(
        _bonusConfigs, [&](const auto& config) { return config && typeid(*config) == type; });
    return found == _bonusConfigs.end() ? nullptr : *found;
}

}  // namespace Slots
