#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "game/spin_service/model/Wheels.h"

namespace Engine {
class Animator;
class Label;
}  // namespace Engine

namespace Slots {

enum class PrizeName { SMALL, BIG, MULTIPLIER, ADVANCE, COLLECT };  // the first two are payouts
enum class PrizeType { Payout, Multiplier, Advance, Collect };

std::optional<PrizeName> ParsePrizeName(std::string_view name);  // ignores case
// An unknown type counts as `Collect`, which wins nothing.
PrizeType PrizeTypeOf(const SpinModel::AdvancingWheelPrizeEntry& entry);

// One of the looks that a slot can have.
class AdvancingWheelPrizeTile : public Engine::Component {
public:
    std::int64_t Value = 0;  // the multiplier that the tile shows
    AUTHORED(AdvancingWheelPrizeTile, Value)
};

// A slot of a wheel. A payout can be won only once, and is struck out afterwards.
class AdvancingWheelPrizeController : public Engine::Component {
public:
    using Entry = SpinModel::AdvancingWheelPrizeEntry;

    void Initialize(const std::string& wheelPrizeName, int index);  // throws for an unknown name
    void ResetPrize();
    void SetBackground();
    void SetPrizeAmount(const Entry* entry, std::optional<int> backgroundIndex = {});
    Engine::Routine Collect(Entry entry);
    void CollectFinished();  // called by its animation

    int Index() const { return _index; }
    Slots::PrizeName PrizeName() const { return _prizeName; }
    bool IsPayout() const { return _prizeName <= PrizeName::BIG; }
    bool IsNamedBy(const Entry& entry) const {
        return ParsePrizeName(entry.PrizeName.value_or("")) == _prizeName;
    }
    bool Collected() const { return _collected; }
    std::int64_t Value() const { return _value; }
    int PayoutTiers() const { return int(PayoutBackgrounds.size()); }

    void CheckContent() override;

private:
    void ShowOnly(const AdvancingWheelPrizeTile* tile);

    Engine::Ref<Engine::SceneObject> PrizeGroup;
    Engine::Ref<Engine::Label> PrizeText;
    std::vector<Engine::Ref<AdvancingWheelPrizeTile>> PayoutBackgrounds;  // from the lowest payouts up
    std::vector<Engine::Ref<AdvancingWheelPrizeTile>> MultiplierBackgrounds;
    Engine::Ref<AdvancingWheelPrizeTile> AdvanceBackground;
    AUTHORED(AdvancingWheelPrizeController, PrizeGroup, PrizeText, PayoutBackgrounds, MultiplierBackgrounds,
             AdvanceBackground, CollectFinished)

    int _index = 0;
    Slots::PrizeName _prizeName = PrizeName::COLLECT;
    std::int64_t _value = 0;
    bool _collected = false, _animating = false;
    Engine::Ref<Engine::Animator> _animator;
};

}  // namespace Slots
