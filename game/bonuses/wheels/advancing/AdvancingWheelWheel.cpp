/*
 * Builds a wheel from its slots, deals payouts to them and finds the slot on which the wheel has
 * to stop. `Initialize` creates the slots and sorts the payouts of the pools, which `GetPrizeTier`
 * needs to choose backgrounds. `SetPrizes` then deals the given entries to random slots and fills
 * the remaining payout slots with decorations. `GetPrizeIndex` looks up the slot for an entry, and
 * `MakeRoomFor` changes a slot so that one fits.
 */
#include "game/bonuses/wheels/advancing/AdvancingWheelWheel.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "game/bonuses/wheels/advancing/AdvancingWheelBonusGame.h"
#include "game/core/collections/Lists.h"
#include "game/core/text/Format.h"
#include "game/spin_service/model/WeightedValues.h"

namespace Slots {

DESCRIBED(AdvancingWheelWheel, Engine::Component);

// Empty for a pool of another kind.
static std::vector<std::int64_t> PayoutsOfPool(const SpinModel::AdvancingWheelPrizeDetail* pool) {
    std::vector<std::int64_t> payouts;
    if (pool && pool->WeightedPrizes)
        for (const auto& prize : *pool->WeightedPrizes)
            if (const auto* payout = dynamic_cast<const SpinModel::WeightedPayout*>(prize.get()))
                payouts.push_back(payout->Payout.value_or(0));
    return payouts;
}

void AdvancingWheelWheel::Initialize(const SpinModel::AdvancingWheelDetails& details) {
    if (std::exchange(_initialized, true)) return;
    _wheelDetails = details;
    const auto names = details.WheelDefinition.value_or(std::vector<std::string>());
    // A slot's index is its position in `Prizes`. Anchors beyond the end of the wheel's definition
    // become "COLLECT" slots.
    for (const auto& anchor : PrizeTransforms) {
        const std::size_t index = Prizes.size();
        Prizes.emplace_back(&Engine::Content::Copy(*PrizePrefab, anchor))
            ->Initialize(index < names.size() ? names[index] : "COLLECT", int(index));
    }
    // `DrawDecoration` uses the pool without checking that it is there.
    if (!_wheelDetails.PrizePool) _wheelDetails.PrizePool.emplace();
    for (const auto& [name, pool] : *_wheelDetails.PrizePool)
        std::ranges::copy(PayoutsOfPool(pool.get()), std::back_inserter(_orderedPrizes));
    std::ranges::sort(_orderedPrizes);
}

void AdvancingWheelWheel::Rotate(float degrees, Engine::Vector3 axis) {
    _rotation = degrees;
    WheelTransform->place.tilt = {degrees * axis.x, degrees * axis.y};
    WheelTransform->SetTurn(degrees * axis.z);
}

// ---- Dealing ----

int AdvancingWheelWheel::GetPrizeTier(std::int64_t value) const {
    if (_orderedPrizes.empty()) return 0;
    // The search starts at the second payout, so a value below the lowest still gets tier 0. With
    // payouts 1, 2, 5 and 10 and two backgrounds, a value of 5 base bets finds 10 at position 3,
    // and (3 - 1) * 2 / 4 gives tier 1. The result stays below the number of backgrounds, since
    // the position less one is below the number of payouts.
    const auto higher = std::upper_bound(_orderedPrizes.begin() + 1, _orderedPrizes.end(),
                                         value / AdvancingWheelBonusGame::GetBaseBet());
    return int((higher - _orderedPrizes.begin() - 1) * PrizePrefab->PayoutTiers() /
               std::ssize(_orderedPrizes));
}

void AdvancingWheelWheel::Deal(AdvancingWheelPrizeController& slot, const Entry& entry) const {
    slot.SetPrizeAmount(&entry, GetPrizeTier(entry.Value.value_or(0)));
}

void AdvancingWheelWheel::SetPrizes(const std::vector<std::shared_ptr<Entry>>& entries) {
    std::vector<AdvancingWheelPrizeController*> open;
    for (const auto& slot : Prizes) {
        slot->ResetPrize();
        slot->SetBackground();  // otherwise the slot would show the multiplier of the last bonus
        slot->SetPrizeAmount(nullptr);
        if (slot->IsPayout()) open.push_back(slot);
    }
    // The entries take the first open slot of their name, so this is what makes their places
    // random.
    Shuffle(open);
    for (const auto& entry : entries) {
        const auto fitting = std::ranges::find_if(open, [&](auto* slot) { return slot->IsNamedBy(*entry); });
        // Only payout slots are open, so entries for multipliers or advances are passed over here.
        if (fitting == open.end()) continue;
        Deal(**fitting, *entry);
        // A slot holds one payout, so two entries of the same name must go to different slots.
        open.erase(fitting);
    }
    for (auto* slot : open) Deal(*slot, DrawDecoration(slot->PrizeName()));
}

// Never draws the last payout of a pool: only players who win it see it.
AdvancingWheelWheel::Entry AdvancingWheelWheel::DrawDecoration(PrizeName name) const {
    const bool isSmall = name == PrizeName::SMALL;
    const auto* pool = _wheelDetails.PrizePool->Find(isSmall ? "small" : "big");
    const auto payouts = PayoutsOfPool(pool ? pool->get() : nullptr);
    // The upper bound is exclusive: four payouts give an index from 0 to 2. A single payout is
    // drawn itself.
    const std::int64_t payout =
        payouts.empty() ? 0 : payouts[Engine::RandomInteger(0, std::max(1, int(payouts.size()) - 1))];
    return {isSmall ? "SMALL" : "BIG", "Payout", payout * AdvancingWheelBonusGame::GetBaseBet()};
}

// ---- Where it stops ----

// A payout that was already taken ends the bonus like a "COLLECT" slot, so both fit that entry.
int AdvancingWheelWheel::GetPrizeIndex(const Entry& entry) const {
    // A copy is shuffled, because the order of `Prizes` must keep matching the indices. The
    // shuffle picks at random among several fitting slots.
    auto slots = Prizes;
    Shuffle(slots);
    for (const auto& slot : slots) {
        // Payouts must also match in value. For other prizes the name is enough, since `Collect`
        // sets the multiplier's look from the entry.
        const bool fits =
            slot->Collected()
                ? entry.PrizeName == "COLLECT"
                : slot->IsNamedBy(entry) && (!slot->IsPayout() || slot->Value() == entry.Value.value_or(0));
        if (fits) return slot->Index();
    }
    Engine::LogError(Format("Couldn't find matching prize for: {0} {1}", entry.PrizeName.value_or(""),
                            entry.Value.value_or(0)));
    return -1;
}

// Prefers a slot that was already taken, so that the prizes still to come keep theirs.
int AdvancingWheelWheel::MakeRoomFor(const Entry& entry) {
    AdvancingWheelPrizeController* room = nullptr;
    for (const auto& slot : Prizes)
        if (slot->IsNamedBy(entry) && (!room || slot->Collected())) room = slot;
    if (!room) return -1;
    // This must precede `Deal`, which clears the collected mark of a payout without triggering the
    // animator, so that the slot would stay struck out.
    room->ResetPrize();
    Deal(*room, entry);
    return room->Index();
}

}  // namespace Slots
