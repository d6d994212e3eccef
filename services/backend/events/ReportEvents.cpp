// Events that only report something. They are answered without data.
#include "services/backend/events/Event.h"

namespace Services {
namespace {

boost::json::object TakeReport(EventCall&) { return {}; }

[[maybe_unused]] const bool reportEvents = AddEvents({{"SetPriceData", TakeReport}});

}  // namespace
}  // namespace Services
