#include "engine/object/Described.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/ScrollRect.h"

namespace Slots {

// At the end of a strip of machines: shows that more of them follow, and a press brings them.
class MoreTilesArrow : public Engine::Component {
public:
    void OnFrame() override {
        _arrow->SetActive(_strip->ScrollSize() - _strip->ScrollPosition() > kNearTheEnd);
    }
    void ScrollOn() { _strip->ScrollRect().SetVelocity({-kPush, 0}); }

private:
    static constexpr float kNearTheEnd = 100;  // units: what is left is seen in part
    static constexpr float kPush = 1500;       // units a second: it coasts for about two tiles

    Engine::Ref<Engine::RecyclingList> _strip;
    Engine::Ref<Engine::SceneObject> _arrow;
    AUTHORED(MoreTilesArrow, _strip, _arrow, ScrollOn)
};
DESCRIBED(MoreTilesArrow, Engine::Component);

}  // namespace Slots
