/*
 * Runs two small side reels next to the main ones: the first shows a symbol, the second a
 * multiplier or WILD. They start with each spin of the base game or of free spins, and stop on the
 * service's result once it is there. If the result is wild, the matching symbols on the main reels
 * are then replaced by wilds. The flag _awaitsResult ties this together: it is set when the side
 * reels start and cleared by whichever comes first, the result or the end of a spin without one,
 * so that they are told to stop only once.
 */
#include "game/features/side_reels/DaziviZizedFeature.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/LegacyReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/ReelConfig.h"
#include "game/reels/ReelGenerator.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolDisplayOrder.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/spin_service/model/MathModel.h"
#include "game/spin_service/model/ThemedFeatures.h"

namespace Slots {

using Engine::Component;
DESCRIBED(DaziviZizedFeatureConfig, BaseMachineConfig);
DESCRIBED(DaziviZizedFeature, Component);

static const FeatureMappingAttribute<DaziviZizedFeatureConfig, DaziviZizedFeature> sideReelsMapping;

static std::string MultiplierSymbol(std::int64_t multiplier) { return Format("X{0}", multiplier); }

void DaziviZizedFeature::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                                    std::shared_ptr<BaseMachineConfig> config) {
    _slotGame = &slotGame;
    // The cast is not checked, so the configuration must be of this type. The feature keeps its
    // own copy.
    _config = std::make_shared<DaziviZizedFeatureConfig>(static_cast<DaziviZizedFeatureConfig&>(*config));
    InitSideReels(*mathModel);
    // Generic because the base game and the free spins have separate state types, whose states of
    // these names are handled alike.
    const auto takePart = [this](auto state) {
        using States = decltype(state);
        if (state == States::Spinning) SpinSideReels();
        if (state == States::SpinningAfterResult) StartRoutine(_freeSpins.HoldFor(SeqSideReelStop()));
        if (state == States::SpinningFinished && SideResultIsWild)
            StartRoutine(_freeSpins.HoldFor(SeqReplaceSymbols()));
    };
    slotGame.StateAssigned.Add(this, takePart);
    slotGame.StateAssigned.Add(this, [this](SlotGame::SlotStates state) {
        if (state == SlotGame::SlotStates::Reset) StopWithoutResult();
    });
    _freeSpins.Follow(slotGame);
    _freeSpins.StateAssigned.Add(this, takePart);
    _freeSpins.StateAssigned.Add(this, [this](FreeSpinStates state) {
        if (state == FreeSpinStates::PreOutro) StopWithoutResult();
    });
    // In a spin with a result the flag is already cleared when the main reels may stop, and this
    // does nothing. It acts only if they stop while the side reels still wait.
    slotGame.ReelManager()->ReelsAllowedToStop.Add(this, &DaziviZizedFeature::StopWithoutResult);
    Activate();
}

void DaziviZizedFeature::InitSideReels(const SpinModel::MathModel& mathModel) {
    const auto evaluation =
        MathModelExtensions::GetEvaluation<SpinModel::SideReelTreasureEvaluation>(mathModel);
    if (!evaluation || !SpinModel::HasAny(evaluation->Symbols) || !SpinModel::HasAny(evaluation->Bonus))
        throw std::runtime_error("its math model has no side reels");
    const auto reelSet = std::make_shared<SpinModel::WeightedReelSet>();
    auto& strips = reelSet->ReelStrips.emplace(2);
    strips[0] = *evaluation->Symbols;
    // Strings such as WILD are kept and numbers become names, so 3 gives "X3". Any other entry
    // gets an empty name but still takes up its stop, so that the stops after it keep their index.
    for (const auto& entry : *evaluation->Bonus)
        strips[1].push_back(entry.is_string()  ? std::string(entry.get_string())
                            : entry.is_int64() ? MultiplierSymbol(entry.get_int64())
                                               : "");
    // Lists the stops for each name, as a name can occur more than once: a strip of A, B, A gives
    // A the stops 0 and 2.
    for (int reel = 0; reel < 2; ++reel)
        for (int stop = 0; stop < std::ssize(strips[reel]); ++stop)
            _stopMaps[reel][strips[reel][stop]].push_back(stop);

    _reelManager = &LegacyReelManager::Attach(*this);
    _reelManager->Initialize(*this, reelSet, ReelConfig(), ReelWindowConfig());
    ReelGenerator(_slotGame->MachineName()).Generate(*this, reelSet, ReelConfig(), ReelWindowConfig());
    _reelManager->ReelBounce.Add(this, [this](IReel*) { PlaySound("smallReelStop"); });
    _reelManager->ReelsStopped.Add(this, [this](const auto&) { ReelManagerOnReelsStopped(); });
}

// ---- The side reels ----

void DaziviZizedFeature::SpinSideReels() {
    // SeqSideReelStop calls this again to be sure that the reels turn. If they already do, the
    // call must change nothing.
    if (_reelManager->Spinning()) return;
    _awaitsResult = true;
    _reelManager->ResetSymbolPresentation();
    _reelManager->SpinReels(ReelConfig()->StartDelay(), ReelConfig()->StaggerDelay());
}

