/*
 * Declares the implementation of `IFacebookWrapper` on top of the Facebook SDK. It adds graph
 * requests that the interface does not offer, so code that needs those must hold this class
 * itself.
 */
#pragma once

#include "game/core/facebook/IFacebookWrapper.h"

namespace Services::FacebookSdk {
// This declaration is enough for the signature of `Ask`, and keeps the SDK's header out of the
// files that include this one.
struct GraphRequest;
}

namespace Slots {

// Has no fields: the login is the SDK's, so two instances give the same answers.
class FacebookWrapper : public IFacebookWrapper {
public:
    bool IsInitialized() const;
    Task<> EnsureSDKIsInitialized() override;

    Task<std::string> LogInWithPublishPermissions(const std::vector<std::string>& permissions) override;
    Task<std::string> LogInWithReadPermissions(const std::vector<std::string>& permissions) override;
    Task<> LogOut() override;

    bool IsLoggedIn() const override;
    std::string GetFacebookId() const override;
    std::string GetAccessToken() const override;

    // ---- The graph: the result is the raw reply, even if it reports an error ----

    Task<std::string> GetUserInfo();
    Task<std::string> GetUserPicture();
    Task<std::string> GetFriendsListWithApp();
    Task<std::string> GetFriendsListWithoutApp();
    Task<std::string> SharePicture(std::string imageBytes, std::string imageName);
    Task<std::string> FeedShare(std::string linkName, std::string linkCaption, std::string linkDescription,
                                std::string linkAddress, std::string pictureAddress);

private:
    // Static, so a request under way does not depend on the wrapper that started it.
    static Task<std::string> Ask(Services::FacebookSdk::GraphRequest request);
};

}  // namespace Slots
