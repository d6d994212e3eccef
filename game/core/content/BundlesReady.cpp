/*
 * Lets a routine wait for a set of bundles, and holds their ids in one shared multiset for as long
 * as it waits, so that other code can ask whether a bundle is still needed.
 */
#include "game/core/content/BundlesReady.h"

#include <boost/algorithm/string/case_conv.hpp>

#include "game/core/content/BundleManager.h"

namespace Slots {
namespace {

std::multiset<std::string> awaited;  // their names in small letters

// Ends with the routine that waits, also when that is stopped.
class Awaiting {
public:
    explicit Awaiting(std::vector<std::string> bundles) : _bundles(std::move(bundles)) {
        awaited.insert(_bundles.begin(), _bundles.end());
    }
    Awaiting(const Awaiting&) = delete;
    ~Awaiting() {
        // Erases a single entry through its iterator. Erasing by value would also drop the entries
        // of other routines that wait for the same bundle.
        for (const std::string& id : _bundles) awaited.erase(awaited.find(id));
    }

private:
    const std::vector<std::string> _bundles;
};

}  // namespace

bool IsBundleAwaited(const std::string& bundle) {
    return awaited.contains(boost::algorithm::to_lower_copy(bundle));
}
bool AreBundlesAwaited() { return !awaited.empty(); }

Engine::Routine BundlesReady(std::vector<std::string> bundles) {
    BundleManager& content = *BundleManager::Instance();
    for (std::string& id : bundles) boost::to_lower(id);
    const Awaiting all(bundles);
    // `all` has its own copy of the full list, so bundles that are loaded already count as awaited
    // too until the routine ends.
    std::erase_if(bundles, [&](const std::string& id) { return content.IsBundleLoadedRightNow(id); });
    if (bundles.empty()) co_return;

    std::set<std::string> open(bundles.begin(), bundles.end());
    Engine::Object listening;
    // Listens before the load starts, so that a bundle reported during that call is counted. The
    // result type is not looked at: a failed bundle ends the wait as well.
    content.BundleFinished.Add(&listening, [&](const BundleUpdateResult& bundle) { open.erase(bundle.Id); });
    content.LoadTheseSpecificBundles(std::move(bundles));
    if (!open.empty()) co_await Engine::Until([&] { return open.empty(); });
}

}  // namespace Slots
