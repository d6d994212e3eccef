// What the engine adds to necessary work such as drawing. The measures are ratios of two times from the same
// run, so their limits hold on any machine. With --check, a measure beyond its limit makes the program fail.
#include <fstream>

#include "bench/Compare.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/render/Renderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

using Bench::Compare;

// Holds three kinds of engine work against a reference from the same run: drawing moving sprites
// against one SDL call, frames with idle objects against frames without them, and copying a
// template against building its objects in code. Each measure fills the world, gives
// Bench::Compare two sides whose prepare step is not timed, and resets the world for the next one.
// The drawing measures share a renderer, which is gone before the templates are measured. The two
// components here serve as load: one sleeps in a routine, the other has fields for a template to
// fill.
class Idler : public Component {
public:
    // A million seconds are more than eleven days, so the routine doesn't wake during the few
    // seconds of game time that pass here.
    Routine Sleep() { co_await Seconds(1e6); }
};
DESCRIBED(Idler, Component);

class Lamp : public Component {
public:
    // Sets by hand the fields that the "Lamp" part of TemplateText fills, so both ways give equal
    // objects.
    void Set(std::string label, SpriteRenderer* glow, float delay) {
        _label = std::move(label), _glow = glow, _delay = delay;
    }

private:
    std::string _label;
    Ref<SpriteRenderer> _glow;
    float _delay = 0;
    AUTHORED(Lamp, _label, _glow, _delay)
};
DESCRIBED(Lamp, Component);

// ---- Drawing ----

std::vector<std::shared_ptr<Picture>> MakePictures(int count, int size) {
    std::vector<std::shared_ptr<Picture>> pictures;
    for (int i = 0; i < count; ++i) {
        const Pixels pixels(SDL_CreateRGBSurfaceWithFormat(0, size, size, 32, SDL_PIXELFORMAT_ARGB8888));
        // Gives each picture its own colour. For i = 49 the channels are 245, 147 and 49, so none
        // spills into the next; from i = 52 on, red would.
        SDL_FillRect(pixels.get(), nullptr, 0xff000000 | Uint32(i * 0x050301));
        pictures.push_back(Picture::FromPixels(*pixels));
    }
    return pictures;
}

std::vector<SceneObject*> AddSprites(const std::vector<std::shared_ptr<Picture>>& pictures, int count) {
    std::vector<SceneObject*> objects;
    for (int i = 0; i < count; ++i) {
        SceneObject& object = TheScenes().Active().AddChild("Sprite");
        // Deals the pictures out in turn, so of 50 pictures sprite 53 gets number 3. copyQuads
        // counts on this order.
        const auto& picture = pictures[std::size_t(i) % pictures.size()];
        object.place.size = picture->Size();
        object.Add<SpriteRenderer>().SetSprite(picture);
        objects.push_back(&object);
    }
    return objects;
}

// Stays 40 units inside the edges of a 1280 x 720 picture, so sprites of 16 or 64 units are never
// cut off.
void Move(const std::vector<SceneObject*>& objects) {
    for (SceneObject* object : objects)
        object->place.position = {float(RandomInteger(-600, 600)), float(RandomInteger(-320, 320))};
}

