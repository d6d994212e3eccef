/*
 * Answers requests for portraits, from the device when it has one and otherwise through a question
 * to Facebook. The overloads for several requests pass each one to the single GetProfilePicture,
 * which falls back to DownloadImage when the cache returns null. Each of these ways ends in
 * Answer, so a request gets one answer, null when no portrait was found. The manager holds only a
 * reference to the cache, which must outlive it.
 */
#include "game/core/facebook/UserDataRequestManager.h"

#include "engine/object/Log.h"
#include "engine/render/Picture.h"
#include "game/core/facebook/FacebookOptions.h"
#include "game/core/facebook/ProfileImageCaching.h"
#include "game/core/text/Format.h"
#include "services/social/FacebookSdk.h"

namespace Slots {

static void Answer(const UsersRequestData& request, std::shared_ptr<Engine::Picture> picture) {
    if (request.ImageReceivedCallback) request.ImageReceivedCallback(std::move(picture));
}

void UserDataRequestManager::GetProfilePicture(const UsersRequestData& request) const {
    // A kept portrait is answered before this method returns, so a caller must be ready for its
    // callback to run inside the call.
    if (auto picture = _cache.RetrieveAsset(request.UserId)) return Answer(request, std::move(picture));
    DownloadImage(request);
}

void UserDataRequestManager::GetProfilePictures(const std::vector<UsersRequestData>& requests) const {
    for (const UsersRequestData& request : requests) GetProfilePicture(request);
}

// The routine takes its list by value, because it goes on in later frames when the caller's list
// may be gone.
Engine::Routine UserDataRequestManager::GetProfilePictures(std::vector<UsersRequestData> requests,
                                                           int batchCount) const {
    for (std::size_t i = 0; i < requests.size(); ++i) {
        GetProfilePicture(requests[i]);
        // The wait comes after the indices that divide evenly: with a batchCount of 3, after
        // requests 0, 3 and 6. Zero or a negative count is raised to 1, which avoids a division by
        // zero.
        if (i % std::size_t(std::max(1, batchCount)) == 0) co_await Engine::NextFrame();
    }
}

void UserDataRequestManager::DownloadImage(const UsersRequestData& request) const {
    namespace Sdk = Services::FacebookSdk;
    // The id becomes part of the path below, so a text that is no id is answered with null before
    // anything is asked.
    if (!ProfileImageCaching::IsUserId(request.UserId)) return Answer(request, nullptr);
    const auto* options = FacebookOptions::Options();
    const auto token = Sdk::CurrentAccessToken();
    const bool isPlayer = token && token->userId == request.UserId;
    const std::string path =
        Format("/{1}/picture?type=square&height={0}&width={0}", options ? options->ProfilePictureSize : 128,
               isPlayer ? "me" : request.UserId);
    // The request is copied into the callback, but the manager is held by pointer, so it has to
    // live until Facebook has answered.
    Sdk::Ask({path}, [this, request](const Sdk::GraphResult& result) {
        if (!result.error.empty())
            Engine::LogError("[FACEBOOK LIBRARY]: Error getting player profile picture: " + result.error);
        else if (!result.texture)
            Engine::LogError(
                "[FACEBOOK LIBRARY]: There was a problem retrieving the user's profile image. The returned "
                "Texture "
                "was null.");
        if (!result.error.empty() || !result.texture) return Answer(request, nullptr);

        if (request.CacheAssetWhenReceived) try {
                _cache.CacheAsset(*result.texture, request.UserId);
            } catch (...) {  // the portrait can be shown even if it cannot be kept
                Engine::LogCurrentException("keeping a portrait from Facebook");
            }
        Answer(request, Engine::Picture::FromPixels(*result.texture));
    });
}

}  // namespace Slots
