/*
 * Checks how handlers drive the slots, bones and effects of a rig, how skins choose their
 * animation names, and how bundles of animations are queued. The handler tests show one rig with
 * differing configurations, call the methods that animation clips also call with short texts, and
 * read back slots and bones. The queue tests step an adapter by hand and write down one letter for
 * each step, so that a single string shows order, length and callbacks together.
 */
#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/rigs/Rig.h"
#include "game/effects/skeletal/SpineAnimationAdapter.h"
#include "game/effects/skeletal/SpineEventHandler.h"
#include "tests/game/effects/EffectTest.h"

namespace Slots {
namespace {

using testing::ElementsAre, testing::HasSubstr, testing::SizeIs;

// The templates Wing and Hat are what the handler spawns on bones; the rig itself comes from the
// content named Gull.
class RigHandlerTest : public EffectTest {
protected:
    RigHandlerTest() {
        Write("templates", R"({"ParticleSystem": {"rate": 100}})", "Wing");
        Write("templates", R"({"SpriteRenderer": {}})", "Hat");
    }

    // The rig's sorting order of 20 and its layer are the base from which effects on its bones
    // take theirs.
    SpineEventHandler& ShowGull(const std::string& config) {
        return *Show(
                    R"({"use": "Gull", "Rig": {"sortingOrder": 20, "sortingLayer": "Particles"}, "Animator": null,
                         "SpineEventHandler": {}, "SpineObjectConfig": )" +
                    config + "}")
                    .Get<SpineEventHandler>();
    }
    // Joins the attachments in slot order, each followed by a comma. An empty slot leaves just its
    // comma, so the place in the text tells which slot is meant.
    std::string Shown() const {
        std::string shown;
        for (const auto& slot : The<Engine::Rig>().Slots()) shown += slot->Attachment() + ",";
        return shown;
    }
};

// The initial state applies without a call: legs and eye are hidden, and the neck is turned.
// "Waking" brings the eye back through an event that waits for half a second.
TEST_F(RigHandlerTest, StatesChangeSlotsAndBonesAndFollowUpInTime) {
    auto& handler = ShowGull(R"({"States": [
        {"StateName": "Asleep", "initialState": true, "HideLayers": ["Legs", "Eye"], "BoneTransforms": {"BoneName": "Neck", "angle": 30, "scale": [1, 2]}},
        {"StateName": "Waking", "WaitEvents": {"name": "Look", "Type": "ShowLayer", "duration": 0.5}}],
        "Events": {"EventName": "Look", "ShowLayers": "Eye"}})");
    EXPECT_EQ(Shown(), ",,Body,Jaw,Head,,Wing,");
    EXPECT_EQ(At("Neck").place.turn, 30);

    handler.SetState("Waking");
    // Switching the object off must drop the wait that has begun. If it lived on, the eye would
    // already show after the six frames. The second wait ends with its fourth frame, not its
    // third.
    _shown->SetActive(false);
    _shown->SetActive(true);
    Frames(6);
    handler.SetState("Waking");
    Frames(3);
    EXPECT_EQ(Shown(), ",,Body,Jaw,Head,,Wing,");
    Frames(1);
    EXPECT_EQ(Shown(), ",,Body,Jaw,Head,Eye,Wing,");

    // A "+" separates the slot from the attachment for ShowAttachment(), but it separates several
    // slots for ShowParts(). Unknown names change nothing, so the eye keeps "Shut" until
    // ShowAllParts() gives each slot its usual attachment again.
    handler.HideAllParts();
    handler.ShowAttachment("Eye+Shut");
    handler.ShowAttachment("Eye+Unknown");
    handler.ShowParts("Jaw+Nose");
    EXPECT_EQ(Shown(), ",,,Jaw,,Shut,,");
    handler.ShowAllParts();
    EXPECT_EQ(Shown(), ",Legs,Body,Jaw,Head,Eye,Wing,");
}

