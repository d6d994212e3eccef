#pragma once

#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// The game asks a character for a key, "celebrate"; which animation that is depends on its rig and its skin.
namespace Slots {

using AnimationKeyToNameMap = std::map<std::string, std::string>;

// Which keys hold for whom: at the top for all, below it for each rig, and below that for a skin "gold", then
// "gold-big". What lies deeper comes first, and its animations have the skin before their names:
// "gold_Cheer".
struct AnimationKeyList {
    using Queue = std::deque<std::string>;
    static Queue MakePrefixQueue(const std::string& prefix);

    void AddAnimationAt(const std::string& rigName, const std::string& skinPrefix,
                        const std::string& animLink, std::optional<Queue> idComponentQueue = std::nullopt);
    AnimationKeyToNameMap BuildAnimationList(const std::string& rigName, Queue idComponentQueue,
                                             const AnimationKeyToNameMap& animLinks,
                                             AnimationKeyToNameMap dict = {}) const;
    // With neither rig nor skin, everywhere.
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

// Of keys and links that are added twice, the first holds.
class ObjectAnimationInformationSet {
public:
    ObjectAnimationInformationSet() { AnimationList.IsTopLevel = true; }

    void AddAnimationOptionToMap(const std::string& inGameOption, const std::string& linkedName);
    void RemoveAnimationOptionFromMap(const std::string& inGameOption);
    void AddAnimationSelectionToList(const std::string& rig, const std::string& skinPrefix,
                                     const std::string& animation);
    void AddObjectLink(const ObjectToAssetLink& link) { ObjectMap.emplace(link.ObjectKey, link); }
    void RemoveObjectLink(const std::string& objectKey) { ObjectMap.erase(objectKey); }

    // As things stood at the first question; none for an object without a link.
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
