// What the game only reports: that it has arrived is the whole answer.
#include "services/backend/events/Event.h"

namespace Services {
namespace {

boost::json::object TakeReport(EventCall&) { return {}; }

[[maybe_unused]] const bool reportEvents = AddEvents({{"SetPriceData", TakeReport}});

}  // namespace
}  // namespace Services
