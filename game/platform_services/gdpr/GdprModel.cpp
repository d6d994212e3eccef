/*
 * Lists the members of each model for the `MODEL` macro. The lists repeat the structs of the
 * header by hand, so a member that is added, renamed or removed there must be changed here too.
 */
#include "game/platform_services/gdpr/GdprModel.h"

#include "game/core/json/RecordType.h"

namespace Slots::GdprModel {

MODEL(IdentifierModel, (), (Value, Type));
MODEL(IdentifiersViewModel, (), (Identifiers));
MODEL(ConsentStatusResultModel, (), (Granted));
MODEL(OkResult, (), (StatusCode));
MODEL(ActivityResultModel, (), (ClaimCode));
MODEL(Error, (), (ErrorType, ErrorKey, Message));
MODEL(ApplicationToken, (),
      (TokenFormatVersion, ApplicationId, SemanticVersion, ExpiresAt, Roles, Signature, GameId));

}  // namespace Slots::GdprModel
