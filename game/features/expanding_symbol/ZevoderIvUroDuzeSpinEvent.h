#pragma once

#include "game/slot/IFeature.h"
#include "game/slot/post_spin/PostSpinEvent.h"

namespace Slots {

// Holds the view's queue after a free spin until the feature has shown its win. Only then the whole win of
// the spin is counted.
class ZevoderIvUroDuzeSpinEvent : public PostSpinEvent {
public:
    explicit ZevoderIvUroDuzeSpinEvent(IPostSpinPayoutFeature* feature) : _feature(feature) {
        SetSortOrder(-1);
    }
    void StartEvent(std::function<void()> finished) override;

private:
    void PayOut();
    void Complete();

    Engine::Ref<IPostSpinPayoutFeature> _feature;
};

}  // namespace Slots
