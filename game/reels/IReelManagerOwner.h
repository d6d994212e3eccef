#pragma once

#include <memory>

#include "engine/object/Object.h"

namespace Slots {

class IMachine;
class IReelManager;
class ReelConfig;
class ReelWindowConfig;
class SymbolDisplayOrder;
class SymbolPool;

// Whose reels they are: a machine, or a feature or bonus game of one that has reels of its own.
class IReelManagerOwner {
public:
    virtual ~IReelManagerOwner() = default;

    // How its reels move. A bonus puts its own in place for as long as it lasts.
    virtual const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const = 0;
    virtual void SetReelConfig(std::shared_ptr<Slots::ReelConfig> config) = 0;

    virtual const std::shared_ptr<Slots::ReelWindowConfig>& ReelWindowConfig() const = 0;
    virtual const std::shared_ptr<Slots::SymbolDisplayOrder>& SymbolDisplayOrder() const = 0;
    virtual IMachine& Machine() = 0;
    virtual Slots::SymbolPool& SymbolPool() const = 0;
    virtual const Engine::Ref<IReelManager>& ReelManager() const = 0;
};

}  // namespace Slots