// Stops the side reels on the result of the spin and measures how long that took. The three result
// fields stay set afterwards, for the stopping sound and for SeqReplaceSymbols.
Engine::Routine DaziviZizedFeature::SeqSideReelStop() {
    const double start = Engine::Time().game;
    // The side reels may still be landing after a spin without a result.
    while (!_awaitsResult && _reelManager->Spinning()) co_await Engine::NextFrame();
    SpinSideReels();

    const auto side = _freeSpins.SpinInPlay()->SideReelTreasureResult;
    SideResultSymbol = side ? side->Symbol.value_or("") : "";
    SideResultIsWild = side && side->SymbolBecomesWild.value_or(false);
    // A wild result has no multiplier and gives 0, as does a missing result. A result that is not
    // wild and names no multiplier counts as 2, so the second reel looks for "X2".
    SideResultMultiplier = side && !SideResultIsWild ? side->Multiplier.value_or(2) : 0;
    std::vector<std::int32_t> stops{0, 0};
    if (side)
        stops = {PickStop(0, SideResultSymbol),
                 PickStop(1, SideResultIsWild ? "WILD" : MultiplierSymbol(SideResultMultiplier))};
    // Cleared before the reels are released, so that a later StopWithoutResult can neither change
    // the stops nor erase the result.
    _awaitsResult = false;
    _reelManager->AllowedToFinish(stops, _slotGame->AdditionalTime());
    while (_reelManager->Spinning()) co_await Engine::NextFrame();

    // The time that this took is added to that of the main reels, so that they still land one after another.
    const auto seconds = float(Engine::Time().game - start);
    // Free spins take the measured time as it is, while the base game adds it to what is there:
    // 0.5 seconds already set and 1.2 measured give 1.7.
    if (_freeSpins)
        _freeSpins->AdditionalTime = seconds;
    else
        _slotGame->SetAdditionalTime(_slotGame->AdditionalTime() + seconds);
}

// Picks at random among all stops with this name, so that a repeated symbol does not always land
// in the same place. An unknown name is logged and gives stop 0, so the reels still come to rest.
std::int32_t DaziviZizedFeature::PickStop(int reel, const std::string& name) const {
    const auto found = _stopMaps[reel].find(name);
    if (found != _stopMaps[reel].end())
        return found->second[Engine::RandomInteger(0, int(found->second.size()))];
    Engine::LogError("The side reels have no \"" + name + "\" to stop on");
    return 0;
}

// Called when the spin was given up.
void DaziviZizedFeature::StopWithoutResult() {
    // Only the first call after a start gets past this line, so the several events that lead here
    // may arrive in any order.
    if (!std::exchange(_awaitsResult, false)) return;
    // The result is cleared so that the end of this spin does not replace symbols with the wild of
    // an earlier one.
    SideResultSymbol.clear();
    SideResultIsWild = false;
    SideResultMultiplier = 0;
    _reelManager->AllowedToFinish({0, 0}, 0);
}

void DaziviZizedFeature::ReelManagerOnReelsStopped() const {
    // This also runs after a stop without a result. The sound then is the ordinary one, because
    // the wild flag has been cleared.
    for (const Symbol* symbol : _reelManager->GetVisibleSymbols())
        if (auto* presentation = symbol->SymbolPresentation()) presentation->HandleActiveAwarding();
    PlaySound(SideResultIsWild ? "wild_smallReelPay" : "smallReelPay");
}

void DaziviZizedFeature::PlaySound(const char* prefix) const {
    AudioManager::Instance()->TriggerThemedOneShot(prefix, _slotGame->MachineName(), "");
}

// ---- The main reels ----

// Replaces one symbol in each frame. A wild stays hidden until its animator shows the beginning of the
// reveal.
Engine::Routine DaziviZizedFeature::SeqReplaceSymbols() {
    const auto chosen = _slotGame->ReelManager()->GetVisibleSymbols(SideResultSymbol);
    if (chosen.empty()) co_return;
    PlaySound("wild_transform");
    // Set to 0 before the first reveal, because early wilds may finish while later ones are still
    // being placed.
    _completedSymbolCount = 0;
    std::vector<Engine::Ref<PaylineSymbolPresentation>> wilds;
    for (const Symbol* symbol : chosen) {
        Symbol* wild = _slotGame->SymbolPool().GetSymbol("WILD");
        // The wild takes over the row of the old symbol, even if the check below then leaves it
        // out of the wait. Of 3 symbols replaced, one without a reveal state, only 2 are waited
        // for.
        symbol->ParentReel()->ReplaceSymbol(std::int32_t(symbol->ReelWindowIndex()), wild);
        const Engine::Ref<PaylineSymbolPresentation> shown = wild->SymbolPresentation();
        // A wild without a reveal state would never report its end.
        if (!shown || !shown->PaylineSymbolRevealMachineBehaviour()) continue;
        wilds.push_back(shown);
        shown->RevealingSymbolComplete.Add(this, &DaziviZizedFeature::OnSymbolAnimationComplete);
        shown->HandleRevealingSymbol();
        shown->EnableRenderers(false);
        co_await Engine::NextFrame();
        shown->EnableRenderers(true);
    }
    while (_completedSymbolCount < wilds.size()) co_await Engine::NextFrame();
    // The wilds come from the symbol pool, so the listeners must not stay on them after this
    // reveal.
    for (const auto& wild : wilds) wild->RevealingSymbolComplete.RemoveListenersOf(this);
}

}  // namespace Slots
