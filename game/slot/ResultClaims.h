#pragma once

#include <functional>
#include <memory>
#include <typeinfo>

#include "game/slot/IBonus.h"
#include "game/spin_service/model/SpinResult.h"

// How the parts of a spin result find the bonuses and features that play them. Each bonus registers its claim
// beside its own class. So the machine knows no bonus by name, and also works without those that it does not
// have:
//
//     static const ClaimsBonus<PickemBonus> claim(BonusStep::Pickem, &SpinResult::PickemResult,
//                                                 &PickemBonus::SetMessage);
namespace Slots {

// The order in which the parts of a result are claimed. Of two bonuses with the same priority, the later one
// plays first.
enum class BonusStep {
    FreeSpinPickPlayerAgency,
    VerozezizIzozoFreeSpinPickPlayerAgency,
    FreeSpins,  // see `PlaysFreeSpins` below
    WalkingWildsSpin,
    WalkingWildsFreeSpin,
    Pickem,
    VerozezizIzozoPickem,
    Zandrel,
    BankerPickem,
    BankerGimme,
    WheelSpin,
    VedozOvAzazov,
    AdvancingWheel,
    Haunted,
    MysteryDoor,
    GeniePickem,
    Flame,
    GenieBetMultiplier
};

// A claim that needs more than one part or bonus. It takes and queues the bonuses itself.
struct BonusClaim {
    using Function = std::function<void(SlotGame& slotGame, const SpinModel::SpinResult& result)>;
    BonusClaim(BonusStep step, Function claim);
};

// The usual claim: if the result has this part, a free bonus of exactly this class receives it and is queued.
template <class Bonus>
struct ClaimsBonus : BonusClaim {
    template <class Part, class Setter>
    ClaimsBonus(BonusStep step, std::shared_ptr<Part> SpinModel::SpinResult::* part, Setter setter)
        : BonusClaim(step, [=](SlotGame& slotGame, const SpinModel::SpinResult& result) {
              if (result.*part)
                  QueueBonus(slotGame, typeid(Bonus), [&](IBonus& bonus) {
                      std::invoke(setter, static_cast<Bonus&>(bonus), result.*part);
                  });
          }) {}
};

// Takes a free bonus of exactly this class, passes it to `give`, and queues it. Returns false if the machine
// has no free one.
bool QueueBonus(SlotGame& slotGame, const std::type_info& bonusClass,
                const std::function<void(IBonus&)>& give);

// ---- Free spins ----

// The bonuses that may play the free spins that a spin has won. A machine uses only one: a special kind is
// preferred to the plain one, and the plain one to the cascading one. Before the plain one, a chooser may let
// the player find out what was won.
enum class FreeSpinPlayer {
    Pick,
    Flame,
    Dozuzozuv,
    ZevoderIvUroDuze,
    Plain,
    Cascading,
    MysteryDoorChooser,
    GenieChooser
};

struct FreeSpinClaim {
    using Setter = std::function<void(IBonus&, const std::shared_ptr<SpinModel::FreeSpinBonusResult>&)>;
    FreeSpinClaim(FreeSpinPlayer player, const std::type_info& bonusClass, Setter setter);
};

//     static const PlaysFreeSpins<FreeSpinBonus> claim(FreeSpinPlayer::Plain, &FreeSpinBonus::SetMessage);
template <class Bonus>
struct PlaysFreeSpins : FreeSpinClaim {
    template <class SetMessage>
    PlaysFreeSpins(FreeSpinPlayer player, SetMessage setMessage)
        : FreeSpinClaim(player, typeid(Bonus), [=](IBonus& bonus, const auto& freeSpins) {
              std::invoke(setMessage, static_cast<Bonus&>(bonus), freeSpins);
          }) {}
};

// True if the bonus is of exactly the class that is registered for this player.
bool IsPlayedBy(const IBonus& bonus, FreeSpinPlayer player);

// ---- Features ----

// Some features also play within bonuses, and are prepared for each spin there. One line beside the feature's
// class registers the function that does so.
struct FeatureClaim {
    explicit FeatureClaim(BonusClaim::Function claim);
};

// ---- For the spin controller ----

void ClaimBonuses(SlotGame& slotGame, const SpinModel::SpinResult& result);
void ClaimFeatures(SlotGame& slotGame, const SpinModel::SpinResult& result);

}  // namespace Slots
