/*
 * Runs one slot of a bonus wheel: which prize it stands for, how it looks and how it is won.
 * `Initialize` must come first, since it fetches the animator and fixes the kind of prize;
 * `SetPrizeAmount` then gives the slot its value and background. `Collect` starts an animation and
 * waits until that animation calls `CollectFinished`. `_collected` marks a payout as taken until
 * `ResetPrize` or a new amount clears it.
 */
#include "game/bonuses/wheels/advancing/AdvancingWheelPrizeController.h"

#include <boost/algorithm/string/predicate.hpp>

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/ui/widgets/FormatUtils.h"

namespace Slots {

DESCRIBED(AdvancingWheelPrizeTile, Engine::Component);
DESCRIBED(AdvancingWheelPrizeController, Engine::Component);

constexpr Engine::NameHash TriggerFail = "TriggerFail", TriggerReset = "TriggerReset";

std::optional<PrizeName> ParsePrizeName(std::string_view name) {
    // The order must match the enum `PrizeName`, because the index is cast to it: "big" is found
    // at index 1, which is `BIG`.
    constexpr std::string_view kNames[] = {"SMALL", "BIG", "MULTIPLIER", "ADVANCE", "COLLECT"};
    for (std::size_t index = 0; index < std::size(kNames); ++index)
        if (boost::iequals(name, kNames[index], std::locale::classic())) return PrizeName(index);
    return std::nullopt;
}

PrizeType PrizeTypeOf(const SpinModel::AdvancingWheelPrizeEntry& entry) {
    if (entry.PrizeType == "payout") return PrizeType::Payout;
    if (entry.PrizeType == "multiplier") return PrizeType::Multiplier;
    return entry.PrizeType == "advance" ? PrizeType::Advance : PrizeType::Collect;
}

void AdvancingWheelPrizeController::Initialize(const std::string& wheelPrizeName, int index) {
    _animator = Get<Engine::Animator>();
    _index = index;
    ResetPrize();
    PrizeText->Host().SetActive(false);
    const auto name = ParsePrizeName(wheelPrizeName);
    if (!name) {
        const std::runtime_error failure("no prize is called so");
        Engine::LogError(Format("Could not get prize type from {0}: {1}", wheelPrizeName, failure.what()));
        throw failure;
    }
    _prizeName = *name;
    SetBackground();
}

void AdvancingWheelPrizeController::CheckContent() {
    const auto* animator = Get<Engine::Animator>();
    if (!animator || !animator->HasParameter(TriggerFail) || !animator->HasParameter(TriggerReset))
        throw std::runtime_error("it needs an animator with the triggers TriggerFail and TriggerReset");
    if (PayoutBackgrounds.empty() || MultiplierBackgrounds.empty())
        throw std::runtime_error("it needs backgrounds for payouts and for multipliers");
}

// ---- The look of a slot ----

void AdvancingWheelPrizeController::ResetPrize() {
    // The animator gets the trigger only if the slot was struck out, so resetting a fresh slot
    // does nothing.
    if (std::exchange(_collected, false)) _animator->SetTrigger(TriggerReset.hash);
}

// A null tile matches none of them, so all are hidden.
void AdvancingWheelPrizeController::ShowOnly(const AdvancingWheelPrizeTile* tile) {
    for (auto* any : PrizeGroup->GetAllInChildren<AdvancingWheelPrizeTile>(true))
        any->Host().SetActive(any == tile);
}

void AdvancingWheelPrizeController::SetBackground() {
    if (IsPayout()) return ShowOnly(PayoutBackgrounds[0]);
    if (_prizeName == PrizeName::MULTIPLIER) return ShowOnly(MultiplierBackgrounds[0]);
    ShowOnly(_prizeName == PrizeName::ADVANCE ? AdvanceBackground.Get() : nullptr);
}

// Without an entry only the visibility of the text is updated. Without a background index a payout
// keeps its present background.
void AdvancingWheelPrizeController::SetPrizeAmount(const Entry* entry, std::optional<int> backgroundIndex) {
    PrizeText->Host().SetActive(IsPayout());
    if (!entry) return;
    if (IsPayout()) {
        _collected = false;
        _value = entry->Value.value_or(-1);
        PrizeText->SetText(FormatUtils::AbbreviateValue(_value));
        if (backgroundIndex) ShowOnly(PayoutBackgrounds[*backgroundIndex]);
    } else if (_prizeName == PrizeName::MULTIPLIER) {
        const auto fitting = std::ranges::find(MultiplierBackgrounds, entry->Value.value_or(0),
                                               [](const auto& tile) { return tile->Value; });
        // A multiplier that has no tile of its own gets the first one.
        ShowOnly(fitting == MultiplierBackgrounds.end() ? MultiplierBackgrounds[0] : *fitting);
    }
}

// ---- The wheel has stopped on the slot ----

Engine::Routine AdvancingWheelPrizeController::Collect(Entry entry) {
    // A taken payout and an "ADVANCE" slot have nothing to animate, so they finish at once.
    if (_collected || _prizeName == PrizeName::ADVANCE) co_return CollectFinished();
    SetPrizeAmount(&entry);
    // This must follow `SetPrizeAmount`, which clears the flag for payouts.
    _collected = IsPayout();
    // Set before the trigger, so that a `CollectFinished` called by the animation cannot be
    // overwritten, which would leave the loop below waiting forever.
    _animating = true;
    _animator->SetTrigger(TriggerFail.hash);
    while (_animating) co_await Engine::NextFrame();
}

void AdvancingWheelPrizeController::CollectFinished() {
    // A multiplier can be won again, so its look is restored at once. A payout stays struck out
    // until it is reset.
    if (_prizeName == PrizeName::MULTIPLIER) _animator->SetTrigger(TriggerReset.hash);
    _animating = false;
}

}  // namespace Slots
