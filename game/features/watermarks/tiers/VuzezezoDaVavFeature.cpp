/*
 * Runs the watermarks of plain free spins. Initialize builds the pools and the controller and
 * subscribes to the events of _freeSpins, which drive everything after that. When the free spins
 * start, the reels' symbol maps are saved. Each result then gets cells for its watermarks, and
 * once the reels have stopped these are collected before the symbols convert. Converted symbols go
 * in as maps ahead of the saved ones, which return alone with the base reels. Without a tracker
 * the collection is skipped, but the symbols still convert.
 */
#include "game/features/watermarks/tiers/VuzezezoDaVavFeature.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/ReelStripBufferGenerator.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/TransformingSymbolPresentation.h"
#include "game/reels/visuals/ImageCounter.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/SlotGame.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/spin_service/model/SymbolReplacements.h"

namespace Slots {

DESCRIBED(VuzezezoDaVavFeatureConfig, BaseMachineConfig);
DESCRIBED(VuzezezoDaVavFeature, Engine::Component);

static const FeatureMappingAttribute<VuzezezoDaVavFeatureConfig, VuzezezoDaVavFeature> vuzezezoMapping;

// Skips reels with other kinds of buffer generators.
static std::vector<ReelStripBufferGenerator*> StripGeneratorsOf(const IReelManager& reels) {
    // The index in this list counts strip generators, not reels: if reel 1 has another kind, the
    // generator of reel 2 is at index 1. Saved maps match only a list built in this way from the
    // same reels.
    std::vector<ReelStripBufferGenerator*> generators;
    for (std::int32_t reel = 0; reel < reels.ReelCount(); ++reel)
        if (auto* generator =
                dynamic_cast<ReelStripBufferGenerator*>(&*reels.GetReel(reel)->BufferGenerator()))
            generators.push_back(generator);
    return generators;
}

void VuzezezoDaVavFeature::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                                      std::shared_ptr<BaseMachineConfig> config) {
    constexpr int kLinesAtFirst = 3;
    _slotGame = &slotGame;
    _config = std::static_pointer_cast<VuzezezoDaVavFeatureConfig>(config);
    _watermarkPool = std::make_unique<VuzezezoDaVavWatermarkPool>(*_config->WatermarkPrefab, Host());
    // Without a line prefab the pool stays null, which the controller accepts. The controller
    // keeps a plain pointer, so the pool is declared before it in the class and is destroyed after
    // it.
    if (const auto& line = _config->CollectionLinePrefab)
        _collectionLinePool = std::make_unique<ZandrelCollectionLinePool>(*line, kLinesAtFirst);
    _watermarkController = std::make_unique<FrozenHoardWatermarkController>(_collectionLinePool.get());
    _freeSpins.FollowPlain(slotGame);
    _freeSpins.Started.Add(this, &VuzezezoDaVavFeature::FreeSpinsStarted);
    _freeSpins.StateAssigned.Add(this, &VuzezezoDaVavFeature::FreeSpinStateAssigned);
    _freeSpins.BaseReelsReturn.Add(this, [this] { SetupSymbolOverrides({}); });
    _freeSpins.Ended.Add(this, [this] {
        if (_watermarkTracker) _watermarkTracker->Hide();
    });

    const auto& identifier = _config->WatermarkCounteRetrievalIdentifier;
    const auto tiers =
        MathModelExtensions::GetEvaluation<SpinModel::VuzezezoDaVavEvaluation>(*slotGame.MathModel());
    if (!identifier || !tiers ||
        !(_watermarkTracker = identifier->RetrieveObject<VuzezezoDaVavWatermarkTracker>()))
        return;
    _watermarkTracker->Initialize(*tiers, _config);
    _watermarkTracker->Hide();
}

// ---- During the free spins ----

void VuzezezoDaVavFeature::FreeSpinsStarted() {
    _hasSymbolTransformed.clear();
    _ownMaps.clear();
    // Has to happen before the first override of these free spins, or converted maps would be
    // saved as the reels' own.
    for (const auto* generator : StripGeneratorsOf(*_slotGame->ReelManager()))
        _ownMaps.push_back(generator->SymbolMaps());
    if (_watermarkTracker) _watermarkTracker->Show();
    AudioManager::Instance()->Trigger(_config->ReelsMoveAudioEvent);
}

