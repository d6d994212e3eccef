#pragma once

#include <stdexcept>
#include <string>

// What may go wrong with a player's identity. The tasks of the identity services fail with these.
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
IDENTITY_ERROR(UserDataConflictException);  // this guest belongs to another player
IDENTITY_ERROR(AccountMovedException);      // the player was merged into another one
IDENTITY_ERROR(AccountAlreadyMergedException);
IDENTITY_ERROR(FailedToMergeAccountsException);
IDENTITY_ERROR(UnableToCollectDataToResolveUserDataConflictException);

// ---- The backend ----

IDENTITY_ERROR(ExpiredTokenException);
IDENTITY_ERROR(CouldNotAuthenticateWithGameSparksException);
IDENTITY_ERROR(GameSparksMismatchedPersonIdAndTokenException);
IDENTITY_ERROR(GameSparksAccountDamagedException);      // the player decides how to go on
IDENTITY_ERROR(GameSparksAccountDeactivatedException);  // by a merge
IDENTITY_ERROR(GameSparksAccountsMergedException);      // just now

// ---- Facebook ----

IDENTITY_ERROR(FacebookAccountNotFoundException);      // its token is not accepted
IDENTITY_ERROR(FacebookAccountDataMismatchException);  // somebody else is logged in than the one linked
IDENTITY_ERROR(LoggedInToFacebookButNotLinkedException);
IDENTITY_ERROR(FacebookLinkedToDifferentGameSparksAccount);
IDENTITY_ERROR(GameSparksAccountAlreadyLinkedWithADifferentFacebookAccountException);

#undef IDENTITY_ERROR

// A service refuses a request's tokens for a reason that new tokens don't mend.
class AuthenticationError : public std::runtime_error {
    using runtime_error::runtime_error;
};

}  // namespace Slots
