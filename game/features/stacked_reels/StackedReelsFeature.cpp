/*
 * Makes chosen reels show one symbol by exchanging their buffer generators, and undoes this later.
 * Initialize records the generator and strip index of each reel, Activate replaces the generators
 * of the reels named in the message, and Deactivate puts the recorded ones back, with the window
 * kept at the first activation.
 */
#include "game/features/stacked_reels/StackedReelsFeature.h"

#include "engine/object/Described.h"
#include "game/reels/ReelStripBufferGenerator.h"
#include "game/reels/ReelStripLocation.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/ExpandingSymbols.h"

namespace Slots {

DESCRIBED(StackedReelsFeaturesConfig, BaseMachineConfig);
DESCRIBED(StackedReelsFeature, Engine::Component);
static const FeatureMappingAttribute<StackedReelsFeaturesConfig, StackedReelsFeature> stackedReelsMapping;

void StackedReelsFeature::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                                     std::shared_ptr<BaseMachineConfig>) {
    _slotGame = &slotGame;
    CacheReelConfiguration();
}

void StackedReelsFeature::CacheReelConfiguration() {
    // Entries are added in the order of the children but read by reel index, so both orders must
    // agree.
    for (IReel* reel : _slotGame->ReelManager()->Children())
        CachedReelConfigurations.push_back(
            {reel->BufferGenerator(), reel->ReelStripLocation().CurrentIndex()});
}

void StackedReelsFeature::Activate() {
    if (!Message || !SpinModel::HasAny(Message->StackedReels) || Message->SymbolName.value_or("").empty())
        return;
    IReelManager& reels = *_slotGame->ReelManager();
    // Only the first activation keeps the window. A second one would otherwise keep symbols that
    // the first has already replaced.
    if (!std::exchange(_isActive, true)) _keptWindow = reels.GetReelWindow();

    for (const auto& index : *Message->StackedReels) {
        IReel* reel = index ? reels.GetReelByIndex(std::uint32_t(*index)) : nullptr;
        if (!reel) continue;
        reel->SetBufferGenerator(
            std::make_shared<SymbolOverrideBufferGenerator>(*_slotGame, *Message->SymbolName, *reel));
        if (RefreshReelWindowOnActivation)
            reel->SetReelWindow(std::vector(reel->TotalSymbolCount(), *Message->SymbolName),
                                CachedReelConfigurations[reel->Index()].stripLocation);
        if (LockReelOnActivation) reel->SetIsLocked(true);
    }
}

void StackedReelsFeature::Deactivate() {
    // The settings are cleared even if the feature was not active, so they do not carry over to a
    // later activation.
    LockReelOnActivation = RefreshReelWindowOnActivation = false;
    if (!std::exchange(_isActive, false)) return;
    for (IReel* reel : _slotGame->ReelManager()->Children()) {
        const auto& [generator, stripLocation] = CachedReelConfigurations[reel->Index()];
        reel->SetBufferGenerator(generator);
        reel->SetIsLocked(false);
        reel->SetReelWindow(_keptWindow[reel->Index()], stripLocation);
    }
}

}  // namespace Slots
