/*
 * Checks how objects of a scene are found through shared data instead of direct references.
 * Components offer objects under an identifier, and whoever holds that identifier asks for them by
 * component type. The fixture stores an identifier as data and keeps it in lamps, where the tests
 * look for what has been offered. Overlays that share an identifier and a camera that makes itself
 * known through a data object are covered too.
 */
#include "engine/object/Described.h"
#include "engine/render/Camera.h"
#include "game/ui/retrieval/CameraReference.h"
#include "game/ui/retrieval/IdentifiedOverlay.h"
#include "game/ui/retrieval/RetrievalComponent.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

using Engine::SceneObject;

class Lamp : public Engine::Component {};
DESCRIBED(Lamp, Engine::Component);

class RetrievalTest : public Engine::WorldTest {
protected:
    RetrievalTest() {
        Write("data", R"({"RetrievalIdentifier": {"id": 3}})", "Lamps");
        lamps = Engine::Content::FindData<RetrievalIdentifier>("Lamps");
    }
    std::shared_ptr<RetrievalIdentifier> lamps;
};

TEST_F(RetrievalTest, FindsWhatIsOfferedInTheOrderOfEnabling) {
    // The template spells out its identifier instead of naming "Lamps", so the equal id 3 is what
    // joins the two.
    const std::string name = Write("templates", R"({
        "RetrievalComponent": {"identifier": {"id": 3}, "retrievedObjects": ["First", "Second"]},
        "children": {"First": {"Lamp": {}}, "Second": {"Lamp": {}, "CanvasGroup": {}}}})");
    SceneObject& quay = Engine::Content::Place(name);
    SceneObject& pier = Engine::Content::Place(name);
    const auto found = [&] {
        std::string names;
        for (const Lamp* lamp : lamps->RetrieveObjects<Lamp>())
            names += (lamp->Host().Parent() == &quay ? "quay " : "pier ") + lamp->Host().Name() + ", ";
        return names;
    };
    EXPECT_EQ(found(), "quay First, quay Second, pier First, pier Second, ");
    // Switching off withdraws both lamps of the quay and switching on offers them again, now
    // behind those of the pier.
    quay.SetActive(false);
    quay.SetActive(true);
    EXPECT_EQ(found(), "pier First, pier Second, quay First, quay Second, ");
    Engine::Destroy(&pier);
    Frames(1);
    EXPECT_EQ(found(), "quay First, quay Second, ");
    // Neither lamp has a camera, and a search without a match gives null.
    EXPECT_EQ(lamps->RetrieveObject<Engine::Camera>(), nullptr);
}

TEST_F(RetrievalTest, AnIdentifierCanBeAssignedLater) {
    SceneObject& host = Engine::TheScenes().Active().AddChild("Feature");
    auto& retrieval = host.Add<RetrievalComponent>();
    // The lamp is offered while there is no identifier yet; it has to be kept until one is
    // assigned, without a logged problem.
    retrieval.AddComponentToBeRetrievedByObject(host.Add<Lamp>());
    retrieval.AssignIdentifier(lamps);
    EXPECT_TRUE(lamps->RetrieveObject<Lamp>());
    EXPECT_EQ(Engine::LoggedProblems().size(), 0u);

    // A change of identifier takes the lamp away from the old one. The change and the vain search
    // after it log one problem between them.
    retrieval.AssignIdentifier(std::make_shared<RetrievalIdentifier>());
    EXPECT_FALSE(lamps->RetrieveObject<Lamp>());
    EXPECT_EQ(Engine::LoggedProblems().size(), 1u);
}

TEST_F(RetrievalTest, TheFirstOverlayOfAnIdentifierStays) {
    const std::string name = Write("templates", R"({"IdentifiedOverlay": {"identifier": {"id": 8}}})");
    SceneObject& first = Engine::Content::Place(name);
    SceneObject& second = Engine::Content::Place(name);
    EXPECT_EQ(Engine::LoggedProblems().size(), 1u);
    // The second overlay was refused, so switching it off must not remove the entry of the first.
    second.SetActive(false);
    EXPECT_TRUE(IdentifiedOverlay::AreAnyOverlaysActive());
    first.SetActive(false);
    EXPECT_FALSE(IdentifiedOverlay::AreAnyOverlaysActive());
}

TEST_F(RetrievalTest, ACameraIsKnownAsSoonAsItIsThere) {
    Write("data", R"({"CameraReference": {}})", "ReelCamera");
    const std::string name = Write("templates", R"({"Camera": {}, "RetrieveCameraReference": "ReelCamera"})");
    const auto reference = Engine::Content::FindData<CameraReference>("ReelCamera");
    const Engine::Object listener;
    int updates = 0;
    // Added before the camera exists, so the count shows that placing it is announced exactly
    // once.
    reference->CameraReferenceUpdated.Add(&listener, [&] { ++updates; });
    SceneObject& camera = Engine::Content::Place(name);
    EXPECT_EQ(reference->Camera(), camera.Get<Engine::Camera>());
    EXPECT_EQ(updates, 1);
    Engine::Destroy(&camera);
    Frames(1);
    EXPECT_EQ(reference->Camera(), nullptr);
}

}  // namespace
}  // namespace Slots
