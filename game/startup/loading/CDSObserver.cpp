/*
 * Fetches a fixed set of bundles, or succeeds at once if the game does not load from bundles.
 * `Work` only starts the queue; afterwards the two handlers report the progress and decide between
 * success and failure.
 */
#include "game/startup/loading/CDSObserver.h"

#include "engine/object/Described.h"
#include "game/core/content/BundleManager.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

DESCRIBED(CDSObserver, LoadingStep);

constexpr float REPORT_PROGRESS = 0.25f;  // progress per bundle

Engine::Routine CDSObserver::Work() {
    BundleManager& bundles = *BundleManager::Instance();
    if (!bundles.LoadFromAssetBundles()) {
        Report(1);
        Succeed();
        co_return;
    }
    // Both handlers are added before the queue starts, so that a bundle that finishes immediately
    // is not missed.
    bundles.BundleFinished.Add(this, &CDSObserver::BundleFinishedLoadingHandler);
    bundles.BundleQueueFinished.Add(this, &CDSObserver::BundleQueueFinished);
    bundles.LoadTheseSpecificBundles({SlotsUtils::AUDIOALL_BUNDLE, SlotsUtils::DAILYCHALLENGEBANNER_BUNDLE,
                                      SlotsUtils::PLAYERPROFILE_BUNDLE, SlotsUtils::AVATAR_ICON_BUNDLE,
                                      SlotsUtils::STORE_BUNDLE});
}

void CDSObserver::BundleFinishedLoadingHandler(const BundleUpdateResult&) { Report(REPORT_PROGRESS); }

void CDSObserver::BundleQueueFinished(bool success) {
    if (success)
        Succeed();
    else
        Fail(ServerErrors::CDSDownload);
}

}  // namespace Slots
