#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Value.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

struct SymbolRenderTextureCameraConfig {
    float _cameraOrthographicSize = 5;  // half of the visible height, in units
    float _cameraDepth = -1000;
};
BOOST_DESCRIBE_STRUCT(SymbolRenderTextureCameraConfig, (), (_cameraOrthographicSize, _cameraDepth))

// The camera settings of certain symbols, which replace the general ones.
struct SymbolRenderTextureOverrideConfig {
    bool ContainsSymbol(std::string_view symbol) const;  // ignores case

    std::vector<std::string> _symbolNames;
    SymbolRenderTextureCameraConfig _cameraConfig;
};
BOOST_DESCRIBE_STRUCT(SymbolRenderTextureOverrideConfig, (), (_symbolNames, _cameraConfig))

// The symbols of a machine that dialogs can show as pictures.
class SymbolRenderTextureConfig : public BaseMachineConfig {
public:
    const std::vector<Engine::Ref<Engine::SceneObject>>& Symbols() const { return _symbols; }
    const SymbolRenderTextureCameraConfig& CameraConfigFor(std::string_view symbolName) const;
    Engine::Vector3 SymbolSpawnPosition() const { return _symbolSpawnPosition; }  // in front of the camera
    float SymbolYOffset() const { return _symbolYOffset; }  // the distance between two symbols
    std::int32_t RenderTextureWidth() const { return _renderTextureWidth; }  // in pixels
    std::int32_t RenderTextureHeight() const { return _renderTextureHeight; }

private:
    SymbolRenderTextureCameraConfig _cameraConfig;
    Engine::Vector3 _symbolSpawnPosition;
    float _symbolYOffset = 0;
    std::int32_t _renderTextureWidth = 0, _renderTextureHeight = 0;
    std::vector<Engine::Ref<Engine::SceneObject>> _symbols;
    std::vector<SymbolRenderTextureOverrideConfig> _symbolConfigOverrides;

    AUTHORED(SymbolRenderTextureConfig, _cameraConfig, _symbolSpawnPosition, _symbolYOffset,
             _renderTextureWidth, _renderTextureHeight, _symbols, _symbolConfigOverrides)
};

}  // namespace Slots
