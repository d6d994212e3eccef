/*
 * Starts the game as a player in the lobby with a chosen app store, and gives the store tests
 * their common steps and expected values. The choice is kept in static variables that the game
 * reads, so it has to be made before the game starts and undone after it has ended. Expected
 * amounts and prices come from the store's own content file, so the tests follow when a pack is
 * changed. Most helpers wait for a state; IsShown and ExpectCoins look at the present moment.
 */
#pragma once

#include <gmock/gmock.h>

#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "game/core/text/Format.h"
#include "game/debug/DriverSteps.h"
#include "game/state/GameState.h"
#include "game/store/purchase/StoreWiring.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "services/stores/LocalAppStore.h"
#include "tests/support/GameTest.h"

namespace Slots {

using namespace Engine::Driver;
using testing::HasSubstr;
using testing::Not;

// Chooses the app store before the game starts, and restores the default afterwards.
struct ChosenStore {
    explicit ChosenStore(const std::string& name) {
        StoreWiring::Chosen = StoreWiring::Named(name);
        LocalServices::IsTestAccount = name == "editor";
    }
    // The variables are static and would otherwise pass the choice on to the next test in the
    // process.
    ~ChosenStore() {
        StoreWiring::Chosen = {};
        LocalServices::IsTestAccount = false;
    }
};

// A player in the lobby.
class StoreFixture : ChosenStore, public GameTest {
protected:
    const std::int64_t kHandful = CoinsIn("coins_1");
    // The app store's id for the pack that the game calls coins_1.
    static constexpr const char* kHandfulId = "lanternquay.coins.1";

    // ChosenStore is the first base, so it is set before GameTest is constructed and restored
    // after GameTest is destroyed. The order of the bases must stay.
    explicit StoreFixture(const std::string& store = "google", int level = 1)
        : ChosenStore(store), GameTest(level) {
        Arrive();
    }

    static void Arrive() {
        WaitUntilIdle();  // a new day begins with the daily wheel
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
    }

    // The path is relative, so the tests must run from the folder that contains build. An unknown
    // code throws, so a mistyped name cannot pass as a pack of zero coins.
    static boost::json::value Good(const char* shortCode) {  // as the store has it
        const auto store = boost::json::parse(*Engine::ReadFile("build/content/backend/store.json"));
        for (const auto& good : store.at("virtualGoods").as_array())
            if (good.at("shortCode") == shortCode) return good;
        throw std::runtime_error(std::string("the store has no ") + shortCode);
    }
    static std::int64_t CoinsIn(const char* good) {
        return Good(good).at("currency1Cost").to_number<std::int64_t>();
    }
    static std::string PriceOf(const char* good) {
        return Format("${0:f2}",
                      Good(good).at_pointer("/propertySet/BUNDLE_CONFIG/price").to_number<double>());
    }

    static void OpenStore() {
        Press("StoreButton");
        WaitForDialog("StoreViewController");
    }

    // Only the topmost dialog counts, and it must be showing: one that is covered by another keeps
    // the wait going until the limit of 60.
    static void WaitForDialog(const std::string& name) {
        WaitUntil(
            [&] {
                const auto top = OverlayManager::Instance()->TopOverlay();
                return top && top->Host().Name() == name && top->IsShowing();
            },
            name + " is in front", 60);
    }

    // Answers whatever else comes before it.
    static void PlayUntilDialog(const std::string& name) {
        WaitUntil(
            [&] {
                const auto top = OverlayManager::Instance()->TopOverlay();
                // The wanted dialog is looked for first, so that WhatGoesOn is not called while it
                // is on top. Unlike in WaitForDialog, it need not be showing yet.
                if (top && top->Host().Name() == name) return true;
                WhatGoesOn();
                return false;
            },
            name, 60);
    }

    // Searches the whole scene without waiting. One active object of that name is enough, and
    // false can also mean that there is no such object.
    static bool IsShown(const std::string& name) {
        bool isShown = false;
        Engine::TheWorld().Root().ForEach([&](const Engine::SceneObject& object) {
            isShown |= object.IsActiveInHierarchy() && Engine::Content::IsCalled(object, name);
        });
        return isShown;
    }

    static Services::LocalAppStore& AppStore() { return *Services::LocalAppStore::OnThisDevice(); }

    // Checks the wallet in the game and the account separately. The wallet can lag behind while
    // coins are on their way, so wait until the game is idle first.
    static void ExpectCoins(std::int64_t coins) {
        EXPECT_EQ(TheGameState().w->GetCoins(), coins);
        EXPECT_EQ(DriverSteps::State().at("account"), coins);
    }
};

}  // namespace Slots
