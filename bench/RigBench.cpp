// What rigs add to the drawing of their pictures. With --check, a measure beyond its limit makes the program
// fail.
#include <fstream>

#include "bench/Compare.h"
#include "engine/render/Renderer.h"
#include "engine/rigs/Rig.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

// Together they make 20 * 4 * 5 = 400 quads. The text given to Compare repeats the numbers and has
// to change with them.
constexpr int kRigs = 20, kLimbs = 4, kJoints = 5;  // each joint has a slot
constexpr const char* kPicture = "gull-head";

// Writes a figure whose limbs stand around its middle. Each limb is a chain of bones, and all of them swing.
void WriteStarfish(const std::filesystem::path& folder) {
    boost::json::array slots;
    boost::json::object limbs, clip;
    for (int limb = 0; limb < kLimbs; ++limb) {
        boost::json::object chain;
        // Goes from the tip to the root, because each bone has to contain the finished rest of the
        // limb. Bone03 holds its own slot and Bone04, then Bone02 holds its slot and Bone03.
        for (int joint = kJoints - 1; joint >= 0; --joint) {
            // The clip finds the bones by these names, so they must differ. Limb and joint are
            // single digits here, which keeps the joined numbers distinct.
            const std::string bone = fmt::format("Bone{}{}", limb, joint), slot = bone + "Slot";
            slots.emplace_back(slot);
            // The first and the last key are equal, so the loop has no jump.
            clip[bone] = boost::json::parse(R"({"turn": [[0, 5], [0.5, 25], [1, 5]]})");
            // The slot has to join the chain before the next line wraps it, so that it hangs on
            // this bone and not beside it.
            chain[slot] = {{"RigSlot", kPicture}};
            chain = {{bone, {{"move", {16, 0}}, {"children", chain}}}};
        }
        limbs[fmt::format("Limb{}", limb)] = {{"turn", limb * 90}, {"children", chain}};
    }
    const auto write = [&](const char* kind, const boost::json::object& content) {
        std::filesystem::create_directories(folder / kind);
        // The stream is a temporary, so the file is complete and closed when the statement ends,
        // before anything reads it.
        std::ofstream(folder / kind / "Starfish.json") << content;
    };
    write("animators", {{"states", {{"Swim", {{"loop", true}, {"clip", clip}}}}}});
    write("templates", {{"Rig", {{"slots", slots}}}, {"Animator", "Starfish"}, {"children", limbs}});
}

void MeasureRigs(Renderer& renderer) {
    // Four rows of five, around the middle of the picture. Rig 7 stands at 2 * 240 - 480 = 0 and 1
    // * 160 - 240 = -80.
    for (int i = 0; i < kRigs; ++i)
        Content::Place("Starfish").SetPosition({float(i % 5 * 240 - 480), float(i / 5 * 160 - 240)});
    for (const std::string& fault : Content::Faults()) std::printf("%s\n", fault.c_str());
    const std::vector<RigSlot*> slots = TheWorld().FindComponents<RigSlot>();

    const std::shared_ptr<Picture> picture = Picture::Find(kPicture);
    const Part& part = picture->GetPart();
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    // Has to run before drawByHand, which only passes on the stored vertices.
    const auto copyQuads = [&] {
        vertices.clear(), indices.clear();
        for (const RigSlot* slot : slots) {
            const int first = int(vertices.size());
            indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
            const Area area = slot->Host().Area();
            for (const Vector corner : {Vector{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
                // Corners count downwards as in the picture, but the world counts upwards, hence 1
                // - corner.y. The world's (-480, -240) becomes (160, 600) on the screen.
                const Vector at = area.toWorld(area.min + area.Size() * Vector{corner.x, 1 - corner.y});
                const Vector in = (Vector{part.rect.x, part.rect.y} + corner * picture->Size()) *
                                  part.density * part.texture->Scale();
                vertices.push_back({{640 + at.x, 360 - at.y}, {255, 255, 255, 255}, {in.x, in.y}});
            }
        }
    };
    const auto frame = [&] {
        TheWorld().Frame(1 / 60.f);
        renderer.Draw(TheWorld().Root());
    };
    const auto drawByHand = [&] {
        SDL_RenderClear(renderer.Sdl());
        SDL_RenderGeometry(renderer.Sdl(), part.texture->OnDevice(false), vertices.data(),
                           int(vertices.size()), indices.data(), int(indices.size()));
        SDL_RenderPresent(renderer.Sdl());
    };
    Bench::Compare("20 moving rigs of 20 slots / one call with the same pictures", 1.3, 61, {[] {}, frame},
                   {copyQuads, drawByHand});
    // A slot that is missing or drawn twice would make the comparison unfair, so a wrong number of
    // quads fails even if the time is good.
    Bench::isWithinLimits &= renderer.quads == kRigs * kLimbs * kJoints;
}

}  // namespace
}  // namespace Engine

int main(int count, char** arguments) {
    using namespace Engine;
    setenv("SDL_VIDEODRIVER", "dummy", true);
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "rig-bench";
    WriteStarfish(folder);
    Renderer renderer(1280, 720, "software");
    Resources::Mount(std::make_shared<ResourceFolder>("build/content/game"));
    Resources::Mount(std::make_shared<ResourceFolder>(folder));
    MeasureRigs(renderer);
    // The rigs go while the renderer still exists, and the folder is deleted only after it is
    // unmounted.
    TheWorld().Reset();
    Resources::UnmountAll();
    std::filesystem::remove_all(folder);
    return Bench::Result(count, arguments);
}
