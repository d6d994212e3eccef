/*
 * Small helpers for the rewards dialogs: they pass sounds on to the audio manager, build and
 * dispatch analytics reports, and swap a placeholder for a downloaded picture.
 */
#include "game/retention/rewards/RewardTools.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/ui/SlotsUtils.h"

namespace Slots::RewardTools {

void PlaySound(std::string_view event) { AudioManager::Instance()->TriggerOneShot(event); }

Engine::Routine ShowPicture(std::string url, Engine::Ref<Engine::Image> image,
                            Engine::Ref<Engine::SceneObject> placeholder) {
    placeholder->SetActive(true);
    image->Host().SetActive(false);
    // The lambda may capture by reference because image and placeholder are kept in the routine's
    // frame, which lives on while it waits here.
    co_await SlotsUtils::DownloadSprite(std::move(url), [&](std::shared_ptr<Engine::Picture> picture) {
        placeholder->SetActive(false);
        // Test for null before the move below empties the pointer. A null picture hides the image
        // as well.
        image->Host().SetActive(picture != nullptr);
        image->SetPicture(std::move(picture));
    });
}

void TellTutorialStep(const std::string& action, const std::string& hintType) {
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateFTUEEvent(action, "QuayBuck", hintType, "1"));
}

void TellAnswer(const std::string& popType, const std::string& action) {
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateAction2PopEvent(popType, action));
}

}  // namespace Slots::RewardTools
