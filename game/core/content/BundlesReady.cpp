#include "game/core/content/BundlesReady.h"

#include <boost/algorithm/string/case_conv.hpp>

#include "game/core/content/BundleManager.h"

namespace Slots {

Engine::Routine BundlesReady(std::vector<std::string> bundles) {
    BundleManager& content = *BundleManager::Instance();
    std::erase_if(bundles, [&](const std::string& id) { return content.IsBundleLoadedRightNow(id); });
    if (bundles.empty()) co_return;

    for (std::string& id : bundles) boost::to_lower(id);
    std::set<std::string> open(bundles.begin(), bundles.end());
    Engine::Object listening;
    content.BundleFinished.Add(&listening, [&](const BundleUpdateResult& bundle) { open.erase(bundle.Id); });
    content.LoadTheseSpecificBundles(std::move(bundles));
    if (!open.empty()) co_await Engine::Until([&] { return open.empty(); });
}

}  // namespace Slots
