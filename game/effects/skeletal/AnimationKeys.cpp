/*
 * Stores which animations are available to which rig and skin, and turns that into a finished list
 * for each object. The tree branches by rig at the top and by one part of the skin prefix at each
 * level below. Animations kept at a level also apply to the levels under it, so building a list
 * walks down a single path and collects on the way. The set joins the tree with the names in
 * `AnimationMap` and caches the results per object until the next `Reload`.
 */
#include "game/effects/skeletal/AnimationKeys.h"

#include "game/core/text/Parse.h"

namespace Slots {

// ---- The tree ----

AnimationKeyList::Queue AnimationKeyList::MakePrefixQueue(const std::string& prefix) {
    const auto parts = Split(prefix, "-");
    return {parts.begin(), parts.end()};
}

static std::string TakeFirst(AnimationKeyList::Queue& queue) {
    std::string first = std::move(queue.front());
    queue.pop_front();
    return first;
}

void AnimationKeyList::AddAnimationAt(const std::string& rigName, const std::string& skinPrefix,
                                      const std::string& animLink, std::optional<Queue> idComponentQueue) {
    // This is the right level once the prefix collected on the way equals the whole one. For the
    // rig "R" and the prefix "a-b" the path is R, a, b. An empty prefix ends at the rig, and an
    // empty rig name at the top, which covers all rigs. An animation already listed is not added
    // twice.
    if (rigName.empty() || (!IsTopLevel && skinPrefix == SkinPrefixId)) {
        if (!std::ranges::count(IncludedAnimations, animLink)) IncludedAnimations.push_back(animLink);
        return;
    }
    Queue queue = idComponentQueue.value_or(MakePrefixQueue(skinPrefix));
    // Nothing is left to descend by, so the animation is dropped. Taking a part from an empty
    // queue would be undefined.
    if (!IsTopLevel && queue.empty()) return;
    // The top level branches by rig and leaves the queue whole for the levels below.
    const std::string step = IsTopLevel ? rigName : TakeFirst(queue);
    AnimationKeyList& child = SubLists[step];
    if (IsTopLevel)
        child.RigName = step;
    else
        child.SkinPrefixId = SkinPrefixId.empty() ? step : SkinPrefixId + "-" + step;
    child.AddAnimationAt(rigName, skinPrefix, animLink, std::move(queue));
}

AnimationKeyToNameMap AnimationKeyList::BuildAnimationList(const std::string& rigName, Queue idComponentQueue,
                                                           const AnimationKeyToNameMap& animLinks,
                                                           AnimationKeyToNameMap dict) const {
    // Deeper levels run later and replace entries with the same key, so the more specific skin
    // wins. At the level "a-b" the link "Idle" becomes "a-b_Idle", while at the top and at the rig
    // it stays "Idle". Keys without a link are left out.
    for (const std::string& key : IncludedAnimations)
        if (const auto link = animLinks.find(key); link != animLinks.end())
            dict[key] = SkinPrefixId.empty() ? link->second : SkinPrefixId + "_" + link->second;
    if (IsTopLevel ? rigName.empty() : idComponentQueue.empty()) return dict;
    const auto child = SubLists.find(IsTopLevel ? rigName : TakeFirst(idComponentQueue));
    // An unknown rig or skin part ends the walk, and the object keeps what the levels above have
    // given it.
    if (child == SubLists.end()) return dict;
    return child->second.BuildAnimationList(rigName, std::move(idComponentQueue), animLinks, std::move(dict));
}

void AnimationKeyList::RemoveAnimation(const std::string& key, const std::string& rigId,
                                       const std::string& skinPrefixId) {
    const bool isForAll = rigId.empty() && skinPrefixId.empty();
    // `AddAnimationAt` sets `RigName` just below the top, so a rig id without a prefix removes the
    // key from the rig's own level and leaves its skins alone.
    if (isForAll || (skinPrefixId.empty() ? rigId == RigName : skinPrefixId == SkinPrefixId))
        std::erase(IncludedAnimations, key);
    // The top level enters the named rig alone; below it all branches are searched, since the
    // prefix is compared at each level.
    for (auto& [name, child] : SubLists)
        if (isForAll || !IsTopLevel || name == rigId) child.RemoveAnimation(key, rigId, skinPrefixId);
}

// ---- The set ----

void ObjectAnimationInformationSet::AddAnimationOptionToMap(const std::string& inGameOption,
                                                            const std::string& linkedName) {
    // An option that already exists keeps its old link.
    AnimationMap.emplace(inGameOption, linkedName);
}

void ObjectAnimationInformationSet::RemoveAnimationOptionFromMap(const std::string& inGameOption) {
    // Clears the key from the whole tree as well. Otherwise its old selections would return as
    // soon as the option was added again.
    AnimationList.RemoveAnimation(inGameOption, "", "");
    AnimationMap.erase(inGameOption);
}

void ObjectAnimationInformationSet::AddAnimationSelectionToList(const std::string& rig,
                                                                const std::string& skinPrefix,
                                                                const std::string& animation) {
    AnimationList.AddAnimationAt(rig, skinPrefix, animation);
}

std::shared_ptr<ObjectAnimationInformation> ObjectAnimationInformationSet::GetInfoForObjectKey(
    const std::string& key) {
    // The first request builds the cache. Changes made through the methods above show up here
    // after the next `Reload`.
    if (!DetailedObjectMap) Reload();
    const auto found = DetailedObjectMap->find(key);
    return found == DetailedObjectMap->end() ? nullptr : found->second;
}

void ObjectAnimationInformationSet::Reload() {
    // Replaces the whole cache. Callers who still hold an earlier result keep it, with its old
    // contents.
    DetailedObjectMap.emplace();
    for (const auto& [key, link] : ObjectMap) {
        const auto skin = AnimationKeyList::MakePrefixQueue(link.SkinId);
        (*DetailedObjectMap)[key] = std::make_shared<ObjectAnimationInformation>(ObjectAnimationInformation{
            link, AnimationList.BuildAnimationList(link.AssetId, skin, AnimationMap)});
    }
}

}  // namespace Slots