void MeasureSprites(Renderer& renderer) {
    const auto pictures = MakePictures(50, 16);
    const auto objects = AddSprites(pictures, 5000);
    TheWorld().Frame(0);

    std::vector<SDL_Vertex> vertices(objects.size() * 4);
    std::vector<int> indices;
    // Two triangles for each quad, sharing a diagonal: the second quad gets 4, 5, 6 and 4, 6, 7.
    for (int first = 0; first < int(vertices.size()); first += 4)
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    // One call can draw from one texture only, so the reference matches the engine's picture only
    // while all 50 pictures lie on the texture of the first.
    Texture& texture = *pictures[0]->GetPart().texture;
    const auto copyQuads = [&] {
        for (std::size_t i = 0; i < objects.size(); ++i) {
            const SDL_FRect& part = pictures[i % pictures.size()]->GetPart().rect;
            const Vector at = objects[i]->place.position, scale = texture.Scale();
            // The world has its origin in the middle and y upwards, SDL has it at the top left and
            // y downwards. A sprite of 16 units at (100, 50) thus begins at x = 732, y = 302.
            const float x = 640 + at.x - 8, y = 360 - at.y - 8;
            for (int corner = 0; corner < 4; ++corner) {
                // The corners go round from the top left: (0, 0), (16, 0), (16, 16), (0, 16). The
                // indices above depend on this order.
                const float right = corner == 1 || corner == 2 ? 16 : 0, down = corner >= 2 ? 16 : 0;
                vertices[i * 4 + std::size_t(corner)] = {
                    {x + right, y + down},
                    {255, 255, 255, 255},
                    {(part.x + right) * scale.x, (part.y + down) * scale.y}};
            }
        }
    };
    // Both sides prepare in the same way, although the engine doesn't need the quads, so that they
    // start under equal conditions.
    const auto prepare = [&] {
        Move(objects);
        copyQuads();
    };
    const auto drawByHand = [&] {
        SDL_RenderClear(renderer.Sdl());
        SDL_RenderGeometry(renderer.Sdl(), texture.OnDevice(false), vertices.data(), int(vertices.size()),
                           indices.data(), int(indices.size()));
        // Belongs to the measured work, because SDL may hold drawing back until the picture is
        // presented.
        SDL_RenderPresent(renderer.Sdl());
    };
    Compare("5,000 moving sprites / one call with the same quads", 1.3, 101,
            {prepare, [&] { renderer.Draw(TheWorld().Root()); }}, {prepare, drawByHand});
    TheWorld().Reset();
}

// Compares a frame with 1,000 sprites with the same frame after 10,000 objects were added, each with a
// sleeping routine. Half of these objects have a tree of their own, and half lie below the sprites.
void MeasureIdlers(Renderer& renderer) {
    const auto pictures = MakePictures(50, 64);
    const auto sprites = AddSprites(pictures, 1000);
    std::vector<SceneObject*> idlers;
    const auto frame = [&] {
        TheWorld().Frame(1 / 60.f);
        renderer.Draw(TheWorld().Root());
    };
    // Twenty frames make one measure, so that a single uneven frame weighs less.
    const auto frames = [&] {
        for (int i = 0; i < 20; ++i) frame();
    };
    // The frame at the end keeps the work of removal out of the measured frames.
    const auto removeIdlers = [&] {
        for (SceneObject* idler : idlers) TheWorld().Destroy(*idler);
        idlers.clear();
        frame();
    };
    const auto addIdlers = [&] {
        removeIdlers();
        // Only this side moves the sprites, so the frames without idlers that follow show them in
        // the same places.
        Move(sprites);
        SceneObject& tree = TheScenes().Active().AddChild("Idlers");
        idlers.push_back(&tree);
        for (std::size_t i = 0; i < 10000; ++i) {
            // Odd numbers go into the tree and even ones below sprites: 1,002 lands under sprite
            // 2. So every second sprite gets ten idlers, and the others none.
            SceneObject& object = (i % 2 ? tree : *sprites[i % sprites.size()]).AddChild("Idler");
            Idler& idler = object.Add<Idler>();
            idler.StartRoutine(idler.Sleep());
            // Idlers in the tree are not listed, because they go when the tree is destroyed.
            if (i % 2 == 0) idlers.push_back(&object);
        }
        frame();
    };
    Compare("1,000 sprites, with and without 10,000 idle objects and routines", 1.1, 11, {addIdlers, frames},
            {removeIdlers, frames});
    TheWorld().Reset();
}

// ---- Templates ----

constexpr int kGroups = 10, kLampsInGroup = 4;  // with a root for each group, these are 50 objects

