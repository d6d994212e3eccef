#include "services/backend/Accounts.h"
#include "services/backend/events/Event.h"

// The right of players to a copy of their data, and to be forgotten.
namespace Services {
namespace {

using boost::json::object;

// The data-protection service hands out the copy for this code.
object KeepClaimCode(EventCall& call) {
    call.player.ChangeDetails().features["claimCode"] = call.Text("ClaimCode");
    return {};
}

object ForgetPerson(EventCall& call) {
    call.accounts.Forget(call);
    return {};
}

[[maybe_unused]] const bool added =
    AddEvents({{"GDPRRequestPortability", KeepClaimCode}, {"GDPRRequestDelete", ForgetPerson}});

}  // namespace
}  // namespace Services