void VuzezezoDaVavFeature::FreeSpinStateAssigned(FreeSpinStates state) {
    // A missing count becomes 0. So does a negative one, because the unsigned cast below would
    // turn -1 into 4294967295 watermarks.
    const int count = std::max(0, MarksOfSpin().WatermarkCount.value_or(0));
    switch (state) {
        case FreeSpinStates::SpinningAfterResult:
            return _watermarkController->GenerateRandomSymbols({_slotGame}, std::uint32_t(count));
        case FreeSpinStates::SpinningFinished:
            if (count == 0) return ConvertSymbols();
            StartRoutine(_freeSpins.HoldFor(PlayWatermarks(count)));
            return;
        default: return;
    }
}

// ---- After the reels of a free spin have stopped ----

SpinModel::VuzezezoDaVavResult VuzezezoDaVavFeature::MarksOfSpin() const {
    const auto& spin = _freeSpins->CurrentSpin();
    return spin && spin->VuzezezoDaVavResult ? *spin->VuzezezoDaVavResult : SpinModel::VuzezezoDaVavResult();
}

Engine::Routine VuzezezoDaVavFeature::PlayWatermarks(int argWatermarkCount) {
    constexpr float kSecondsBetween = 0.25f;
    co_await Engine::NextFrame();  // the state that is held is still being assigned
    if (_watermarkTracker) {
        co_await _watermarkController->PlayWatermarkCollectionAnimation(
            _slotGame, _watermarkTracker->WatermarkCounter().Host().WorldPosition(),
            _config->WatermarkCollectAudioEvents, kSecondsBetween);
        if (const auto total = MarksOfSpin().TotalWatermarkCount)
            _watermarkTracker->SetWatermarkCount(*total, true);
    }
    // The number of watermarks is the index itself, so two watermarks play entry 2. Beyond the end
    // nothing plays, unlike in SoundAt, which falls back to the last entry.
    if (const auto& sounds = _config->WatermarkCollectionIncrementsAudioEvents;
        argWatermarkCount < std::ssize(sounds))
        AudioManager::Instance()->Trigger(sounds[argWatermarkCount]);
    ConvertSymbols();
}

// Only symbols that turn for the first time are animated. In later spins they land as the new symbol already.
void VuzezezoDaVavFeature::ConvertSymbols() {
    const auto& substitution = _freeSpins->CurrentSpin()->WeightedSubstitutionResult;
    if (!substitution || !substitution->SymbolReplacementMap) return;
    std::vector<SymbolMap> turned;
    int count = 0;
    for (const auto& [source, replacement] : *substitution->SymbolReplacementMap) {
        turned.emplace_back(source, replacement.value_or(source));
        // A source counts as turned from its first appearance in the map, even if no symbol of it
        // was visible then. Its map is still added above on every later spin, because the
        // overrides are rebuilt each time.
        if (!_hasSymbolTransformed.insert(source).second) continue;
        for (const Symbol* symbol : _slotGame->ReelManager()->GetVisibleSymbols(source))
            if (auto* presentation = symbol->Get<TransformingSymbolPresentation>()) {
                presentation->TriggerSymbolTransform();
                ++count;
            }
    }
    if (!turned.empty()) SetupSymbolOverrides(turned);
    // The count runs over all sources and includes only symbols with a transforming presentation:
    // two of one kind and three of another ask for the sound of 5.
    if (count > 0) AudioManager::Instance()->Trigger(_config->GetSymbolTransformingAudioEvent(count));
}

// The new maps come before the reel's own ones, which still apply.
void VuzezezoDaVavFeature::SetupSymbolOverrides(const std::vector<SymbolMap>& turned) {
    const auto generators = StripGeneratorsOf(*_slotGame->ReelManager());
    for (std::size_t reel = 0; reel < std::min(generators.size(), _ownMaps.size()); ++reel) {
        // Starts from the saved maps and not from the current ones, so overrides of earlier spins
        // are replaced instead of piling up. One turned map and two own maps make three; with none
        // turned, the reel is back to its own two.
        std::vector<SymbolMap> maps = turned;
        maps.insert(maps.end(), _ownMaps[reel].begin(), _ownMaps[reel].end());
        generators[reel]->OverideSymbolMap(std::move(maps));
    }
}

}  // namespace Slots
