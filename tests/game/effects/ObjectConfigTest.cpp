/*
 * Runs JSON configurations of states and events against a small scene and checks what they do to
 * its objects. A test hands its configuration to Configure(), which puts it beside a handler on an
 * object with a fixed set of children. It then sets a state, fires an event or changes a flag,
 * lets frames pass and reads the children back. The order matters: a check straight after a call
 * sees what happens at once, while fades, animator states and polled flags need frames first. The
 * last tests cover counted groups and the content check.
 */
#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/effects/cameras/Shake.h"
#include "game/effects/object_config/GameObjectConfigHandler.h"
#include "game/effects/object_config/GameObjectDecorator.h"
#include "game/effects/object_config/GameObjectGroup.h"
#include "tests/game/effects/EffectTest.h"

namespace Slots {
namespace {

using testing::ElementsAre, testing::HasSubstr, testing::SizeIs;

// The children made by Configure() are the targets of the configurations, and the content written
// by the constructor is what these can spawn or play.
class ObjectConfigTest : public EffectTest {
protected:
    // Written before a scene is shown, so that configurations can name "@Sparks", "@Token" and the
    // animator "Lamp". The box of 20 gives the test of particle scaling a size to halve.
    ObjectConfigTest() {
        Write("templates", R"({"ParticleSystem": {"shape": "Box", "box": 20, "rate": 100}})", "Sparks");
        Write("templates", R"({"SpriteRenderer": {}})", "Token");
        Write("animators", R"({"states": {"Off": {}, "On": {}, "Won": {}}})", "Lamp");
    }

    // The text in `beside` lands between two members of the object, so it must be empty or end
    // with a comma. Some children start in a state that makes a change visible: Gold is off, Group
    // has an alpha of 0.5, and Camera stands at (3, 4), so that a return to its place differs from
    // a return to the origin.
    GameObjectConfigHandler& Configure(const std::string& config, const std::string& beside = "") {
        return *Show(R"({"GameObjectConfig": )" + config + R"(, "GameObjectConfigHandler": {}, )" + beside +
                     R"(
            "children": {"Lid": {}, "Gold": {"off": true}, "Shelf": {"children": {"Nail": {}}},
                "Group": {"CanvasGroup": 0.5}, "Sprite": {"SpriteRenderer": {}}, "Image": {"Image": {"material": {}}},
                "Amount": {"Label": {"style": "Small"}}, "Tier": {"Label": {"style": "Small"}},
                "Camera": {"move": [3, 4], "Shake": {"config": {"decay": 0.25, "maxOffset": 10, "shakePosition": true}}}}})")
                    .Get<GameObjectConfigHandler>();
    }
    float Alpha() const { return At("Group").Get<Engine::CanvasGroup>()->Alpha(); }
};

// One state touches objects, alpha, attachments, material and sorting together, so the second
// SetState() must undo every kind of item. The group starts at an alpha of 0.5, goes to 1 when the
// state is applied and to 0 when it is undone: undoing a fade runs it the other way and does not
// restore the authored value.
TEST_F(ObjectConfigTest, AToggleAppliesItsItemsAndThenUndoesThem) {
    auto& handler = Configure(
        R"({"States": {"StateName": "Open", "Type": "Toggle", "HideObjects": "Lid", "ShowObjects": "Gold",
        "FadeObjects": {"target": "Group", "duration": 0.25}, "PrefabAttachment": {"Prefab": "@Token", "AttachTo": "Lid"},
        "ParticleAttachments": {"Particle": "@Sparks", "AttachTo": "Shelf", "Offset": [5, 6], "layer": "Overlay"},
        "MaterialOverrides": {"target": "Sprite", "overrideMaterial": {"shader": "Grey"}},
        "SortingOverrides": {"Target": "Sprite", "OverrideSortingLayerName": "Overlay"}}})");
    const auto& sprite = *At("Sprite").Get<Engine::RendererComponent>();
    handler.SetState("Open");
    Frames(3);
    EXPECT_TRUE(At("Gold").IsActive() && !At("Lid").IsActive());
    EXPECT_EQ(Alpha(), 1);
    EXPECT_EQ(At("Shelf/Sparks(Clone)").place.position, Engine::Vector(5, 6));
    EXPECT_EQ(The<Engine::ParticleSystem>().SortingLayerName(), "Overlay");
    EXPECT_EQ(sprite.SharedMaterial()->GetShader(), Engine::Shader::Grey);
    EXPECT_EQ(sprite.SortingLayerName(), "Overlay");

    handler.SetState("Open");
    Frames(3);
    EXPECT_TRUE(!At("Gold").IsActive() && At("Lid").IsActive());
    EXPECT_EQ(Alpha(), 0);
    // The authored child of the shelf is removed, too.
    EXPECT_TRUE(At("Shelf").Children().empty() && At("Lid").Children().empty());
    // The handler must also forget what it has removed, not only take it out of the scene.
    EXPECT_THAT(handler.AttachedPrefabs(), SizeIs(0));
    EXPECT_EQ(sprite.SharedMaterial(), nullptr);
    EXPECT_EQ(sprite.SortingLayerName(), "Default");
}

