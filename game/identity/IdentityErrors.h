#pragma once

#include <stdexcept>
#include <string>

// The errors with which the tasks of the identity services fail.
namespace Slots {

#define IDENTITY_ERROR(Name)                                                       \
    class Name : public std::runtime_error {                                       \
    public:                                                                        \
        explicit Name(const std::string& message = {}) : runtime_error(message) {} \
    }

// ---- The application ----

IDENTITY_ERROR(ApplicationOrVersionDisabledException);
IDENTITY_ERROR(ApplicationOrVersionNotFoundException);

// ---- The player ----

IDENTITY_ERROR(UserDisabledException);
IDENTITY_ERROR(UserDataConflictException);  // the guest id of this device belongs to another player
IDENTITY_ERROR(AccountMovedException);      // the player was merged into another one
IDENTITY_ERROR(AccountAlreadyMergedException);
IDENTITY_ERROR(FailedToMergeAccountsException);
IDENTITY_ERROR(UnableToCollectDataToResolveUserDataConflictException);

// ---- The backend ----

IDENTITY_ERROR(ExpiredTokenException);
IDENTITY_ERROR(CouldNotAuthenticateWithGameSparksException);
IDENTITY_ERROR(GameSparksMismatchedPersonIdAndTokenException);
IDENTITY_ERROR(GameSparksAccountDamagedException);      // the player has to decide how to continue
IDENTITY_ERROR(GameSparksAccountDeactivatedException);  // deactivated by a merge
IDENTITY_ERROR(GameSparksAccountsMergedException);      // this login has completed a merge

// ---- Facebook ----

IDENTITY_ERROR(FacebookAccountNotFoundException);      // the token of the account is not accepted
IDENTITY_ERROR(FacebookAccountDataMismatchException);  // another account is logged in than the linked one
IDENTITY_ERROR(LoggedInToFacebookButNotLinkedException);
IDENTITY_ERROR(FacebookLinkedToDifferentGameSparksAccount);
IDENTITY_ERROR(GameSparksAccountAlreadyLinkedWithADifferentFacebookAccountException);

#undef IDENTITY_ERROR

// Thrown if a service has refused the tokens of a request for a reason that new tokens do not solve.
class AuthenticationError : public std::runtime_error {
    using runtime_error::runtime_error;
};

}  // namespace Slots
