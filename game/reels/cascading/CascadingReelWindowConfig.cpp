/*
 * Describes the configuration classes of cascading reels to the engine and hands out the prefabs
 * for a cell and for the reel manager. Both accessors return references, so the prefabs must be
 * set before they are called.
 */
#include "game/reels/CascadingReelWindowConfig.h"

#include "engine/object/Described.h"
#include "engine/render/Picture.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/cascading/CascadingReelManager.h"
#include "game/reels/cascading/CascadingReelSymbolPlaceholder.h"

namespace Slots {

DESCRIBED(CascadingReelSymbolPlaceholderConfig, BaseMachineConfig);
DESCRIBED(CascadingReelLayoutConfig, BaseMachineConfig);
DESCRIBED(CascadingReelWindowConfig, BaseMachineConfig);

CascadingReelSymbolPlaceholder& CascadingReelSymbolPlaceholderConfig::SymbolPlaceholderPrefab() const {
    return *_symbolPlaceholderPrefab;
}
CascadingReelManager& CascadingReelWindowConfig::CascadingReelWindowManagerPrefab() const {
    return *_cascadingReelManagerPrefab;
}

}  // namespace Slots
