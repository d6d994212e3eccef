/*
 * Sets the badge layer of wilds while free spins are played. Symbols that come out of a reel's
 * buffer generator pass through BufferGeneratorOnBufferGenerated, which first looks for a
 * multiplier in the spin result and otherwise draws a random one for wilds. The presentations it
 * touches are kept in _badged, so that RemoveBadges can put them back to layer 0 later.
 * Separately, a bouncing reel that shows a wild triggers the landing sound.
 */
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/features/multipliers/PaylineSymbolMultiplierPresentation.h"
#include "game/features/multipliers/VovaZuvaCombinedWildsFeatureCofig.h"
#include "game/features/multipliers/WildMultiplierFeature.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/IReelBufferGenerator.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/spin_service/model/Positions.h"

namespace Slots {

// In free spins every wild has a badge: a random one while the reels spin, and that of its multiplier when it
// lands. This feature only shows badges. Another one multiplies the wins and animates them.
class VovaZuvaCombinedWildsFeature : public WildMultiplierFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override {
        WildMultiplierFeature::Initialize(slotGame, mathModel, config);
        // The cast is not checked at run time. It relies on the mapping at the end, which pairs
        // this feature with exactly this type of settings.
        _config = std::static_pointer_cast<VovaZuvaCombinedWildsFeatureCofig>(config);
        using Self = VovaZuvaCombinedWildsFeature;
        IReelManager& reels = *slotGame.ReelManager();
        reels.ReelBounce.Add(this, &Self::ReelManagerOnReelBounce);
        // The window that is applied is that of the base game, whose wilds have no badges.
        reels.ReelWindowApplied.Add(this, &Self::RemoveBadges);
        for (const auto& reel : reels.Children())
            reel->BufferGenerator()->BufferGenerated.Add(this, &Self::BufferGeneratorOnBufferGenerated);
    }

    void Deactivate() override {
        // The base clears the active flag first, so a symbol that is generated from then on gets
        // no badge after the others were removed.
        WildMultiplierFeature::Deactivate();
        RemoveBadges();
    }

private:
    void BufferGeneratorOnBufferGenerated(Symbol* symbol) {
        auto* wild = IsActive() ? symbol->Get<PaylineSymbolMultiplierPresentation>() : nullptr;
        if (!wild) return;
        // The same symbol can come out of the pool many times, so it is added only once. Otherwise
        // the list would grow with the spins.
        if (std::ranges::count(_badged, wild, &Badged::Get) == 0) _badged.emplace_back(wild);
        // A multiplier from the result comes before a random one and is used whatever the type of
        // the symbol. The random one is for the type Wild only.
        if (const auto multiplier = MultiplierWhereItLands(*symbol))
            wild->SetAnimationLayer(*multiplier);
        else if (symbol->Type() == SymbolEvaluationType::Wild)
            SetRandomMultiplier(*wild);
    }

    SpinModel::Int32 MultiplierWhereItLands(const Symbol& symbol) const {
        // The result is consulted only for a symbol that is about to land in a free spin. For the
        // others the spin is null and the answer is nullopt.
        const auto spin = _freeSpins && symbol.IsLanding() ? _freeSpins->CurrentSpin() : nullptr;
        const auto result = spin ? spin->SymbolTypeWeightedMultiplierResult : nullptr;
        if (!result || !result->MultiplierMap) return std::nullopt;
        // X is compared with the index of the reel and Y with the landing index. With an entry at
        // X 2, Y 1 and the value 3, the symbol landing at index 1 of reel 2 gets layer 3.
        for (const auto& entry : *result->MultiplierMap)
            if (entry && entry->Position &&
                entry->Position->X == std::int32_t(symbol.ParentReel()->Index()) &&
                entry->Position->Y == symbol.LandingReelIndex())
                return entry->Value;
        return std::nullopt;
    }

    void SetRandomMultiplier(PaylineSymbolMultiplierPresentation& wild) const {
        const auto& possible = _config->PossibleSymbolMultipliers();
        // An empty list leaves the layer as it was.
        if (!possible.empty())
            wild.SetAnimationLayer(possible[std::size_t(Engine::RandomInteger(0, int(possible.size())))]);
    }

    void RemoveBadges() {
        // The list is emptied before the loop, and references that have become null are skipped.
        for (const Badged& wild : std::exchange(_badged, {}))
            if (wild) wild->SetAnimationLayer(0);
    }

    void ReelManagerOnReelBounce(IReel* reel) {
        // The sound is triggered once for a bounce, even if the reel shows several wilds, and not
        // at all if no event is set.
        if (IsActive() && _config->WildLandingAudioEvent() &&
            std::ranges::count(reel->VisibleSymbols(), SymbolEvaluationType::Wild, &Symbol::Type) > 0)
            AudioManager::Instance()->TriggerOneShot(_config->WildLandingAudioEvent()->id);
    }

    using Badged = Engine::Ref<PaylineSymbolMultiplierPresentation>;
    std::vector<Badged> _badged;  // may also be in the pool
    std::shared_ptr<VovaZuvaCombinedWildsFeatureCofig> _config;
};
DESCRIBED(VovaZuvaCombinedWildsFeature, WildMultiplierFeature);

static const FeatureMappingAttribute<VovaZuvaCombinedWildsFeatureCofig, VovaZuvaCombinedWildsFeature>
    combinedWildsMapping;

}  // namespace Slots