// The texts have the form "bone*template". The burst's order is 20 + 6, six being the index of the
// last slot, and its place comes from the OnParticleAdd event.
TEST_F(RigHandlerTest, EffectsSitOnBonesAndInTheOrderOfSlots) {
    auto& handler = ShowGull(
        R"({"Events": [{"EventName": "OnParticleAdd", "ParticleTransforms": {"Type": "Offset", "offset": [3, 0]}},
        {"EventName": "Dress", "PrefabAttachment": {"Prefab": "@Hat", "AttachTo": "Head"},
         "ParticleAttachment": {"BoneName": "Jaw", "Particle": "@Wing", "layer": "Overlay"}}]})");
    _shown->SetLayer(Engine::LayerOf("Reels"));
    const std::size_t before = ObjectCount();
    handler.ParticleBurst("Neck*Wing");
    auto& burst = *At("Neck/Wing(Clone)").Get<Engine::ParticleSystem>();
    EXPECT_EQ(burst.SortingOrder(), 26);
    EXPECT_EQ(burst.SortingLayerName(), "Particles");
    EXPECT_EQ(burst.Host().place.position, Engine::Vector(3, 0));
    // Stopping ends the emission but leaves the object in place.
    handler.StopParticle("Neck*Wing");
    EXPECT_FALSE(burst.IsEmitting());

    // A missing part, one part too many, an unknown bone and an unknown template. If one of them
    // spawned something, the count of five below would be higher.
    for (const char* wrong : {"Neck", "Neck*Wing*Wing", "Tail*Wing", "Neck*Nothing"})
        handler.ParticleBurst(wrong);
    handler.ParticleFlowGroup("Shoulder*Wing");
    handler.RandomPrefabAttachment("Legs*Dress");
    handler.ParticleEvent("Dress");
    EXPECT_THAT(handler.AttachedPrefabs(), SizeIs(5));
    // The layer is taken from the rig, but the sorting layer in the configuration wins over the
    // rig's own.
    EXPECT_EQ(At("Jaw/Wing(Clone)").Layer(), Engine::LayerOf("Reels"));
    EXPECT_EQ(At("Jaw/Wing(Clone)").Get<Engine::ParticleSystem>()->SortingLayerName(), "Overlay");
    handler.DestroyAttachedAll();
    EXPECT_EQ(ObjectCount(), before);
}

// The second text gives its bounds from high to low, and the range is the same as if they were
// sorted. Among 400 draws the outermost angle can be missing by chance, so its neighbour passes
// too.
TEST_F(RigHandlerTest, RandomAnglesKeepToTheirRange) {
    auto& handler = ShowGull("{}");
    for (const auto& [text, low, high] :
         {std::tuple{"Neck(10&30)", 10, 30}, {"Neck(-10&-30)", -30, -10}, {"Neck(-90&5.5)", -5, 5}}) {
        std::set<float> angles;
        for (int draw = 0; draw < 400; ++draw) {
            handler.SetBoneRandomAngle(text);
            angles.insert(At("Neck").place.turn);
        }
        EXPECT_THAT(*angles.begin(), testing::AnyOf(low, low + 1)) << text;
        EXPECT_THAT(*angles.rbegin(), testing::AnyOf(high, high - 1)) << text;
    }
}

TEST_F(RigHandlerTest, ItsShaderComesBackWhenItIsSwitchedOff) {
    ShowGull("{}").SetShader("Grey");
    EXPECT_EQ(The<Engine::Rig>().SharedMaterial()->GetShader(), Engine::Shader::Grey);
    _shown->SetActive(false);
    EXPECT_EQ(The<Engine::Rig>().SharedMaterial()->GetShader(), Engine::Shader::Sprite);
}

// Five events give four faults. "Ne*Wing" passes, because a flow group also accepts the beginning
// of a bone's name, here of Neck.
TEST_F(RigHandlerTest, TheContentCheckFindsWhatClipsNameInVain) {
    Write("animators",
          R"({"states": {"Idle": {"events": [[0, {"HidePart": "Nose"}], [0, {"ParticleBurst": "Tail*Wing"}],
        [0, {"SpawnPrefab": "Neck*Scarf"}], [0, {"ObjectEvent": "Sneeze"}], [0, {"ParticleFlowGroup": "Ne*Wing"}]]}}})",
          "Wrong");
    EXPECT_THAT(
        FaultsOf(R"({"Rig": {}, "Animator": "Wrong", "SpineEventHandler": {}, "children": {"Neck": {}}})"),
        ElementsAre(HasSubstr("slot 'Nose'"), HasSubstr("bone 'Tail'"), HasSubstr("template 'Scarf'"),
                    HasSubstr("event 'Sneeze'")));
}

