/*
 * Turns the authored cell texts into positions, anew on each call and in their authored order.
 */
#include "game/bonuses/flames/FlameBonusSpinConfig.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(FlameBonusSpinConfig, BaseMachineConfig);

static FlameBonusSpinConfig::Cells ReadFlameCells(const std::vector<std::string>& texts) {
    FlameBonusSpinConfig::Cells cells;
    // std::stoi stops at the first character that is not part of the number, so "2;1" gives column
    // 2 from the whole text and row 1 from what follows the semicolon. It throws if it finds no
    // number.
    for (const std::string& text : texts)
        cells.push_back({std::stoi(text), std::stoi(text.substr(text.find(';') + 1))});
    return cells;
}

FlameBonusSpinConfig::Cells FlameBonusSpinConfig::FlameMarkPositions() const {
    return ReadFlameCells(_flameMarkPositions);
}

std::vector<FlameBonusSpinConfig::Cells> FlameBonusSpinConfig::BonusFlamePositions() const {
    std::vector<Cells> rounds;
    for (const auto& round : _bonusFlamePositions)
        rounds.push_back(ReadFlameCells(round.BonusFlamePositions));
    return rounds;
}

}  // namespace Slots
