/*
 * Creates a manager on a new child of the machine's object, and sets its owner before initializing
 * it.
 */
#include "game/reels/LegacyReelManager.h"

#include "engine/object/Described.h"
#include "game/reels/IMachine.h"

namespace Slots {

DESCRIBED(LegacyReelManager, ScrollingReelManager);

LegacyReelManager& LegacyReelManager::Attach(IReelManagerOwner& owner) {
    auto& manager = owner.Machine().Host().AddChild("ReelManager").Add<LegacyReelManager>();
    manager._owner = &owner;
    manager.Initialize();
    return manager;
}

}  // namespace Slots
