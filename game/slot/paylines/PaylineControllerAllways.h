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

// Shows wins that need no lines: all ways that pay for one symbol together, then those of the next.
class PaylineControllerAllways : public PaylineControllerBase {
public:
    void Initialize(SlotGame* argSlotGame, float argDefaultCycleTime) override;
    void SetupPaylines(const PaylineResultList& argPaylineResults) override;
    Engine::Routine ShowAllPaylines(PaylineResultList argPaylineResults) override;  // there are none
    Engine::Routine ShowPaylineWins(bool argLoop) override;
    Engine::Routine ShowAllPaylineWins(bool argLoop) override;
    void Skip() override {}
    void Reset() override;

    void Pause() override {}
    void Resume() override {}
    bool IsPaused() const override { return false; }

private:
    using Symbols = std::vector<Engine::Ref<Symbol>>;  // each once
    // A symbol that pays, and all that win with it, the wilds too.
    using Group = std::pair<std::string, Symbols>;

    void AddWin(const SpinModel::PaylineResult& result);
    std::string PaidSymbol(const std::string& name, const SpinModel::PaylineResult& result) const;
    Symbols& GroupOf(const std::string& paidSymbol);

    void Show(const Symbols& winning);  // instead of what is shown
    void Hide();
    void PlaySound(const Symbols& group);

    std::shared_ptr<AllWaysConfig> _config;
    std::vector<Group> _groups;            // as the result names them
    Symbols _independentAnimatingSymbols;  // shown on their own, and beside each group
    Symbols _shownSymbols;
    Symbols _inactiveSymbols;  // of the display before: they dim with the next one
    std::set<std::string> _playedSymbolAudios;
};

}  // namespace Slots
