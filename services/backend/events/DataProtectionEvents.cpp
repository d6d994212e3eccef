#include "services/backend/events/Features.h"

// A player's right to a copy of his data, and to be forgotten.
namespace Services {
namespace {

using boost::json::object;

// Under this code the data-protection service has the copy ready.
object KeepClaimCode(EventCall& call) {
    call.player.ChangeDetails().features["claimCode"] = call.Text("ClaimCode");
    return {};
}

// What tells who somebody is goes at once. The coins and spins stay in the book, for nobody in particular.
object ForgetPerson(EventCall& call) {
    TellFeatures(&Feature::forget, call);
    call.player.ForgetPersonalRecords();
    PlayerDetails& details = call.player.ChangeDetails();
    details.displayName.clear();
    details.friendCode.clear();
    details.facebookId.clear();
    details.features.clear();
    return {};
}

[[maybe_unused]] const bool added =
    AddEvents({{"GDPRRequestPortability", KeepClaimCode}, {"GDPRRequestDelete", ForgetPerson}});

}  // namespace
}  // namespace Services