// The state reaches the event "Boom" by way of SetState, and the test fires the same event
// directly later on. Both ways spawn things, but only the direct one may shake the camera.
TEST_F(ObjectConfigTest, OnlyAnAnimationEventShakesAndEachEnableClearsWhatWasSpawned) {
    auto& handler = Configure(
        R"({"States": {"StateName": "Once", "singular": true, "Event": "SetState", "EventName": "Boom"},
        "Events": [{"EventName": "Boom", "ShakeObjects": {"targets": "Camera"}, "ParticleAttachments": {"Particle": "@Sparks"},
                    "PrefabAttachment": {"Prefab": "@Token"}},
                   {"EventName": "OnParticleAdd", "ParticleTransforms": {"sizeScale": 0.5}}]})");
    const std::size_t before = ObjectCount();
    // The state is singular, so the second call does nothing: the two attachments are one Sparks
    // and one Token from a single run. The box of 20 is scaled by 0.5 to 10, which shows that
    // OnParticleAdd ran for the new particles.
    handler.SetState("Once");
    handler.SetState("Once");
    EXPECT_THAT(handler.AttachedPrefabs(), SizeIs(2));
    EXPECT_EQ(The<Engine::ParticleSystem>().BoxSize(), Engine::Vector(10, 10));
    EXPECT_EQ(The<Shake>().Trauma(), 0);

    // The shake moves the camera for three frames, and in the fourth it is back at its authored
    // place exactly.
    handler.FireAnimationEvent("Boom");
    Frames(3);
    EXPECT_NE(At("Camera").place.position, Engine::Vector(3, 4));
    Frames(1);
    EXPECT_EQ(At("Camera").place.position, Engine::Vector(3, 4));

    // The count is compared after both calls, so it covers what the state spawned as well as what
    // the direct event added.
    _shown->SetActive(false);
    _shown->SetActive(true);
    EXPECT_EQ(ObjectCount(), before);
}

// Each fade runs with no duration and with half a second. Without a duration the goal must be
// there as soon as the event returns; otherwise the start value must be, even if the object had
// another value before, like the group with its 0.5.
TEST_F(ObjectConfigTest, FadesEndOnTheirGoalWhateverTheirLength) {
    struct Case {
        const char* fade;
        std::function<float()> read;
        float start, goal;
    };
    // Colours hold their alpha as a byte, so it is divided by 255 to compare with the same 0 to 1
    // range as the other cases.
    const auto alphaOf = [](const Engine::Material& material) {
        return float(material.GetColor("_Color").a) / 255;
    };
    // The fragments go inside the braces of FadeObjects. SECONDS marks a place for the duration;
    // the last case has one of its own inside animColor, besides the one that the loop appends.
    const Case cases[] = {
        {R"("Type": "FadeOut", "target": "Group")", [&] { return Alpha(); }, 1, 0},
        {R"("FadeType": "Alpha", "RenderType": "Material", "target": "Sprite")",
         [&] { return alphaOf(MaterialAt("Sprite")); }, 0, 1},
        {R"("FadeType": "Alpha", "RenderType": "Image", "target": "Image")",
         [&] { return alphaOf(*The<Engine::Image>().SharedMaterial()); }, 0, 1},
        {R"("Type": "FadeTarget", "FadeType": "Float", "RenderType": "Material", "target": "Sprite", "animColor": {"shaderProp": "_Visibility"})",
         [&] { return MaterialAt("Sprite").GetFloat("_Visibility"); }, 0, 0.5f},
        {R"("FadeType": "Color", "RenderType": "Material", "target": "Sprite", "animColor": {"goal": "#ffffff00", "duration": SECONDS})",
         [&] { return alphaOf(MaterialAt("Sprite")); }, 1, 0}};
    for (const auto& [fade, read, start, goal] : cases)
        for (const std::string seconds : {"0", "0.5"}) {
            std::string written = fade + std::string(R"(, "duration": SECONDS)");
            // Replaces each mark, seven letters long. The loop ends because the inserted number
            // never contains the mark again.
            for (std::size_t at; (at = written.find("SECONDS")) != written.npos;)
                written.replace(at, 7, seconds);
            SCOPED_TRACE(written);
            auto& handler = Configure(R"({"Events": {"EventName": "Go", "FadeObjects": {)" + written + "}}}");
            handler.FireAnimationEvent("Go");
            EXPECT_EQ(read(), seconds == "0" ? goal : start);
            // The event is fired again in the middle of the longer fade, which must still end on
            // its goal and not be left between two runs.
            Frames(2);
            handler.FireAnimationEvent("Go");
            Frames(5);
            EXPECT_EQ(read(), goal);
        }
}

