#include "engine/object/Described.h"
#include "engine/scene/Component.h"
#include "game/wins/jackpots/JackpotsPaytablePage.h"

namespace Slots {

// For parts of a machine that are there only with jackpots, or only without.
class JackpotSwitch : public Engine::Component {
public:
    void OnCreated() override { Host().SetActive(JackpotsPaytablePage::IsNeeded() == _isForJackpots); }

private:
    bool _isForJackpots = true;
    AUTHORED(JackpotSwitch, _isForJackpots)
};
DESCRIBED(JackpotSwitch, Engine::Component);

}  // namespace Slots
