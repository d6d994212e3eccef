#pragma once

#include "game/startup/loading/LoadingStep.h"

namespace Slots {

struct BundleUpdateResult;

// Loads the bundles that the lobby needs immediately.
class CDSObserver : public LoadingStep {
public:
    CDSObserver() : LoadingStep({States::CDS_STATE, "initialAssetStartupTime"}) {}

private:
    Engine::Routine Work() override;
    void BundleFinishedLoadingHandler(const BundleUpdateResult& updateResult);
    void BundleQueueFinished(bool success);
};

}  // namespace Slots
