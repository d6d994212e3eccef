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

// A machine's suspense: has a controller for each symbol that creates some, and lets those prepare a spin
// that hold for its math model.
class AnticipationManager : public BaseManager<AnticipationController> {
public:
    // ---- For each spin ----

    void ApplyReelSet(const std::shared_ptr<SpinModel::WeightedReelSet>& reelSet,
                      const std::string& argMathModelId, const std::string& argMachineName,
                      SlotGame& argSlotGame);
    // Of a base spin, or of a free spin, which may have another math model.
    void PrepareAnticipation(const SpinModel::Values<SpinModel::Int32>& reelStops, bool argUseBaseMathModel);
    void InterruptAnticipation();  // the player wants the reels to stop

    bool IsAnticipationActive() const;
    bool ShouldBonusAward() const;
    bool CanPlayBonusLandSoundForReel(int reelIndex) const;

    std::uint32_t TriggeredAnticipations = 0;  // reels of the running spin that anticipate, for all symbols

    // ---- For free spins, which have reels of their own ----

    void CacheCurrentAnticipationControllers();  // when they begin
    void ClearReelSetAnticipations();            // before each of them
    // For a symbol type: its controllers hold for these math models from now on.
    void ApplyReelSetToAnticipations(const std::string& argSymbolToLand,
                                     const std::vector<std::string>& argMathModelNames,
                                     const std::string& argMachineName, SlotGame& argSlotGame);
    void ApplyReelSetToAnticipations(const std::string& argSymbolToLand, const std::string& argMathModelName,
                                     const std::string& argMachineName, SlotGame& argSlotGame) {
        ApplyReelSetToAnticipations(argSymbolToLand, std::vector{argMathModelName}, argMachineName,
                                    argSlotGame);
    }
    void ResetReelSet();  // when they are over
    void ApplyAnticipationControllerCache();

    // ---- For those who look and listen ----

    AnticipationController* GetAnticipationController(std::string_view argMathModelName,
                                                      std::string_view argSymbolTriggerName) const;
    static bool ContainsMathModel(const AnticipationConfigData* argData, std::string_view argMathModel);

    // Of all controllers that there are now.
    template <class Owner, class Base>
    void SubscribeReelAnticipating(Owner* owner, void (Base::*handler)(const AnticipationState&)) {
        for (AnticipationController* controller : Children())
            if (controller) controller->ReelAnticipating.Add(owner, handler);
    }

private:
    // In the order of registration, in which the reels that anticipate are counted.
    template <class T>
    using Named = std::vector<std::pair<std::string, T>>;
    using Group = Named<Engine::Ref<AnticipationController>>;  // by symbol
    using Groups = Named<std::shared_ptr<Group>>;              // by the first two parts of a math model's id

    std::vector<AnticipationController*> Current() const;
    void Register(AnticipationController& controller, const std::string& mathModelName,
                  const std::string& machineName, SlotGame& slotGame);

    std::optional<Groups> _currentAnticipationControllers, _cacheAnticipationControllers;
};

}  // namespace Slots
