/*
 * Changes a scene at random 600 times and checks after each step that the world's own lookup of
 * components gives the same as a walk through the tree, in the same order and with inactive ones
 * left out or included.
 */
#include <random>

#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "tests/support/WorldTest.h"

namespace Engine {
namespace {

using ComponentIndexTest = WorldTest;

TEST_F(ComponentIndexTest, FindsWhatAWalkThroughTheWorldFinds) {
    Place(R"({"Button": {}})");  // the template itself also has a button, which must not be found
    // The fixed seed repeats the same changes in every run.
    std::mt19937 chance(1);
    for (int step = 0; step < 600; ++step) {
        std::vector<SceneObject*> all;
        TheScenes().Active().ForEach([&](SceneObject& object) { all.push_back(&object); });
        SceneObject& object = *all[chance() % all.size()];
        const bool isScene = &object == all.front();
        // The scene itself only gets children, so it is never destroyed or switched off. Half of
        // the twelve numbers add a child, which keeps the tree growing.
        switch (isScene ? 0 : chance() % 12) {
            case 1: object.Add<Button>(); break;
            case 2: object.Add<Toggle>(); break;
            case 3: object.SetActive(!object.IsActive()); break;
            case 4: object.SetAsFirstSibling(); break;
            case 5: Destroy(&object); break;
            case 6: Destroy(object.Get<Selectable>()); break;
            default: object.AddChild("").Add<Button>();
        }
        // Carries out what Destroy has only marked.
        Frames(1);
        for (const bool inactiveToo : {false, true}) {
            ASSERT_EQ(TheWorld().FindComponents<Selectable>(inactiveToo),
                      TheWorld().Root().GetAllInChildren<Selectable>(inactiveToo));
            ASSERT_EQ(TheWorld().FindComponent<Toggle>(inactiveToo),
                      TheWorld().Root().GetInChildren<Toggle>(inactiveToo));
        }
    }
}

}  // namespace
}  // namespace Engine
