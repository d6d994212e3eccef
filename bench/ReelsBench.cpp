// The cost of spinning reels, compared with drawing the same pictures by hand.
#include "bench/Compare.h"
#include "engine/object/LogRoute.h"
#include "engine/render/Renderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/storage/ResourceBundle.h"
#include "game/core/json/Record.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/IReelManager.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/spin_service/model/MathModel.h"

namespace Slots {
namespace {

// Overrides nothing, so the machine's requests get the default behaviour of IAssetLoader. Being a
// component, it can be added to the machine's own object.
class Loader : public Engine::Component, public IAssetLoader {};

// Both mounts and the loader have to be in place before Initialize. The model comes from the
// authored folder, which is only read here and not mounted.
SlotGame& OpenMachine() {
    // The bundle is recognized by its file name alone, at whatever depth it lies. The iterator
    // throws if the folder doesn't exist, so the content has to be built first.
    for (const auto& entry : std::filesystem::recursive_directory_iterator("build/content/remote"))
        if (entry.is_regular_file() && entry.path().filename() == "harbourlights")
            Engine::Resources::Mount(std::make_shared<Engine::ResourceBundle>("harbourlights", entry.path()));
    Engine::Resources::Mount(std::make_shared<Engine::ResourceFolder>("build/content/game"));

    const Engine::ResourceFolder authored("content/machines/HarbourLights");
    auto model = std::make_shared<SpinModel::MathModel>(
        FromJson<SpinModel::MathModel>(authored.Read("models/base_game.json")));
    model->Evaluations.reset();  // without evaluations, only the reels work

    Engine::SceneObject& host = Engine::TheScenes().Active().AddChild("HarbourLights");
    auto& machine = host.Add<SlotGame>();
    machine.SetAssetLoader(&host.Add<Loader>());
    machine.Initialize("HarbourLights", model, nullptr);
    return machine;
}

// Draws all symbols of the window in one call, as a game could do it that has only these reels.
class ByHand {
public:
    explicit ByHand(SlotGame& machine) : _machine(machine) {
        // The mask's position is its middle, counted upwards from the middle of a picture 720
        // high, while SDL counts downwards from the top. A mask at y 0 with a height of 400 gives
        // a top of 160 and a bottom of 560.
        const MaskLayoutConfig& mask = *machine.Config()->ReelWindowConfig()->MaskLayouts().front();
        _top = 360 - mask.Position().y - mask.Scale().y / 2;
        _bottom = _top + mask.Scale().y;
    }

    // Collects the quads anew from where the last frame left the reels, and moves nothing itself.
    // One call can use only one texture, so the pictures of all symbols must lie in the same one,
    // and there must be at least one symbol to take it from.
    void Draw(SDL_Renderer* renderer) {
        _vertices.clear();
        _indices.clear();
        Engine::Texture* texture = nullptr;
        for (const auto& reel : _machine.ReelManager()->Children())
            for (const auto& symbol : reel->Symbols()) {
                const auto& picture = symbol->Get<Engine::SpriteRenderer>()->Sprite();
                texture = picture->GetPart().texture;
                // Only the two positions are added up, so a turn or a scale of the reel or the
                // symbol would not show.
                Add(reel->Host().place.position + symbol->Host().place.position, picture->GetPart().rect,
                    texture->Scale() * picture->GetPart().density);
            }
        SDL_RenderClear(renderer);
        SDL_RenderGeometry(renderer, texture->OnDevice(false), _vertices.data(), int(_vertices.size()),
                           _indices.data(), int(_indices.size()));
        SDL_RenderPresent(renderer);
    }

private:
    void Add(Engine::Vector middle, const SDL_FRect& part, Engine::Vector scale) {
        const float left = std::round(640 + middle.x - part.w / 2),
                    above = std::round(360 - middle.y - part.h / 2);
        // A quad is cut at the window's upper and lower edges, and its texture coordinates move
        // along. With a window top of 160, a picture 120 high at 100 is drawn from 160 to 220, and
        // its texture starts 60 further down.
        const float top = std::max(above, _top), bottom = std::min(above + part.h, _bottom);
        if (top >= bottom) return;
        const int first = int(_vertices.size());
        for (const float y : {top, bottom})
            for (const float x : {left, left + part.w})
                _vertices.push_back({{x, y},
                                     {255, 255, 255, 255},
                                     {(part.x + x - left) * scale.x, (part.y + y - above) * scale.y}});
        // The corners were added as upper left, upper right, lower left and lower right, so the
        // two triangles share the diagonal from the first to the last.
        _indices.insert(_indices.end(), {first, first + 1, first + 3, first, first + 3, first + 2});
    }

    SlotGame& _machine;
    float _top, _bottom;
    std::vector<SDL_Vertex> _vertices;
    std::vector<int> _indices;
};

void MeasureReels(Engine::Renderer& renderer) {
    Engine::KeepConsoleLines();  // without its scene the machine misses much, but its reels don't
    SlotGame& machine = OpenMachine();
    Engine::TakeConsoleLines();
    machine.Host().Find("VisualsRoot")->SetActive(false);
    machine.ReelManager()->SpinReels(0, 0);  // the reels spin until a result comes, and none does
    const auto frame = [&] {
        Engine::TheWorld().Frame(1 / 60.f);
        renderer.Draw(Engine::TheWorld().Root());
    };
    // One second of game time passes first, so that what the first frames load or create isn't
    // measured.
    for (int i = 0; i < 60; ++i) frame();

    ByHand byHand(machine);
    Bench::Compare("a frame of spinning reels / the same pictures drawn by hand", 1.3, 301, {[] {}, frame},
                   {[] {}, [&] { byHand.Draw(renderer.Sdl()); }});
    Engine::TheWorld().Reset();
}

}  // namespace
}  // namespace Slots

int main(int count, char** arguments) {
    // SDL reads this when its video starts, so it has to be set before the renderer is created.
    setenv("SDL_VIDEODRIVER", "dummy", true);
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "reels-bench";
    Engine::Files::SetFolders(folder / "persistent", folder / "cache");
    {
        Engine::Renderer renderer(1280, 720, "software");
        Slots::MeasureReels(renderer);
    }
    std::filesystem::remove_all(folder);
    return Bench::Result(count, arguments);
}
