#include "engine/object/Described.h"
#include "engine/scene/Component.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/slot/SlotClientUtils.h"
#include "game/slot/SlotsEngine.h"
#include "game/wins/jackpots/JackpotsPaytablePage.h"

namespace Slots {

// For parts of a machine that are there only while the bet can win a jackpot, or only while it can't.
class JackpotSwitch : public Engine::Component {
public:
    void OnCreated() override {
        if (const auto machine = SlotsEngineGetCurrentGame())
            machine->BetIndexChanged.Add(this, &JackpotSwitch::Follow);
        Follow(SlotsEngineCurrentGameGetBetIndex());
    }

private:
    void Follow(std::int32_t betIndex) {
        const auto machine = ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(
            SlotsEngineMachineName());
        const bool canWin = JackpotsPaytablePage::IsNeeded() &&
                            SlotClientUtils::GetHighestQualifiedJackpotTier(machine.get(), betIndex);
        Host().SetActive(canWin == _isForJackpots);
    }

    bool _isForJackpots = true;
    AUTHORED(JackpotSwitch, _isForJackpots)
};
DESCRIBED(JackpotSwitch, Engine::Component);

}  // namespace Slots
