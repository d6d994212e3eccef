#pragma once

#include "tests/support/MachineGameTest.h"

namespace Slots {

// A wild that covers a reel does not change the names of its symbols, so these tests look at what is drawn.
class TallWildsTest : public MachineGameTest {
protected:
    // Expects the reels to show the backend's result. On reels with a wild, a large symbol must cover the
    // whole window and hide the others; on all other reels, the symbols must be visible.
    static void ExpectWildReelsCovered(const SpinModel::SpinResult& spin,
                                       const std::vector<std::string>& covers) {
        for (const auto& reel : Machine().ReelManager()->Children()) {
            SCOPED_TRACE(reel->Index());
            const auto symbols = reel->VisibleSymbols();
            const bool isWild = reel->IsSymbolVisible("WILD");
            for (std::size_t row = 0; row < symbols.size(); ++row) {
                EXPECT_EQ(symbols[row]->ReelStripName(), (*spin.ReelWindow)[reel->Index()][row]);
                EXPECT_EQ(symbols[row]->Get<Engine::SpriteRenderer>()->IsEnabled(), !isWild);
            }
            int over = 0;
            for (const std::string& name : covers)
                for (const Engine::SceneObject* cover : OnShow(name)) {
                    const Engine::Vector away = cover->WorldPosition() - symbols[1]->Host().WorldPosition();
                    const auto reach = float(80 * cover->Get<Symbol>()->RepresentedSymbolsWide());
                    over += std::abs(away.x) < reach && std::abs(away.y) < 20;
                }
            EXPECT_EQ(over, isWild);
        }
    }
};

}  // namespace Slots
