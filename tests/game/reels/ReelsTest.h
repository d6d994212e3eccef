/*
 * Builds a machine that consists of reels only, for tests that derive from it. The fixture is
 * itself the IMachine that the reels ask for their host, loader, pool and configurations. Build
 * turns a Shape into the two configurations, creates the reels from a set of strips and returns
 * their manager; it has to be called before the machine is used, since Host and SymbolPool
 * dereference what it creates. Calling it again replaces the machine, so references to earlier
 * reels become invalid.
 */
#pragma once

#include "engine/object/Value.h"
#include "game/core/logging/Logger.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/IMachine.h"
#include "game/reels/LegacyReelManager.h"
#include "game/reels/ReelConfig.h"
#include "game/reels/ReelGenerator.h"
#include "game/reels/ReelWindowConfig.h"
#include "game/reels/masks/MaskManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolDisplayOrder.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/spin_service/model/MathModel.h"
#include "tests/support/GameFolders.h"
#include "tests/support/WorldTest.h"

namespace Slots {

// Reels without the rest of a machine. All entries of a strip have different names, so a test notices if a
// window is wrong by a single row.
class ReelsTest : public Engine::WorldTest, public Engine::Object, public IMachine {
protected:
    // Valid stops are therefore 0 to 22. The length is more than the rows of a window with its
    // buffers, so no name appears twice in it.
    static constexpr int kStripLength = 23;

    // The defaults describe an ordinary machine, and a test names only what differs from them.
    struct Shape {
        // `rows` are the visible ones, and `buffer` is added above and below them: the defaults
        // give 3 + 2 * 1 = 5 symbols on each reel.
        int reels = 5, rows = 3, buffer = 1;
        float rowHeight = 150;
        // Speed is in units of height per second, so 2400 with rows of 150 scrolls 16 rows a
        // second. The times are in seconds.
        float speed = 2400, spinTime = 0.3f, startDelay = 0.05f, stagger = 0.1f;
        // `layout` is put into the object of every reel and `window` behind the list of layouts.
        // Both are pasted after other members, so a text that is not empty must begin with a
        // comma.
        std::string layout = {}, window = {};  // further members of the two configurations
    };

    // Reads a configuration from JSON, as it is written in content.
    template <class T>
    static std::shared_ptr<T> Config(const std::string& json) {
        // The result is null if the asset that was read is not a T.
        Engine::Reading reading;
        return std::dynamic_pointer_cast<T>(reading.ReadAsset(boost::json::parse(json), typeid(T)));
    }

    // Prevents the warnings about symbols without a template.
    ReelsTest() { LoggingConfiguration().Install(); }

    LegacyReelManager& Build(const Shape& shape) {
        // The old host goes first, while the pool and the configurations of its reels still exist,
        // because they are replaced only further down.
        if (_host) Engine::TheWorld().DestroyNow(*_host);
        _host = &Engine::TheScenes().Active().AddChild("Machine");
        _assetLoader = &_host->Add<Loader>();
        _symbolPool = std::make_unique<Slots::SymbolPool>(*this);

        _reelConfig = std::make_shared<Slots::ReelConfig>();
        _reelConfig->SetReelConfigData(shape.speed, shape.spinTime, shape.startDelay, shape.stagger, 0,
                                       0.25f);
        // Doubled braces are literal ones for fmt. The reels stand 170 units apart, so reel 2 is
        // at x = 340.
        std::string layouts;
        for (int i = 0; i < shape.reels; ++i)
            layouts += (i ? ", " : "") + fmt::format(R"({{"symbolHeight": {}, "visibleSymbols": {},
                "bufferSize": {}, "position": [{}, 40] {}}})",
                                                     shape.rowHeight, shape.rows, shape.buffer, i * 170,
                                                     shape.layout);
        _reelWindowConfig =
            Config<Slots::ReelWindowConfig>("{\"reelLayouts\": [" + layouts + "]" + shape.window + "}");

        auto& manager = LegacyReelManager::Attach(*this);
        // Set before the reels are generated, so ReelManager() already answers when the generator
        // is handed this machine.
        _reelManager = &manager;
        const auto reelSet = ReelSet("First", shape.reels);
        ReelGenerator("Test").Generate(*this, reelSet, _reelConfig, _reelWindowConfig);
        manager.Initialize(*this, reelSet, _reelConfig, _reelWindowConfig);
        Engine::LoggedProblems().clear();  // warnings about symbols without a template
        return manager;
    }

    // An entry is named after its set, reel and position: entry 5 of reel 0 in the set "Other" is
    // "Other0.5". The expected windows of the tests are written in these names.
    static std::shared_ptr<SpinModel::WeightedReelSet> ReelSet(const std::string& name, int reels) {
        auto set = std::make_shared<SpinModel::WeightedReelSet>();
        set->Name = name;
        set->ReelStrips.emplace();
        for (int reel = 0; reel < reels; ++reel) {
            auto& strip = set->ReelStrips->emplace_back();
            for (int i = 0; i < kStripLength; ++i) strip.push_back(fmt::format("{}{}.{}", name, reel, i));
        }
        return set;
    }

    // ---- IMachine ----
    Engine::SceneObject& Host() const override { return *_host; }
    // The name, the math model, the symbol maps and the payline results keep their empty or null
    // values, as Build does not set them.
    const std::string& MachineName() const override { return _machineName; }
    Engine::Ref<IAssetLoader> AssetLoader() const override { return _assetLoader; }
    const std::shared_ptr<SpinModel::MathModel>& MathModel() const override { return _mathModel; }
    const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const override { return _reelConfig; }
    void SetReelConfig(std::shared_ptr<Slots::ReelConfig> config) override {
        _reelConfig = std::move(config);
    }
    const std::shared_ptr<Slots::ReelWindowConfig>& ReelWindowConfig() const override {
        return _reelWindowConfig;
    }
    const std::shared_ptr<Slots::SymbolDisplayOrder>& SymbolDisplayOrder() const override {
        return _symbolDisplayOrder;
    }
    const std::shared_ptr<SymbolMapCollection>& SymbolMaps() const override { return _symbolMaps; }
    std::int32_t SymbolSortingDelta() const override { return 0; }
    const Engine::Ref<IMaskManager>& MaskManager() const override { return _maskManager; }
    const SpinModel::List<SpinModel::PaylineResult>& PaylineResults() const override {
        return _paylineResults;
    }
    IMachine& Machine() override { return *this; }
    Slots::SymbolPool& SymbolPool() const override { return *_symbolPool; }
    const Engine::Ref<IReelManager>& ReelManager() const override { return _reelManager; }

    const Engine::GameFolders folders;
    // These two are null unless a derived test sets them; they are not private for that reason
    // alone among the members that the machine hands out.
    std::shared_ptr<Slots::SymbolDisplayOrder> _symbolDisplayOrder;
    Engine::Ref<IMaskManager> _maskManager;

private:
    class Loader : public Engine::Component, public IAssetLoader {};

    Engine::Ref<Engine::SceneObject> _host;
    Engine::Ref<IAssetLoader> _assetLoader;
    const std::string _machineName;
    const std::shared_ptr<SpinModel::MathModel> _mathModel;
    const std::shared_ptr<SymbolMapCollection> _symbolMaps;
    const SpinModel::List<SpinModel::PaylineResult> _paylineResults;
    std::shared_ptr<Slots::ReelConfig> _reelConfig;
    std::shared_ptr<Slots::ReelWindowConfig> _reelWindowConfig;
    std::unique_ptr<Slots::SymbolPool> _symbolPool;
    Engine::Ref<IReelManager> _reelManager;
};

}  // namespace Slots
