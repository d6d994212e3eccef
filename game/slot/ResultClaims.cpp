/*
 * Passes a spin's result to the bonuses and features that have registered a claim on it. Claims
 * are collected in static registries while the program starts; later `ClaimBonuses` and
 * `ClaimFeatures` run them for a result. A bonus claim typically ends in `QueueBonus`, which finds
 * a free bonus of the class, gives it its part of the result and adds it to the controller. Free
 * spins are one such claim, which chooses among several possible players.
 */
#include "game/slot/ResultClaims.h"

#include <map>
#include <vector>

#include "game/slot/BonusController.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/SlotGame.h"

namespace Slots {
namespace {

using SpinModel::FreeSpinBonusResult;
using SpinModel::SpinResult;

struct FreeSpinClaimant {
    const std::type_info* bonusClass;
    FreeSpinClaim::Setter setter;
};

// The registries are statics within functions, because claims register from static objects in
// other source files, whose order of construction is not fixed. The first use creates the
// registry.
std::multimap<BonusStep, BonusClaim::Function>& BonusClaims() {
    static std::multimap<BonusStep, BonusClaim::Function> claims;
    return claims;
}
std::map<FreeSpinPlayer, FreeSpinClaimant>& FreeSpinClaims() {
    static std::map<FreeSpinPlayer, FreeSpinClaimant> claims;
    return claims;
}
std::vector<BonusClaim::Function>& FeatureClaims() {
    static std::vector<BonusClaim::Function> claims;
    return claims;
}

bool QueueFreeSpins(SlotGame& slotGame, FreeSpinPlayer player,
                    const std::shared_ptr<FreeSpinBonusResult>& freeSpins) {
    const auto found = FreeSpinClaims().find(player);
    // False if no class is registered for this player or if the machine has no free bonus of that
    // class, so the caller can try another.
    return found != FreeSpinClaims().end() &&
           QueueBonus(slotGame, *found->second.bonusClass,
                      [&](IBonus& bonus) { found->second.setter(bonus, freeSpins); });
}

void ClaimFreeSpins(SlotGame& slotGame, const SpinResult& result) {
    using enum FreeSpinPlayer;
    const auto& freeSpins = result.FreeSpinBonusResult;
    if (!freeSpins) return;
    // All of these bonuses are taken, so that a result within the free spins finds none of them free.
    bool isQueued = false;
    // The order is the order of preference: the first player that can be queued gets the free
    // spins, and the later ones are merely taken.
    for (const auto player : {Pick, Flame, Dozuzozuv, ZevoderIvUroDuze}) {
        if (!isQueued)
            isQueued = QueueFreeSpins(slotGame, player, freeSpins);
        else if (const auto other = FreeSpinClaims().find(player); other != FreeSpinClaims().end())
            slotGame.BonusFactory().GetAvailableBonus(*other->second.bonusClass);
    }
    if (isQueued) return;
    if (result.HauntedBonusResult) return;  // the haunted bonus plays the free spins itself

    // The plain bonus is taken first, because without it there is nothing to choose. The choosers have a
    // higher priority, and so play before it.
    if (!QueueFreeSpins(slotGame, Plain, freeSpins)) {
        QueueFreeSpins(slotGame, Cascading, freeSpins);
        return;
    }
    QueueFreeSpins(slotGame, MysteryDoorChooser, freeSpins);
    QueueFreeSpins(slotGame, GenieChooser, freeSpins);
}

const BonusClaim freeSpinClaim(BonusStep::FreeSpins, ClaimFreeSpins);

}  // namespace

BonusClaim::BonusClaim(BonusStep step, Function claim) { BonusClaims().emplace(step, std::move(claim)); }

FreeSpinClaim::FreeSpinClaim(FreeSpinPlayer player, const std::type_info& bonusClass, Setter setter) {
    // `emplace` keeps an existing entry, so a second class registered for the same player has no
    // effect. The pointer stays valid, because type information lives until the program ends.
    FreeSpinClaims().emplace(player, FreeSpinClaimant{&bonusClass, std::move(setter)});
}

bool IsPlayedBy(const IBonus& bonus, FreeSpinPlayer player) {
    const auto found = FreeSpinClaims().find(player);
    // `typeid` of a reference gives the object's actual class, and the match is exact: a class
    // derived from the registered one does not count.
    return found != FreeSpinClaims().end() && *found->second.bonusClass == typeid(bonus);
}

FeatureClaim::FeatureClaim(BonusClaim::Function claim) { FeatureClaims().push_back(std::move(claim)); }

bool QueueBonus(SlotGame& slotGame, const std::type_info& bonusClass,
                const std::function<void(IBonus&)>& give) {
    IBonus* bonus = slotGame.BonusFactory().GetAvailableBonus(bonusClass);
    if (!bonus) return false;
    // The bonus gets its result before it is queued, so the controller does not receive a bonus
    // without one.
    give(*bonus);
    slotGame.BonusController().AddBonus(bonus);
    return true;
}

void ClaimBonuses(SlotGame& slotGame, const SpinResult& result) {
    // The multimap runs the claims in the order of their steps, and those of the same step in the
    // order of registration.
    for (const auto& [step, claim] : BonusClaims()) claim(slotGame, result);
}

void ClaimFeatures(SlotGame& slotGame, const SpinResult& result) {
    for (const auto& claim : FeatureClaims()) claim(slotGame, result);
}

}  // namespace Slots
