/*
 * Turns the decoration IDs of a machine into objects below the given parents of its tile. Banner,
 * sticker and ticker share one routine, which derives a template path from the kind and the ID,
 * places the template and fills in its text. Banners and tickers then get the data of the tile if
 * they have a component for it. The footer has a fixed path and depends only on the premium perk.
 */
#include "game/lobby/tiles/TileDecorations.h"

#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/lobby/tiles/LobbyTileBanner.h"
#include "game/state/social/LeagueConfig.h"

namespace Slots::TileDecorations {
namespace {

// Returns the path of the more elegant decoration if the player has earned the premium lobby.
std::string Premium(const std::string& path) {
    const LeagueConfig* leagues = LeagueConfig::Instance();
    // Without a league configuration the player counts as not premium.
    const bool isPremium = leagues && leagues->IsPlayerPerkUnlocked(LeaguePerk::LEAGUE_PERK_PREMIUM_LOBBY);
    return isPremium ? path + "_premium" : path;
}

SceneObject* Build(const char* kind, const std::string& id, const std::string& machineId, SceneObject* parent,
                   bool hasPremium = false) {
    // An empty ID means that the machine has no such decoration, so this is not logged as an
    // error.
    if (id.empty() || !parent) return nullptr;
    const auto colon = id.find(':');
    // For a "Sticker" with the ID "level:12" the path is "Lobby/Prefabs/Stickers/level". Without a
    // colon, `substr` takes the whole ID.
    std::string path = Format("Lobby/Prefabs/{0}s/{1}", kind, id.substr(0, colon));
    // The premium variant is only a fallback here: a plain template, if there is one, wins even
    // for premium players.
    if (hasPremium && !Engine::Content::HasTemplate(path)) path = Premium(path);
    if (Engine::Content::HasTemplate(path)) {
        SceneObject& decoration = Engine::Content::Place(path, parent);
        auto* text = colon == id.npos ? nullptr : decoration.GetInChildren<Engine::Label>();
        // The template's own text serves as the format, so "12" from "level:12" replaces its
        // placeholder. Without a colon the text stays as authored.
        if (text) text->SetText(Format(text->Text(), id.substr(colon + 1)));
        return &decoration;
    }

    std::string name = kind;
    name.front() = char(std::tolower(name.front()));
    Engine::LogError(
        Format("A {0} ID {1} was assigned, but we could not find that {0} in the system! Can not "
               "display {0} on {2} lobby tile.",
               name, id, machineId));
    return nullptr;
}

}  // namespace

SceneObject* BuildBanner(const LobbyTileInformation& tile, SceneObject* bannerParent) {
    SceneObject* banner = Build("Banner", tile.BannerId, tile.MachineId, bannerParent);
    if (auto* countdown = banner ? banner->Get<CountdownLobbyTileBanner>() : nullptr)
        countdown->CountTo(tile.BannerMoment());
    return banner;
}

SceneObject* BuildSticker(const LobbyTileInformation& tile, SceneObject* stickerParent) {
    return Build("Sticker", tile.StickerId, tile.MachineId, stickerParent);
}

SceneObject* BuildTicker(const LobbyTileInformation& tile, SceneObject* tickerParent) {
    SceneObject* ticker = Build("Ticker", tile.TickerId, tile.MachineId, tickerParent, true);
    if (auto* setup = ticker ? ticker->Get<ITickerSetup>() : nullptr) setup->AssignLobbyTileInformation(tile);
    return ticker;
}

SceneObject* BuildFooter(SceneObject* footerParent) {
    if (!footerParent) return nullptr;
    // Unlike in Build, the premium path is preferred here, and the template is placed without
    // asking whether it exists.
    return &Engine::Content::Place(Premium("Lobby/Prefabs/Footers/footer_default"), footerParent);
}

}  // namespace Slots::TileDecorations
