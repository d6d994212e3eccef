#include "game/bonuses/multi_machine/ZandrelViewDebug.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/bonuses/multi_machine/ZandrelBonus.h"
#include "game/bonuses/multi_machine/ZandrelStubUtilities.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/BonusController.h"

namespace Slots {

DESCRIBED(ZandrelViewDebug, Engine::Component);

// It is queued like one that was won, so that the bars follow it and the parent machine rests meanwhile.
void ZandrelViewDebug::Initialize(SlotGame& slotGame, ZandrelBonus& bonus) {
    ZandrelStubUtilities::Asked.Add(this, [&](auto result, std::function<void()> ended) {
        const auto view = GameViewUIController::Instance();
        if (view->IsSpinning() || view->HasBonus()) return;
        Engine::Log(Engine::LogLevel::Info, "ZandrelViewDebug", "Starting Zandrel Bonus.");
        slotGame.PaylineManager()->StopPaylineCycle();
        bonus.Host().SetActive(true);
        for (const auto& spin : *result->ZandrelBonusSpins)
            for (const auto& ofMachine : *spin->SpinResults)
                ofMachine->MathModelId.reset();  // each plays its own
        bonus.SetMessage(std::move(result));
        slotGame.BonusController().AddBonus(&bonus);
        slotGame.BonusController().StartNextBonus();
        view->StartBonus({});
        bonus.Ended.Add(this, [this, &bonus, ended](std::uint64_t) {
            ended();
            bonus.Ended.RemoveListenersOf(this);
        });
    });
}

}  // namespace Slots
