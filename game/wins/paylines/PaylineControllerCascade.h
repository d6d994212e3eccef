#pragma once

#include "game/wins/paylines/PaylineControllerBase.h"

namespace Slots {

// Shows the steps of a cascade: what each has won, and how the reels fill up again.
class PaylineControllerCascade : public PaylineControllerBase {
public:
    using CascadingPaylineResultList = SpinModel::List<SpinModel::CascadingPaylineResult>;

    virtual void SetupCascadingPaylines(
        const CascadingPaylineResultList& argCascadingPaylineResults) = 0;  // before `ShowPaylineWins`
};

}  // namespace Slots
