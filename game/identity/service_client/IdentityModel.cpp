/*
 * Names the members of each model struct, in the order of the header, for the shared record code,
 * so a new member has to be listed here too.
 */
#include "game/identity/service_client/IdentityModel.h"

#include "game/core/json/RecordType.h"

namespace Slots::IdentityModel {

MODEL(TokenResponse, (), (Token, ExpiresAt));
MODEL(AccountMoved, (), (OtherPersonId, ReadOnlyPersonToken, ExpiresAt));
MODEL(PersonConflict, (), (OtherPersonToken, ExpiresAt));
MODEL(Person, (), (Id, Enabled, MergedIntoPersonId));
MODEL(PersonPatch, (), (Enabled));
MODEL(Credential, (), (Id, ProviderId, PersonId, ExternalId));
MODEL(Lineage, (), (Relatives, TerminalDescendant));
MODEL(Provider, (), (Id, DisplayName));

}  // namespace Slots::IdentityModel
