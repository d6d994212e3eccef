/*
 * Selects the camera settings for a symbol's picture, either from an override that lists its name
 * or from the general settings.
 */
#include "game/reels/symbols/SymbolRenderTextureConfig.h"

#include <boost/algorithm/string/predicate.hpp>

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

DESCRIBED(SymbolRenderTextureConfig, BaseMachineConfig);

bool SymbolRenderTextureOverrideConfig::ContainsSymbol(std::string_view symbol) const {
    return std::ranges::any_of(_symbolNames, [&](const auto& name) { return boost::iequals(name, symbol); });
}

const SymbolRenderTextureCameraConfig& SymbolRenderTextureConfig::CameraConfigFor(
    std::string_view symbolName) const {
    // The first match wins. If two overrides list the same symbol, the later one has no effect on
    // it.
    for (const SymbolRenderTextureOverrideConfig& special : _symbolConfigOverrides)
        if (special.ContainsSymbol(symbolName)) return special._cameraConfig;
    return _cameraConfig;
}

}  // namespace Slots
