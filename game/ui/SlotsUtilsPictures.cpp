/*
 * Fetches pictures from the web and creates copies of machines' backgrounds from their bundles. A
 * download runs as a routine and reports through its callback, whereas a background is returned
 * directly and may be null.
 */
#include <boost/algorithm/string/replace.hpp>

#include "engine/http/Http.h"
#include "engine/object/Log.h"
#include "engine/render/Picture.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"
#include "game/core/content/BundleManager.h"
#include "game/core/text/Format.h"
#include "game/state/GameState.h"
#include "game/ui/SlotsUtils.h"

// Pictures from the web and from machines' bundles.
namespace Slots::SlotsUtils {

void SetButtonColors(Engine::Selectable& button, float alpha) { button.SetAlphaOfTints(alpha); }

// The parameters are taken by value, because the routine still uses them after its wait, when the
// caller's own may be gone.
Engine::Routine DownloadSprite(std::string url,
                               std::function<void(std::shared_ptr<Engine::Picture>)> finished) {
    constexpr std::chrono::seconds DOWNLOAD_TIMEOUT(10);
    constexpr float kSmallest = 9;  // services send a tiny picture if they have none
    // An address that already begins with "https:" stays as it is, since "http:" doesn't occur in
    // it.
    boost::algorithm::replace_all(url, "http:", "https:");
    const auto request = Engine::Http::Start({.url = url, .timeOut = DOWNLOAD_TIMEOUT});
    co_await Engine::Until([request] { return request.IsCompleted(); });

    std::shared_ptr<Engine::Picture> picture;
    if (request.Status() == Engine::TaskStatus::kSucceeded &&
        request.Result().outcome == Engine::HttpReply::kCompleted) {
        const Engine::HttpReply& reply = request.Result();
        // Bytes that are no picture are logged as an error, but a picture that is too small is
        // dropped silently: 8 by 50 becomes null, 9 by 9 is kept.
        picture = Engine::Picture::FromBytes(reply.body);
        if (!picture)
            Engine::LogError(
                Format("DownloadSprite Failed: isError=False, error={0}, isDone=True, Exception=no "
                       "picture in {1} bytes",
                       reply.statusText, reply.body.size()));
        else if (picture->Size().x < kSmallest || picture->Size().y < kSmallest)
            picture = nullptr;
    }
    // Reached after a failed or timed-out request too, with a null picture, so that the caller can
    // stop waiting.
    if (finished) finished(std::move(picture));
}

// ---- Backgrounds of machines ----

Engine::SceneObject* GetMachineBackground(std::optional<std::string> machineName, bool fallbackOnResources,
                                          bool allowErrors) {
    const std::string name = machineName.value_or(TheGameState().GetCurrentTheme());
    // The machine's name serves both as the bundle and as the first part of the path in it.
    Engine::SceneObject* background = BundleManager::Instance()->LoadAndInstantiateAsset(
        name, name + "/Collection/CollectionBackground", fallbackOnResources, allowErrors);
    if (background) background->place.position = {};
    return background;
}

Engine::SceneObject* GetMachineBackgroundWithColor(Engine::Color color,
                                                   std::optional<std::string> machineName,
                                                   bool fallbackOnResources, bool allowErrors) {
    Engine::SceneObject* background =
        GetMachineBackground(std::move(machineName), fallbackOnResources, allowErrors);
    if (!background) {
        Engine::LogError("was not able to locate a machineBackground");
        return nullptr;
    }
    // A background without an image on its top object is returned with its colours unchanged.
    if (auto* image = background->Get<Engine::Image>()) image->SetColor(color);
    return background;
}

}  // namespace Slots::SlotsUtils