// Skins are looked up from the full name down to its parts between hyphens. "gold-big-old" has no
// entry and falls back to "gold-big", "gold-small" falls back to "gold", and "blue" ends at the
// entry without a skin, which adds no prefix. The first option for a key stays, so "Other" is
// ignored, and keys without an option drop out of the result.
TEST(AnimationKeysTest, TheDeepestSkinThatHasAKeyNamesItsAnimation) {
    ObjectAnimationInformationSet set;
    set.AddAnimationOptionToMap("cheer", "Cheer");
    set.AddAnimationOptionToMap("cheer", "Other");
    set.AddAnimationOptionToMap("gone", "Gone");
    for (const char* key : {"cheer", "gone", "unmapped"}) set.AddAnimationSelectionToList("", "", key);
    for (const char* skin : {"gold", "gold-big"})
        for (const char* key : {"cheer", "gone"}) set.AddAnimationSelectionToList("gull", skin, key);
    set.RemoveAnimationOptionFromMap("gone");
    const std::map<std::string, std::string> expected{
        {"blue", "Cheer"}, {"gold-small", "gold_Cheer"}, {"gold-big-old", "gold-big_Cheer"}};
    for (const auto& [skin, name] : expected) set.AddObjectLink({skin, "gull", skin});
    for (const auto& [skin, name] : expected)
        EXPECT_THAT(set.GetInfoForObjectKey(skin)->AnimationOptions, ElementsAre(std::pair{"cheer", name}));
    EXPECT_EQ(set.GetInfoForObjectKey("nobody"), nullptr);
}

class AnimationQueueTest : public EffectTest {
protected:
    AnimationQueueTest() {
        Write(
            "animators",
            R"({"states": {"Rest": {}, "I": {"length": 0.25}, "A": {"length": 0.25}, "B": {"length": 0.25}}})",
            "Actor");
        Write("templates", R"({"Rig": {}, "Animator": "Actor"})", "Actor");
        _adapter.Skeleton = &Show("{}");
        Initialize();
    }
    // Kept apart from the constructor so that a test can set the adapter up again after Clean().
    // The idle animation has to be named each time.
    void Initialize() {
        const ObjectAnimationInformation info{{}, {{"idle", "I"}, {"a", "A"}, {"b", "B"}}};
        _adapter.Initialize(std::make_shared<ObjectAnimationInformation>(info),
                            &Engine::Content::Prototype("Actor"), "actor", {});
        Queue().ChangeLoopingAnimationTo("idle");
    }
    IQueuedAnimationController& Queue() { return _adapter.AnimationCtrl(); }
    std::function<void()> Mark() {
        return [this] { _seen += "!"; };
    }
    // Returns a letter for each step.
    std::string Watch(int steps) {
        // The update comes before the letter is taken, so a bundle queued just before Watch()
        // already shows in its first step, and a callback's "!" stands before the letter of the
        // animation that follows it.
        while (steps-- > 0) {
            _adapter.OnUpdate();
            _seen += The<Engine::Animator>().StateName();
            Frames(1);
        }
        return std::exchange(_seen, "");
    }

    SpineAnimationAdapter _adapter;
    std::string _seen;
};

// The idling gives way at once, the unknown name is skipped, and the callback runs once after the
// last animation of the bundle.
TEST_F(AnimationQueueTest, ABundleInterruptsTheIdlingAndReturnsToIt) {
    EXPECT_EQ(Watch(3), "III");
    Queue().QueueAnimations({"a", "unknown", "b"}, Mark());
    EXPECT_EQ(Watch(8), "AAABB!III");
}

// Of the two bundles with a mark only one ever gives its "!", since the second "a" is dropped
// along with its callback while "a" is playing. "b" has to wait for "a" to end, and then goes on
// until "a" is queued anew.
TEST_F(AnimationQueueTest, RulesSayWhoWaitsAndWhoIsDropped) {
    Queue().AddNeverInterruptedAnimation("a");
    Queue().AddUnableToBeQueuedAnimations("a");
    Queue().QueueAnimations({"a"});
    EXPECT_EQ(Watch(1), "A");
    Queue().QueueAnimations({"a"}, Mark());
    Queue().QueueAnimations({"b"}, Mark(), "a");
    EXPECT_EQ(Watch(6), "ABBBBB");
    Queue().QueueAnimations({"a"});
    EXPECT_EQ(Watch(3), "!AAI");
}

// The callback queues the next bundle while the first is just ending. No idle step may slip in
// between, and the rig's earlier use must not count as the end of either.
TEST_F(AnimationQueueTest, ARigThatServesAgainEndsNoBundleEarly) {
    Watch(1);
    _adapter.Clean();
    Initialize();
    Queue().QueueAnimations({"a"}, [this] { Queue().QueueAnimations({"b"}, Mark()); });
    EXPECT_EQ(Watch(5), "AABB!I");
    EXPECT_THAT(_shown->Children(), SizeIs(1));
}

}  // namespace
}  // namespace Slots
