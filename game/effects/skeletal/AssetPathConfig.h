#pragma once

#include <boost/describe/enum.hpp>

#include <string>

#include "engine/scene/Component.h"

namespace Slots {

class SlotGame;

// Tells the effects beside it where their files lie: with the machine that is played, or with the game.
class AssetPathConfig : public Engine::Component {
public:
    enum class Paths { SlotGod, Resources };
    BOOST_DESCRIBE_NESTED_ENUM(Paths, SlotGod, Resources)

    void Initialize();  // once; it has to wait for the machine
    bool Initialized() const { return _initialized; }

    Paths Path = Paths::SlotGod;
    std::string GetGamePath();  // "PearlDivers/"; empty without a machine
    const std::string& GetResourcesPath() const { return _resourcesPath; }
    Engine::Ref<SlotGame> GetSlotGame();  // the one that is played, or was last; may be none

    void OnStarted() override { Initialize(); }

private:
    Engine::Ref<SlotGame> _slotGame;
    std::string _resourcesPath;
    bool _initialized = false;

    AUTHORED(AssetPathConfig, Path, _resourcesPath)
};

}  // namespace Slots
