#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/json/RecordType.h"
#include "game/state/GlobalData.h"

namespace Slots {

struct TownConfig {
    std::string notice;
};
RECORD(TownConfig, (), (notice));

// Tells in the backend's words who the other players are. It stands in every window that lists some.
class TownNotice : public Engine::Component {
public:
    void OnStarted() override {
        const auto town = GlobalData::Instance()->GetData<TownConfig>("TownConfig");
        Get<Engine::Label>()->SetText(town ? town->notice : "");
    }
};
DESCRIBED(TownNotice, Engine::Component);

}  // namespace Slots
