#pragma once

#include "game/core/rest/RestCall.h"
#include "game/core/tasks/TaskExtensions.h"
#include "game/identity/service_client/IdentityModel.h"

// The replies of the identity service. The status code, given behind each slot, determines which slot is
// filled.
namespace Slots {

struct GetApplicationTokenResponse : IRestServiceResponse {
    std::optional<IdentityModel::TokenResponse> TokenResponseDTOSlot;  // 200
};

struct GetPersonTokenResponse : IRestServiceResponse {
    std::optional<IdentityModel::TokenResponse> TokenResponseDTOSlot;    // 200, and 201 for a new player
    std::optional<IdentityModel::AccountMoved> AccountMovedDTOSlot;      // 301
    std::optional<IdentityModel::PersonConflict> PersonConflictDTOSlot;  // 409
};
using GetGuestPersonTokenResponse = GetPersonTokenResponse;
using GetFacebookPersonTokenResponse = GetPersonTokenResponse;
using GetGooglePersonTokenResponse = GetPersonTokenResponse;

struct PatchFromPersonResponse : IRestServiceResponse {
    std::optional<IdentityModel::Person> PersonDTOSlot;  // 200, like the slots of all replies below
};

struct GetCredentialResponse : IRestServiceResponse {
    std::optional<std::vector<IdentityModel::Credential>> ListOfCredentialsDTOSlot;
};

struct GetLineageFromPersonResponse : IRestServiceResponse {
    std::optional<IdentityModel::Lineage> LineageDTOSlot;
};

struct GetProviderResponse : IRestServiceResponse {
    std::optional<std::vector<IdentityModel::Provider>> ListOfProvidersDTOSlot;
};

struct DeletePersonResponse : IRestServiceResponse {};
struct DeleteFromCredentialResponse : IRestServiceResponse {};
struct DeleteLineageFromPersonResponse : IRestServiceResponse {};

}  // namespace Slots
