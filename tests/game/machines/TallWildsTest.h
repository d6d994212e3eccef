#pragma once

#include "engine/object/Log.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {

using namespace Engine::Driver;

// A wild that covers a reel changes no name on it: so these tests look at what is drawn.
class TallWildsTest : public MachineGameTest {
protected:
    template <class Kind>
    static std::shared_ptr<Kind> EvaluationOf() {
        return MathModelExtensions::GetEvaluation<Kind>(*Machine().MathModel());
    }
    static FreeSpinBonus& StartFreeSpins(const char* outcome) {
        Start(outcome);
        WaitUntil([] { return View().FreeSpinBonus() != nullptr; }, "the free spins");
        return *View().FreeSpinBonus();
    }

    static std::vector<Engine::SceneObject*> OnShow(const std::string& name) {
        std::vector<Engine::SceneObject*> found;
        Machine().Host().ForEach([&](Engine::SceneObject& object) {
            if (object.IsActiveInHierarchy() && Engine::Content::IsCalled(object, name))
                found.push_back(&object);
        });
        return found;
    }

    // The reels stand as the backend says. Those with a wild are hidden under one that fills the window; all
    // others are seen.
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

    static void ExpectAllIsWell() {
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
        EXPECT_EQ(Engine::LoggedProblems(), std::vector<std::string>());
    }
};

}  // namespace Slots
