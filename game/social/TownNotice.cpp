#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/json/RecordType.h"
#include "game/state/GlobalData.h"

namespace Slots {

struct TownConfig {
    std::string notice;
};
RECORD(TownConfig, (), (notice));

// A label that explains who the other players are, in the words of the backend. Every window that lists
// players has one.
class TownNotice : public Engine::Component {
public:
    void OnStarted() override {
        const auto town = GlobalData::Instance()->GetData<TownConfig>("TownConfig");
        Get<Engine::Label>()->SetText(town ? town->notice : "");
    }
};
DESCRIBED(TownNotice, Engine::Component);

}  // namespace Slots
