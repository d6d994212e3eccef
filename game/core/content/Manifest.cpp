/*
 * Names the fields of the manifest's records, and finds a bundle by its id.
 */
#include "game/core/content/Manifest.h"

#include <boost/algorithm/string/predicate.hpp>

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(Bundle, (), (Id, Hash));
RECORD(Manifest, (), (ProtocolVersion, Bundles));

const Bundle* Manifest::GetBundleForId(std::string_view bundleId) const {
    const auto found = std::ranges::find_if(
        Bundles, [bundleId](const Bundle& bundle) { return boost::iequals(bundle.Id, bundleId); });
    // Points into `Bundles`, so it holds only until that vector changes.
    return found == Bundles.end() ? nullptr : &*found;
}

}  // namespace Slots