// Doubled braces come out of fmt as single ones. The comma stands before each entry but the first,
// since JSON allows none at the end.
std::string TemplateText() {
    std::string groups;
    for (int group = 0; group < kGroups; ++group) {
        std::string lamps;
        for (int lamp = 0; lamp < kLampsInGroup; ++lamp)
            lamps += fmt::format(
                R"({}"Lamp{}": {{"move": [{}, 0], "size": 16, "SpriteRenderer": {{"color": "#ffcc66"}},
                                     "Lamp": {{"label": "Lamp", "glow": "Group{}", "delay": 0.5}}}})",
                lamp ? "," : "", lamp, lamp * 20, group);
        groups += fmt::format(
            R"({}"Group{}": {{"move": [0, {}], "size": 64, "SpriteRenderer": {{}}, "children": {{{}}}}})",
            group ? "," : "", group, group * 20, lamps);
    }
    return R"({"children": {)" + groups + "}}";
}

// Must build what TemplateText describes, with the same places, sizes and colour (255, 204, 102 is
// #ffcc66). Change both together, or the ratio compares different work.
SceneObject& MakeByHand() {
    SceneObject& root = TheScenes().Active().AddChild("Lamps(Clone)");
    for (int number = 0; number < kGroups; ++number) {
        SceneObject& group = root.AddChild("Group" + std::to_string(number));
        group.place.position = {0, float(number * 20)};
        group.place.size = {64, 64};
        auto& glow = group.Add<SpriteRenderer>();
        for (int i = 0; i < kLampsInGroup; ++i) {
            SceneObject& object = group.AddChild("Lamp" + std::to_string(i));
            object.place.position = {float(i * 20), 0};
            object.place.size = {16, 16};
            object.Add<SpriteRenderer>().SetColor({255, 204, 102, 255});
            object.Add<Lamp>().Set("Lamp", &glow, 0.5f);
        }
    }
    return root;
}

void MeasureTemplates() {
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "engine-bench";
    std::filesystem::create_directories(folder / "templates");
    // The stream is a temporary, so the file is closed and complete at the end of this line,
    // before the folder is mounted.
    std::ofstream(folder / "templates" / "Lamps.json") << TemplateText();
    Resources::Mount(std::make_shared<ResourceFolder>(folder));
    // Fetched once before the measure, so that only the copying is timed.
    const SceneObject& prototype = Content::Prototype("Lamps");
    for (const std::string& fault : Content::Faults()) std::printf("%s\n", fault.c_str());

    std::vector<SceneObject*> made;
    // Removes the objects of the last run outside the measured time, so that their number doesn't
    // grow from run to run.
    const auto clear = [&] {
        for (SceneObject* object : made) TheWorld().Destroy(*object);
        made.clear();
        TheWorld().Frame(0);
    };
    const auto often = [&](auto make) {
        // Copies make, which ends with the call of often, but refers to made, which lives on and
        // which clear has to empty.
        return [&made, make] {
            for (int i = 0; i < 20; ++i) made.push_back(&make());
        };
    };
    Compare("copying a template of 50 objects / making them in code", 3, 101,
            {clear, often([&]() -> SceneObject& { return Content::Copy(prototype); })},
            {clear, often([]() -> SceneObject& { return MakeByHand(); })});
    TheWorld().Reset();
    Resources::UnmountAll();
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace Engine

int main(int count, char** arguments) {
    // Must come before the renderer is created, because SDL reads the variable when its video
    // starts.
    setenv("SDL_VIDEODRIVER", "dummy", true);
    {
        // copyQuads takes 640 and 360 for the middle, so this size can't change alone.
        Engine::Renderer renderer(1280, 720, "software");
        Engine::MeasureSprites(renderer);
        Engine::MeasureIdlers(renderer);
    }
    Engine::MeasureTemplates();
    return Bench::Result(count, arguments);
}
