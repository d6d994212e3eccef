/*
 * Lists the members of each reply type for `RECORD`; the names must match those in the structs.
 */
#include "game/core/facebook/FacebookGraph.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(FacebookPicture, (), (url));
RECORD(FacebookPictureContainer, (), (data));
RECORD(FacebookFriend, (), (id, name, picture));
RECORD(FacebookFriendsList, (), (data));
RECORD(FacebookUserInfo, (), (Birthday, Email, Gender, FirstName, LastName));

}  // namespace Slots
