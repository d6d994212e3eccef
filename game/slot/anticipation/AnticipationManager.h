#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"
#include "game/slot/anticipation/AnticipationController.h"
#include "game/spin_service/model/SpinModel.h"

namespace Slots {

// A machine's suspense: knows the controllers of all its symbols, and lets those prepare each spin that hold
// for the math model in play.
class AnticipationManager : public Engine::Component {
public:
    void Initialize();
    const std::vector<Engine::Ref<AnticipationController>>& Children() const { return _children; }
    void AddAnticipationController(AnticipationController& argController);

    // ---- For each spin ----

    void ApplyReelSet(std::shared_ptr<SpinModel::WeightedReelSet> reelSet, const std::string& argMathModelId,
                      const std::string& argMachineName, SlotGame& argSlotGame);
    // Of a base spin, or of a free spin, which has another math model.
    void PrepareAnticipation(const SpinModel::Values<SpinModel::Int32>& reelStops, bool argUseBaseMathModel);
    void PrepareAnticipation(const std::vector<std::uint32_t>& reelStops, bool argUseBaseMathModel);
    void InterruptAnticipation();

    bool IsAnticipationActive() const;
    bool ShouldBonusAward() const;
    bool CanPlayBonusLandSoundForReel(int reelIndex) const;

    std::uint32_t TriggeredAnticipations = 0;  // reels of the running spin that anticipate, for all symbols

    // ---- For free spins, which have reels of their own ----

    void CacheCurrentAnticipationControllers();
    void ClearReelSetAnticipations();
    void ApplyReelSetToAnticipations(const std::string& argSymbolToLand,  // a symbol type
                                     const std::vector<std::string>& argMathModelNames,
                                     const std::string& argMachineName, SlotGame& argSlotGame);
    void ApplyReelSetToAnticipations(const std::string& argSymbolToLand, const std::string& argMathModelName,
                                     const std::string& argMachineName, SlotGame& argSlotGame) {
        ApplyReelSetToAnticipations(argSymbolToLand, std::vector{argMathModelName}, argMachineName,
                                    argSlotGame);
    }
    void ResetReelSet();
    void ApplyAnticipationControllerCache();

    // ---- For those who look and listen ----

    AnticipationController* GetAnticipationController(std::string_view argMathModelName,
                                                      std::string_view argSymbolTriggerName) const;
    static bool ContainsMathModel(const AnticipationConfigData* argData, std::string_view argMathModel);

    // Of all controllers that there are now.
    template <class Owner, class Base>
    void SubscribeReelAnticipating(Owner* owner, void (Base::*handler)(const AnticipationState&)) {
        for (AnticipationController* controller : _children)
            if (controller) controller->ReelAnticipating.Add(owner, handler);
    }

private:
    // In the order of registration, which decides how the reels are counted.
    template <class T>
    using Named = std::vector<std::pair<std::string, T>>;
    using Group = Named<Engine::Ref<AnticipationController>>;  // by symbol
    using Groups = Named<std::shared_ptr<Group>>;              // by the first two parts of a math model's id

    std::vector<AnticipationController*> Current() const;
    std::string GroupOf(bool useBaseMathModel) const;

    std::vector<Engine::Ref<AnticipationController>> _children;
    std::optional<Groups> _currentAnticipationControllers, _cacheAnticipationControllers;
};

}  // namespace Slots
