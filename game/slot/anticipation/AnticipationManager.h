#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/reels/BaseManager.h"
#include "game/slot/anticipation/AnticipationController.h"
#include "game/spin_service/model/SpinModel.h"

namespace Slots {

// Manages the anticipation of a machine. Each symbol that can cause anticipation has a controller. For each
// spin, the manager prepares those controllers that apply to the current math model.
class AnticipationManager : public BaseManager<AnticipationController> {
public:
    // ---- For each spin ----

    void ApplyReelSet(const std::shared_ptr<SpinModel::WeightedReelSet>& reelSet,
                      const std::string& argMathModelId, const std::string& argMachineName,
                      SlotGame& argSlotGame);
    // Called for base spins and for free spins, which may have another math model.
    void PrepareAnticipation(const SpinModel::Values<SpinModel::Int32>& reelStops, bool argUseBaseMathModel);
    void InterruptAnticipation();  // called when the player wants the reels to stop

    bool IsAnticipationActive() const;
    bool ShouldBonusAward() const;
    bool CanPlayBonusLandSoundForReel(int reelIndex) const;

    // Reels that anticipate in the current spin, counted over all symbols.
    std::uint32_t TriggeredAnticipations = 0;

    // ---- For free spins, which have reels of their own ----

    void CacheCurrentAnticipationControllers();  // called when free spins begin
    void ClearReelSetAnticipations();            // called before each free spin
    // Selects the controllers for a type of symbol, and applies them to these math models from now on.
    void ApplyReelSetToAnticipations(const std::string& argSymbolToLand,
                                     const std::vector<std::string>& argMathModelNames,
                                     const std::string& argMachineName, SlotGame& argSlotGame);
    void ApplyReelSetToAnticipations(const std::string& argSymbolToLand, const std::string& argMathModelName,
                                     const std::string& argMachineName, SlotGame& argSlotGame) {
        ApplyReelSetToAnticipations(argSymbolToLand, std::vector{argMathModelName}, argMachineName,
                                    argSlotGame);
    }
    void ResetReelSet();  // called when the free spins are over
    void ApplyAnticipationControllerCache();

    // ---- Look-ups and events ----

    AnticipationController* GetAnticipationController(std::string_view argMathModelName,
                                                      std::string_view argSymbolTriggerName) const;
    static bool ContainsMathModel(const AnticipationConfigData* argData, std::string_view argMathModel);

    // Subscribes to all controllers that exist at this moment.
    template <class Owner, class Base>
    void SubscribeReelAnticipating(Owner* owner, void (Base::*handler)(const AnticipationState&)) {
        for (AnticipationController* controller : Children())
            if (controller) controller->ReelAnticipating.Add(owner, handler);
    }

private:
    // Keeps the order of registration, because anticipating reels are counted in that order.
    template <class T>
    using Named = std::vector<std::pair<std::string, T>>;
    using Group = Named<Engine::Ref<AnticipationController>>;  // by name of the symbol
    using Groups = Named<std::shared_ptr<Group>>;  // by the first two parts of the math model's id

    std::vector<AnticipationController*> Current() const;
    void Register(AnticipationController& controller, const std::string& mathModelName,
                  const std::string& machineName, SlotGame& slotGame);

    std::optional<Groups> _currentAnticipationControllers, _cacheAnticipationControllers;
};

}  // namespace Slots