// After two frames the alpha is 0.25, which is below the authored 0.5, so the fade began lower
// than the group stood. Disabling the handler must neither finish the fade nor put the old value
// back, however many frames follow.
TEST_F(ObjectConfigTest, AFadeThatIsSwitchedOffStaysWhereItIs) {
    Configure(R"({"Events": {"EventName": "Go", "FadeObjects": {"target": "Group"}}})")
        .FireAnimationEvent("Go");
    Frames(2);
    The<GameObjectConfigHandler>().SetEnabled(false);
    Frames(10);
    EXPECT_EQ(Alpha(), 0.25f);
}

// The goal is 2^53 + 1, the first whole number that a double cannot hold. Counting in floating
// point right to the end would show ...992, so the last step must use the integer itself. Halfway
// the text is 2^52, the half rounded down.
TEST_F(ObjectConfigTest, AnAmountCountsUpToItsExactValue) {
    Configure(
        R"({"Data": [{"name": "Tier", "target": "Tier"}, {"name": "Amount", "Type": "Score", "target": "Amount"}]})",
        R"("GameObjectDataConfig": {"DataStrings": {"name": "Tier"}, "DataLongs": {"name": "Amount", "duration": 1}},)");
    auto& data = The<GameObjectDataConfig>();
    const auto& amount = *At("Amount").Get<Engine::Label>();
    data.SetString("Tier", "Grand");
    data.SetLong("Amount", 9'007'199'254'740'993);
    Frames(5);
    EXPECT_EQ(At("Tier").Get<Engine::Label>()->Text(), "Grand");
    EXPECT_EQ(amount.Text(), "4,503,599,627,370,496");
    Frames(4);
    EXPECT_EQ(amount.Text(), "9,007,199,254,740,993");

    // Without a duration one frame is enough. GetInt() does not find a name that belongs to the
    // longs, and answers -1.
    data.DataLongs[0].duration = 0;
    data.SetLong("Amount", 123'456'789);
    Frames(1);
    EXPECT_EQ(amount.Text(), "123,456,789");
    EXPECT_EQ(data.GetInt("Amount"), -1);
}

// No test code calls SetState() here; the handler takes the state from the animator. Leaving "On"
// undoes the toggle, and currentState follows to "Off" too, although the configuration has no such
// state.
TEST_F(ObjectConfigTest, StatesFollowTheAnimator) {
    auto& handler = Configure(R"({"States": [{"StateName": "On", "Type": "Toggle", "ShowObjects": "Gold"}]})",
                              R"("Animator": "Lamp",)");
    for (const char* state : {"On", "Off", "On"}) {
        The<Engine::Animator>().Play(state);
        Frames(3);
        EXPECT_EQ(At("Gold").IsActive(), state == std::string("On"));
        EXPECT_EQ(handler.currentState, state);
    }

    // A state of type OnState attaches its prefab once on entry, not again in each of the five
    // frames during which the animator may stay there.
    Configure(
        R"({"States": {"StateName": "Won", "Type": "OnState", "PrefabAttachment": {"Prefab": "@Token"}}})",
        R"("Animator": "Lamp",)");
    Frames(2);
    The<Engine::Animator>().Play("Won");
    Frames(5);
    EXPECT_THAT(The<GameObjectConfigHandler>().AttachedPrefabs(), SizeIs(1));
}

// The flag is a plain field, and no call follows the change. The handler has to notice it in a
// later frame and then still run its OnStart state.
TEST_F(ObjectConfigTest, ADisabledConfigurationIsSetUpOnceItIsEnabled) {
    Configure(
        R"({"Disabled": true, "States": {"StateName": "OnStart", "Type": "OnStart", "ShowObjects": "Gold"}})");
    Frames(3);
    EXPECT_FALSE(At("Gold").IsActive());
    The<GameObjectConfig>().Disabled = false;
    Frames(2);
    EXPECT_TRUE(At("Gold").IsActive());
}

// The state fires the event and each of the three events sets the state, so the calls would triple
// at every level. One problem is expected for each SetState(), which means that the whole tree is
// cut off, not each branch with a message of its own.
TEST_F(ObjectConfigTest, StatesAndEventsThatCallEachOtherAreStopped) {
    const std::string event = R"({"EventName": "Round", "Type": "SetState", "Target": "."})";
    auto& handler = Configure(
        R"({"States": {"StateName": "Round", "Event": "SetState", "EventName": "Round"}, "Events": [)" +
        event + "," + event + "," + event + "]}");
    for (int time = 0; time < 2; ++time) handler.SetState("Round");
    EXPECT_THAT(Engine::LoggedProblems(), ElementsAre(HasSubstr("without end"), HasSubstr("without end")));
}

// Setting the field is all that a caller does; the decorator compares it in the next frame and
// fires one event or the other.
TEST_F(ObjectConfigTest, TheDecoratorFollowsItsFlag) {
    Configure(
        R"({"Events": [{"EventName": "Haunt", "Type": "Decorate", "ShowObjects": "Gold"}, {"EventName": "Calm", "HideObjects": "Gold"}]})",
        R"("GameObjectDecorator": {"decoration": "Haunt", "undecorated": "Calm"},)");
    for (const bool isOn : {true, false}) {
        The<GameObjectDecorator>().decorate = isOn;
        Frames(1);
        EXPECT_EQ(At("Gold").IsActive(), isOn);
    }
}

// Each digit counts the children of one point, so "011" means one copy each at B and C and none at
// A. The sequence grows, shrinks, goes below zero, which counts as none, and grows again from
// nothing.
TEST_F(ObjectConfigTest, AGroupFollowsItsCountAndLeavesNothingBehind) {
    Write(
        "animators",
        R"({"parameters": {"OnAdd": "trigger", "OnDestroy": "trigger"}, "any": {"OnAdd": "OnAdd", "OnDestroy": "OnDestroy"},
        "states": {"Rest": {}, "OnAdd": {"length": 0.25, "ObjectStateMachineBehavior": {}, "to": {"Rest": "end"}},
                   "OnDestroy": {"length": 0.25, "ObjectStateMachineBehavior": {}, "to": {"Rest": "end"}}}})",
        "Star");
    Write("templates", R"({"Animator": "Star"})", "Star");
    Show(R"({"GameObjectDataConfig": {"DataInts": {"name": "Stars"}}, "children": {"A": {}, "B": {}, "C": {}},
        "GameObjectGroup": {"prefab": "@Star", "attachPrefabsTo": ["A", "B", "C"], "useTotalCount": true, "useData": true, "Data": {"name": "Stars"}}})");
    const auto filled = [&] {
        std::string points;
        for (const char* point : {"A", "B", "C"}) points += std::to_string(At(point).Children().size());
        return points;
    };
    for (const auto& [count, points] :
         {std::pair{2, "011"}, {3, "111"}, {1, "010"}, {-4, "000"}, {1, "010"}}) {
        The<GameObjectDataConfig>().SetInt("Stars", count);
        // Copies that go play OnDestroy for 0.25 seconds before they disappear, so the check has
        // to wait longer than that.
        Frames(6);
        EXPECT_EQ(filled(), points) << count;
    }
    The<GameObjectDataConfig>().SetInt("Stars", 3);
    Frames(1);  // the animation of two copies is still running
    _shown->SetActive(false);
    Frames(1);
    EXPECT_EQ(filled(), "000");
}

