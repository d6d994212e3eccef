/*
 * Sorts the anticipation controllers into groups by math model name and passes the events of a
 * spin on to them. ApplyReelSetToAnticipations picks controllers from the manager's children, and
 * Register files them in the groups. PrepareAnticipation then hands the reel stops to the one
 * group that fits the spin, while the other calls for a spin reach all groups through Current. For
 * free spins the groups are cached, cleared and filled anew, and later taken back from the cache,
 * so caching has to come before clearing.
 */
#include "game/slot/anticipation/AnticipationManager.h"

#include <algorithm>

#include "engine/object/Described.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/MathModelRepository.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/ThemedFeatures.h"

namespace Slots {

using Engine::Component;
DESCRIBED(AnticipationManager, Component);

namespace {

// Finds the value with this name in a list of pairs; null if there is none.
template <class T>
T* Find(std::vector<std::pair<std::string, T>>& named, std::string_view name) {
    const auto found = std::ranges::find(named, name, &std::pair<std::string, T>::first);
    return found == named.end() ? nullptr : &found->second;
}

// Returns the group of a math model: "PearlDivers.Base" for "PearlDivers.Base.1".
std::string GroupOf(std::string_view mathModelId) {
    const std::size_t first = mathModelId.find('.');
    const std::size_t second = first == mathModelId.npos ? first : mathModelId.find('.', first + 1);
    return std::string(mathModelId.substr(0, second));
}

// An evaluation for free spins goes before one for respins, and either names the math model whose
// group is wanted. If the evaluation is there but holds no id, the function does not fall back on
// the model's own id.
std::string GroupToPlay(const SpinModel::MathModel& mathModel, bool useBaseMathModel) {
    if (!useBaseMathModel) {
        if (const auto freeSpins =
                MathModelExtensions::GetEvaluation<SpinModel::FreeSpinsEvaluation>(mathModel))
            return GroupOf(freeSpins->MathModelIdToSpin.value_or(""));
        if (const auto respins =
                MathModelExtensions::GetEvaluation<SpinModel::FireAndIceEvaluation>(mathModel))
            return GroupOf(respins->MathModelIdToSpin.value_or(""));
    }
    return GroupOf(mathModel.Id.value_or(""));
}

}  // namespace

// Returns a copy, because callers may register further controllers while they use it.
std::vector<AnticipationController*> AnticipationManager::Current() const {
    std::vector<AnticipationController*> current;
    // A controller that is registered under two math model names stands in two groups, and so
    // appears twice in the list.
    if (_currentAnticipationControllers)
        for (const auto& [mathModelName, group] : *_currentAnticipationControllers)
            for (const auto& [symbol, controller] : *group)
                if (controller) current.push_back(controller);
    return current;
}

// ---- For each spin ----

void AnticipationManager::ApplyReelSet(const std::shared_ptr<SpinModel::WeightedReelSet>& reelSet,
                                       const std::string& argMathModelId, const std::string& argMachineName,
                                       SlotGame& argSlotGame) {
    if (!reelSet) return;
    for (AnticipationController* controller : Current()) {
        const auto& known = controller->ReelSet();
        // Compares the contents too, so that an equal reel set in another object does not lead to
        // a new registration. A controller without a reel set takes the new one.
        if (known == reelSet || (known && *known == *reelSet)) continue;
        controller->SetReelSet(reelSet);
        ApplyReelSetToAnticipations(controller->ConfigData()->SymbolReelStripName(), argMathModelId,
                                    argMachineName, argSlotGame);
    }
}

void AnticipationManager::PrepareAnticipation(const SpinModel::Values<SpinModel::Int32>& reelStops,
                                              bool argUseBaseMathModel) {
    if (!_currentAnticipationControllers || !reelStops) return;
    // The count starts again before the group is looked up, so it is also 0 for a spin whose math
    // model has no controllers.
    TriggeredAnticipations = 0;
    const auto slotGame = SlotsEngineGetCurrentGame();
    if (!slotGame) return;
    const auto* group =
        Find(*_currentAnticipationControllers, GroupToPlay(*slotGame->MathModel(), argUseBaseMathModel));
    if (!group) return;

    std::vector<std::uint32_t> stops;
    for (const auto& stop : *reelStops) stops.push_back(std::uint32_t(stop.value_or(0)));
    // Goes through a copy of the group, so that the loop stays valid if a controller is registered
    // meanwhile.
    for (const auto& [symbol, controller] : Group(**group))
        if (controller) controller->PrepareAnticipation(stops);
}

void AnticipationManager::InterruptAnticipation() {
    for (AnticipationController* controller : Current()) controller->CleanUpAnticipationFlags();
}

bool AnticipationManager::IsAnticipationActive() const {
    return std::ranges::any_of(Current(), &AnticipationController::IsAnticipationActive);
}
bool AnticipationManager::ShouldBonusAward() const {
    return std::ranges::any_of(Current(), &AnticipationController::BonusShouldAward);
}
bool AnticipationManager::CanPlayBonusLandSoundForReel(int reelIndex) const {
    return std::ranges::any_of(Current(), [reelIndex](const AnticipationController* controller) {
        return controller->DidSymbolLandOnPayline(reelIndex);
    });
}

// ---- For free spins ----

void AnticipationManager::CacheCurrentAnticipationControllers() {
    if (!_currentAnticipationControllers) return;
    // Copies the list but shares the groups, because the list holds shared pointers to them.
    // Emptying the current list later therefore leaves the cached groups intact.
    _cacheAnticipationControllers = _currentAnticipationControllers;
    for (AnticipationController* controller : Current()) controller->SetEnabled(false);
}

void AnticipationManager::ClearReelSetAnticipations() {
    // The callbacks have to go first, because Current finds no controllers once the list is empty.
    for (AnticipationController* controller : Current()) controller->ClearReelCallbacks();
    if (_currentAnticipationControllers) _currentAnticipationControllers->clear();
}

void AnticipationManager::ApplyReelSetToAnticipations(const std::string& argSymbolToLand,
                                                      const std::vector<std::string>& argMathModelNames,
                                                      const std::string& argMachineName,
                                                      SlotGame& argSlotGame) {
    if (!_currentAnticipationControllers) _currentAnticipationControllers.emplace();
    const auto& details = argSlotGame.MathModel()->SymbolDetails;
    std::vector<AnticipationController*> selected;
    for (AnticipationController* controller : Children()) {
        if (!controller || !controller->ReelSet() || !details) continue;
        const auto* detail = details->Find(controller->ConfigData()->SymbolReelStripName());
        if (!detail || !*detail || (*detail)->SymbolType != argSymbolToLand) continue;
        for (const std::string& name : argMathModelNames)
            if (ContainsMathModel(controller->ConfigData().get(), name)) selected.push_back(controller);
    }
    // Passes on all the names in a controller's configuration, not only those asked for. If it
    // lists "PearlDivers.Base" and "PearlDivers.Free", a call for "PearlDivers.Free.1" hands both
    // to Register.
    for (AnticipationController* controller : selected)
        for (const std::string& name : controller->ConfigData()->MathModelNames())
            Register(*controller, name, argMachineName, argSlotGame);
}

void AnticipationManager::Register(AnticipationController& controller, const std::string& mathModelName,
                                   const std::string& machineName, SlotGame& slotGame) {
    const auto mathModel = MathModelRepository::GetMathModelByIdSubstring(machineName, mathModelName);
    // A name whose math model is not found, or has no reel sets, gets no group.
    if (!mathModel || !SpinModel::HasAny(mathModel->ReelSets)) return;
    const auto& reelSet = mathModel->ReelSets->front();
    const auto config = controller.ConfigData();
    const std::string& symbol = config->SymbolReelStripName();

    const auto* group = Find(*_currentAnticipationControllers, mathModelName);
    // The first symbol of a math model opens the group. A symbol that is already in it keeps its
    // place and its controller, which is set up again with this configuration and the model's
    // first reel set. Another symbol goes to the end, which keeps the order of registration.
    if (!group) {
        controller.Initialize(slotGame, config, reelSet);
        _currentAnticipationControllers->emplace_back(
            mathModelName, std::make_shared<Group>(Group{{symbol, Engine::Ref(&controller)}}));
    } else if (const auto* registered = Find(**group, symbol)) {
        (*registered)->Initialize(slotGame, config, reelSet);
    } else {
        (*group)->emplace_back(symbol, &controller);
    }
}

void AnticipationManager::ResetReelSet() {
    for (AnticipationController* controller : Current()) controller->ResetResetSet();
}

void AnticipationManager::ApplyAnticipationControllerCache() {
    for (AnticipationController* controller : Current()) controller->ClearReelCallbacks();
    // Takes the cached groups and leaves the cache unset. Without a cache the current groups
    // become unset too, and PrepareAnticipation does nothing until controllers are registered
    // again.
    _currentAnticipationControllers = std::exchange(_cacheAnticipationControllers, std::nullopt);
    for (AnticipationController* controller : Current()) controller->SetEnabled(true);
}

// ---- Look-ups ----

AnticipationController* AnticipationManager::GetAnticipationController(
    std::string_view argMathModelName, std::string_view argSymbolTriggerName) const {
    // Searches the manager's children, registered or not. ContainsMathModel is false for a null
    // configuration, so the second condition never reads one.
    return FindChild([&](const AnticipationController& controller) {
        return ContainsMathModel(controller.ConfigData().get(), argMathModelName) &&
               controller.ConfigData()->SymbolReelStripName() == argSymbolTriggerName;
    });
}

bool AnticipationManager::ContainsMathModel(const AnticipationConfigData* argData,
                                            std::string_view argMathModel) {
    // A configured name has to be the beginning of the id: "PearlDivers.Base" covers
    // "PearlDivers.Base.1", but not the other way round.
    return argData && std::ranges::any_of(argData->MathModelNames(), [&](const std::string& name) {
               return argMathModel.starts_with(name);
           });
}

}  // namespace Slots
