/*
 * Requests property sets through GSUtils and copies their members into the global data with Keep.
 * _arrived holds the names of the sets that GetPropertySetData has received, so
 * GetAllPropertySetData doesn't request them again.
 */
#include "engine/object/Log.h"
#include "game/backend/GSUtils.h"
#include "game/core/collections/Lists.h"
#include "game/core/text/Format.h"
#include "game/core/text/Versions.h"
#include "game/state/GlobalData.h"

// Fetches the property sets of the global data.
namespace Slots {

using Engine::LogError;
using Services::GSData;

// The callback runs once for each set, not once for all. With three names of which one has
// arrived, it is called at once for that one and later for the other two.
void GlobalData::GetAllPropertySetData(std::function<void(bool)> doneCallBackAction) {
    for (const std::string& name : PropertySetList()) {
        if (_arrived.contains(name))
            SafeInvoke(doneCallBackAction, true);
        else
            GetPropertySetData(name, doneCallBackAction);
    }
}

void GlobalData::GetPropertySetData(const std::string& propertySetName,
                                    std::function<void(bool)> donecallback) {
    const GSData request({{"Version", GameUtils::GetVersionNumber()}});
    GSUtils::GetPropertySet(
        propertySetName, request,
        Tied(this,
             [this, propertySetName, donecallback = std::move(donecallback)](const GSData& propertySet) {
                 if (propertySet) {
                     Keep(propertySet.Members());
                     // Noted only on success, so a set that failed is requested again next time.
                     _arrived.insert(propertySetName);
                 } else {
                     LogError(Format("GameSparks Property Set:{0} could not be retrieved", propertySetName));
                 }
                 SafeInvoke(donecallback, bool(propertySet));
             }));
}

void GlobalData::UpdateData(const std::string& key, std::function<void(bool)> finished) {
    UpdateData(std::string(PROPERTY_SET_GAME_CONFIG), {key}, std::move(finished));
}

void GlobalData::UpdateData(const std::string& propertySet, std::vector<std::string> keys,
                            std::function<void(bool)> finished) {
    GSUtils::GetPropertySet(
        propertySet, {},
        Tied(this, [this, keys = std::move(keys), finished = std::move(finished)](const GSData& current) {
            Dictionary asked;
            // Keys that the caller didn't ask for are left as they are, even if the reply has
            // them.
            for (const std::string& key : keys)
                if (const auto* value = current.Members().if_contains(key)) asked[key] = *value;
            Keep(asked);
            // If a and b were asked for and only a came, a is kept and the result is false. Each
            // key should be named once, because a duplicate also makes the counts differ.
            SafeInvoke(finished, asked.size() == keys.size());
        }));
}

}  // namespace Slots
