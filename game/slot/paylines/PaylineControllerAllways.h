#pragma once

#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "game/slot/paylines/PaylineControllerBase.h"

namespace Slots {

class AllWaysConfig;
class Symbol;

// Shows wins that pay on all ways, without lines. All wins of one symbol are shown together, then those of
// the next symbol.
class PaylineControllerAllways : public PaylineControllerBase {
public:
    void Initialize(SlotGame* argSlotGame, float argDefaultCycleTime) override;
    void SetupPaylines(const PaylineResultList& argPaylineResults) override;
    // Does nothing, as there are no lines.
    Engine::Routine ShowAllPaylines(PaylineResultList argPaylineResults) override;
    Engine::Routine ShowPaylineWins(bool argLoop) override;
    Engine::Routine ShowAllPaylineWins(bool argLoop) override;
    void Skip() override {}
    void Reset() override;

    void Pause() override {}
    void Resume() override {}
    bool IsPaused() const override { return false; }

private:
    using Symbols = std::vector<Engine::Ref<Symbol>>;  // without duplicates
    // A paying symbol's name, and all symbols that win with it, including wilds.
    using Group = std::pair<std::string, Symbols>;

    void AddWin(const SpinModel::PaylineResult& result);
    std::string PaidSymbol(const std::string& name, const SpinModel::PaylineResult& result) const;
    Symbols& GroupOf(const std::string& paidSymbol);

    void Show(const Symbols& winning);  // replaces the wins that are shown
    void Hide();
    void PlaySound(const Symbols& group);

    std::shared_ptr<AllWaysConfig> _config;
    std::vector<Group> _groups;            // in the order of the result
    Symbols _independentAnimatingSymbols;  // shown alone, and together with each group
    Symbols _shownSymbols;
    Symbols _inactiveSymbols;  // symbols of the previous win, which dim when the next one is shown
    std::set<std::string> _playedSymbolAudios;
};

}  // namespace Slots
