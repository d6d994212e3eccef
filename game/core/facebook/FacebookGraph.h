/*
 * Plain data for friends and user details. Pictures are nested: a friend's address is at
 * `picture->data->url`, and both pointers are null until something fills them.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

// Replies of Facebook's graph, with its own names.
namespace Slots {

struct FacebookPicture {
    std::string url;
};
struct FacebookPictureContainer {
    std::shared_ptr<FacebookPicture> data;
};
struct FacebookFriend {
    std::string id, name;
    std::shared_ptr<FacebookPictureContainer> picture;
};
struct FacebookFriendsList {
    std::vector<std::shared_ptr<FacebookFriend>> data;
};

struct FacebookUserInfo {
    std::string Birthday, Email, Gender, FirstName, LastName;
};

}  // namespace Slots
