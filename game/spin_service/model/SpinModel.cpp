/*
 * Gives `MODEL` the two base records.
 */
#include "game/spin_service/model/SpinModel.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

MODEL(Evaluation, (), ());
// Derived records inherit `Weight` through their base.
MODEL(IWeighted, (), (Weight));

}  // namespace Slots::SpinModel
