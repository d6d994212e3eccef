#include "game/bonuses/multi_machine/ZandrelViewDebug.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/bonuses/multi_machine/ZandrelBonus.h"
#include "game/bonuses/multi_machine/ZandrelStubUtilities.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/BonusController.h"

namespace Slots {

DESCRIBED(ZandrelViewDebug, Engine::Component);

// The bonus is queued as if it had been won, so that the bars follow it and the parent machine pauses.
void ZandrelViewDebug::Initialize(SlotGame& slotGame, ZandrelBonus& bonus) {
    ZandrelStubUtilities::Asked.Add(this, [&](auto result, std::function<void()> ended) {
        const auto view = GameViewUIController::Instance();
        if (view->IsSpinning() || view->Bonuses()->HasBonus()) return;
        Engine::Log(Engine::LogLevel::Info, "ZandrelViewDebug", "Starting Zandrel Bonus.");
        slotGame.PaylineManager()->StopPaylineCycle();
        bonus.Host().SetActive(true);
        for (const auto& spin : *result->ZandrelBonusSpins)
            for (const auto& ofMachine : *spin->SpinResults)
                ofMachine->MathModelId.reset();  // each machine plays its own model
        bonus.SetMessage(std::move(result));
        slotGame.BonusController().AddBonus(&bonus);
        slotGame.BonusController().StartNextBonus();
        view->Bonuses()->StartBonus({});
        bonus.Ended.Add(this, [this, &bonus, ended](std::uint64_t) {
            ended();
            bonus.Ended.RemoveListenersOf(this);
        });
    });
}

}  // namespace Slots
