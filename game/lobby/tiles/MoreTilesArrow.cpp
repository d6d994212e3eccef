#include "engine/object/Described.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/ScrollRect.h"

namespace Slots {

// An arrow at the end of a strip of machines. It shows that there are more of them, and a press scrolls on.
class MoreTilesArrow : public Engine::Component {
public:
    void OnFrame() override {
        _arrow->SetActive(_strip->ScrollSize() - _strip->ScrollPosition() > kNearTheEnd);
    }
    void ScrollOn() { _strip->ScrollRect().SetVelocity({-kPush, 0}); }

private:
    static constexpr float kNearTheEnd = 100;  // in units; so close to the end, the rest is partly visible
    static constexpr float kPush = 1500;       // in units per second; enough to scroll by about two tiles

    Engine::Ref<Engine::RecyclingList> _strip;
    Engine::Ref<Engine::SceneObject> _arrow;
    AUTHORED(MoreTilesArrow, _strip, _arrow, ScrollOn)
};
DESCRIBED(MoreTilesArrow, Engine::Component);

}  // namespace Slots
