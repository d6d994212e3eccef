#pragma once

#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// The game animates characters by keys, such as "celebrate". The rig and the skin of a character determine
// which animation belongs to a key.
namespace Slots {

using AnimationKeyToNameMap = std::map<std::string, std::string>;

// A tree that defines which keys exist for which character: at the top level for all, below it for each rig,
// and below that for a skin: "gold", then "gold-big". Deeper levels override the upper ones. Their animations
// have the skin's name as a prefix: "gold_Cheer".
struct AnimationKeyList {
    using Queue = std::deque<std::string>;
    static Queue MakePrefixQueue(const std::string& prefix);

    void AddAnimationAt(const std::string& rigName, const std::string& skinPrefix,
                        const std::string& animLink, std::optional<Queue> idComponentQueue = std::nullopt);
    AnimationKeyToNameMap BuildAnimationList(const std::string& rigName, Queue idComponentQueue,
                                             const AnimationKeyToNameMap& animLinks,
                                             AnimationKeyToNameMap dict = {}) const;
    // If both rig and skin are empty, the key is removed everywhere.
    void RemoveAnimation(const std::string& key, const std::string& rigId, const std::string& skinPrefixId);

    bool IsTopLevel = false;
    std::string RigName, SkinPrefixId;
    std::map<std::string, AnimationKeyList> SubLists;
    std::vector<std::string> IncludedAnimations;
};

struct ObjectToAssetLink {
    std::string FullIdentifier() const { return AssetId + "-" + SkinId; }

    std::string ObjectKey, AssetId, SkinId;
};

struct ObjectAnimationInformation {
    ObjectToAssetLink SpineLink;
    AnimationKeyToNameMap AnimationOptions;
};

// If a key or a link is added twice, the first one counts.
class ObjectAnimationInformationSet {
public:
    ObjectAnimationInformationSet() { AnimationList.IsTopLevel = true; }

    void AddAnimationOptionToMap(const std::string& inGameOption, const std::string& linkedName);
    void RemoveAnimationOptionFromMap(const std::string& inGameOption);
    void AddAnimationSelectionToList(const std::string& rig, const std::string& skinPrefix,
                                     const std::string& animation);
    void AddObjectLink(const ObjectToAssetLink& link) { ObjectMap.emplace(link.ObjectKey, link); }
    void RemoveObjectLink(const std::string& objectKey) { ObjectMap.erase(objectKey); }

    // Null for an object without a link. The answers are computed at the first call, and later additions do
    // not change them.
    std::shared_ptr<ObjectAnimationInformation> GetInfoForObjectKey(const std::string& key);

    AnimationKeyToNameMap AnimationMap;
    AnimationKeyList AnimationList;
    std::map<std::string, ObjectToAssetLink> ObjectMap;

protected:
    void Reload();

private:
    std::optional<std::map<std::string, std::shared_ptr<ObjectAnimationInformation>>> DetailedObjectMap;
};

}  // namespace Slots