// Animators end the coming and going of counted copies, so a template without one is reported and
// nothing is made, even though totalCount asks for two.
TEST_F(ObjectConfigTest, ACountedGroupWithoutAnAnimatorMakesNoCopies) {
    const std::string group =
        R"({"GameObjectGroup": {"prefab": "@Token", "attachPrefabsTo": ".", "useTotalCount": true, "totalCount": 2}})";
    const SceneObject& placed = WorldTest::Place(group);
    Frames(3);
    EXPECT_THAT(placed.Children(), SizeIs(0));
    EXPECT_THAT(Engine::Content::Faults(), ElementsAre(HasSubstr("need an animator")));
}

// A shake with an offset but no decay would not end, and the button names an event that the
// configuration lacks. The second half puts the same shake settings into a data file, because
// those are checked apart from the objects.
TEST_F(ObjectConfigTest, TheContentCheckFindsUnknownEventsAndEndlessShakes) {
    EXPECT_THAT(
        FaultsOf(
            R"({"GameObjectConfig": {}, "GameObjectConfigHandler": {}, "Shake": {"config": {"maxOffset": 3}},
                             "Button": {"onClick": {"FireAnimationEvent": "Grand"}}})"),
        ElementsAre(HasSubstr("for ever"), HasSubstr("no 'Grand'")));
    Write("data", R"({"ShakeConfig": {"maxOffset": 3}})");
    Engine::Content::CheckEverything();
    EXPECT_THAT(Engine::Content::Faults(),
                testing::Contains(testing::AllOf(HasSubstr("data/"), HasSubstr("for ever"))));
}

}  // namespace
}  // namespace Slots
