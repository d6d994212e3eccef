/*
 * Keeps the features by name in a map that is made at first use, so other files can add theirs
 * while static variables are initialized.
 */
#include "services/backend/events/Features.h"

#include <stdexcept>

namespace Services {

static std::map<std::string, Feature>& AddedFeatures() {
    static std::map<std::string, Feature> features;
    return features;
}

bool AddFeature(const std::string& name, Feature feature) {
    if (!AddedFeatures().emplace(name, feature).second)
        throw std::logic_error("two features of the backend are called " + name);
    return true;
}

const std::map<std::string, Feature>& Features() { return AddedFeatures(); }

}  // namespace Services
