#pragma once

#include <functional>
#include <memory>
#include <typeinfo>

#include "game/slot/IBonus.h"
#include "game/spin_service/model/SpinResult.h"

// How the parts of a spin result find the bonuses and features that play them. Each registers beside its
// class, so the machine names none of them, and runs without those that it does not have:
//
//     static const ClaimsBonus<PickemBonus> claim(BonusStep::Pickem, &SpinResult::PickemResult,
//                                                 &PickemBonus::SetMessage);
namespace Slots {

// The order in which a result is taken apart. Later ones of the same priority play first.
enum class BonusStep {
    FreeSpinPickPlayerAgency,
    VerozezizIzozoFreeSpinPickPlayerAgency,
    FreeSpins,  // `PlaysFreeSpins`, see below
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

// A claim that needs more than one part or bonus takes and queues them itself.
struct BonusClaim {
    using Function = std::function<void(SlotGame& slotGame, const SpinModel::SpinResult& result)>;
    BonusClaim(BonusStep step, Function claim);
};

// The usual claim: if the result has this part, a free bonus of exactly this class gets it and is queued.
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

// Takes a free bonus of exactly this class, lets it have its part of the result, and queues it. False if the
// machine has none that is free.
bool QueueBonus(SlotGame& slotGame, const std::type_info& bonusClass,
                const std::function<void(IBonus&)>& give);

// ---- Free spins ----

// Who may play the free spins that a spin has won. A machine has one of these: its own kind comes before the
// plain one, and that before the cascading one. With the plain one, a chooser first lets the player find out
// what he has won.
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

// Whether this bonus is of exactly the class that has this part.
bool IsPlayedBy(const IBonus& bonus, FreeSpinPlayer player);

// ---- Features ----

// Some features play within bonuses, and are armed for each spin there. One line beside such a feature's
// class says with what.
struct FeatureClaim {
    explicit FeatureClaim(BonusClaim::Function claim);
};

// ---- For the spin controller ----

void ClaimBonuses(SlotGame& slotGame, const SpinModel::SpinResult& result);
void ClaimFeatures(SlotGame& slotGame, const SpinModel::SpinResult& result);

}  // namespace Slots
