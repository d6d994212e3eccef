#pragma once

#include "game/startup/loading/LoadingStep.h"

namespace Slots {

struct BundleUpdateResult;

// Brings the bundles that the lobby needs at once.
class CDSObserver : public LoadingStep {
public:
    CDSObserver() : LoadingStep({States::CDS_STATE, "initialAssetStartupTime"}) {}

private:
    Engine::Routine Work() override;
    void BundleFinishedLoadingHandler(const BundleUpdateResult& updateResult);
    void BundleQueueFinished(bool success);
};

}  // namespace Slots
