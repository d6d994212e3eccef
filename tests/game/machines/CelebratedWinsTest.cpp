#include <map>
#include <set>

#include "engine/object/Described.h"
#include "game/machine_view/big_win/BigWinController.h"
#include "game/slot/ISpinsBonus.h"
#include "game/spin_service/model/ExpandingSymbols.h"
#include "game/state/BasicGameInfo.h"
#include "tests/support/MachineGameTest.h"

namespace Slots {
namespace {

// Notes each spin that is played, paid or not, with the number of its celebrations, which it cuts short.
class CelebrationWatcher : public Engine::Component {
public:
    struct Spin {
        std::string outcome;
        int celebrations = 0;
    };
    std::map<std::shared_ptr<SpinModel::SpinResult>, Spin> spins;
    std::string outcome;  // that is played

    void OnFrame() override {
        const auto bonus = GameViewUIController::Instance()->BonusSpins()->SpinsBonus();
        auto result = bonus ? bonus->SpinInPlay() : nullptr;
        if (!result) result = SlotsEngineGetCurrentGame()->CurrentSpinResult();
        if (!result) return;
        if (!_result || *result != *_result) _result = result;  // a fleet makes a new copy each time
        Spin& spin = spins.try_emplace(_result, Spin{outcome}).first->second;
        auto* const celebration = Engine::TheWorld().FindComponent<BigWinController>();
        if (celebration && celebration != _celebration.Get()) {
            ++spin.celebrations;
            celebration->SkipCelebration();
        }
        _celebration = celebration;
    }

private:
    std::shared_ptr<SpinModel::SpinResult> _result;
    Engine::Ref<BigWinController> _celebration;
};
DESCRIBED(CelebrationWatcher, Engine::Component);

// What the reels have won. Games of their own, such as wheels, decide themselves how they show their prizes.
std::int64_t WinOf(const SpinModel::SpinResult& spin) {
    using namespace SpinModel;
    const auto& bloom = spin.ExpandingSymbolResult;
    return Total(spin.PaylineResults, &PaylineResult::CompoundPayout) +
           Total(spin.ScatterResults, &ScatterResult::CompoundPayout) +
           Total(spin.CascadingPaylineResults, &CascadingPaylineResult::TotalPayout) +
           (bloom ? Total(bloom->PaylineResult, &PaylineResult::CompoundPayout) : 0);
}

class CelebratedWinsTest : public MachineGameTest, public testing::WithParamInterface<std::string> {
protected:
    CelebratedWinsTest() {
        Enter(GetParam());
        TheGameInfo().bigWinMinRatio = 0.001;
    }
    ~CelebratedWinsTest() override { TheGameInfo().bigWinMinRatio = _before; }

private:
    const double _before = TheGameInfo().bigWinMinRatio;
};

INSTANTIATE_TEST_SUITE_P(Machines, CelebratedWinsTest, testing::ValuesIn(PlayableMachines()),
                         [](const auto& test) { return test.param; });

// Here every win counts as big, so that a few spins have many of them.
TEST_P(CelebratedWinsTest, EachBigWinIsCelebratedOnce) {
    auto& watcher = Machine().Host().AddChild("Celebration watcher").Add<CelebrationWatcher>();
    for (const std::string& outcome : NamedOutcomes(GetParam())) {
        if (!std::set<std::string>{"BigWin", "FreeSpinsWithWin", "Bloom", "Fleet"}.contains(outcome))
            continue;
        watcher.outcome = outcome;
        Play(outcome);
    }
    int wins = 0;
    for (const auto& [result, spin] : watcher.spins) {
        SCOPED_TRACE(spin.outcome + ", a spin of " + *result->MathModelId + " that wins " +
                     std::to_string(WinOf(*result)));
        EXPECT_GE(spin.celebrations, int(WinOf(*result) > 0));
        EXPECT_LE(spin.celebrations, int(*result->TotalPayout > 0));
        wins += spin.celebrations;
    }
    EXPECT_GT(wins, 1);
}

}  // namespace
}  // namespace Slots
