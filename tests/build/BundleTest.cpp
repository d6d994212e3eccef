/*
 * Runs the content build tool on a small project in a temporary folder and checks what it writes,
 * what it says and when it refuses. The fixture writes the sources, runs the tool through the
 * shell and keeps its output in a file. Build also reads the manifest, whose hashes lead to the
 * bundle files. The tests then open these bundles with the game's own reader, change a source and
 * build again, or look for the complaint that a wrong source has to cause.
 */
#include <gmock/gmock.h>

#include <boost/json.hpp>

#include <cstdlib>
#include <fstream>

#include "engine/storage/Files.h"
#include "engine/storage/ResourceBundle.h"

using namespace Engine;

namespace {

// A small project, built with the same tool as the game's content.
class BundleTest : public testing::Test {
protected:
    // Each test starts from an empty folder, because files left by an earlier one would be built
    // too. The "7" in Config.txt comes back in the path "remote/7/android" that Build reads.
    BundleTest() {
        std::filesystem::remove_all(folder);
        Write("texts/CDS/Config.txt", R"({ "ver" : "7" })");
        Write("machines/PearlDivers/templates/Symbols/Wild.json", "{}");
        Write("machines/PearlDivers/pictures/Pearl.svg",
              R"(<svg xmlns="http://www.w3.org/2000/svg" width="30" height="20" data-slice="4"/>)");
        Write("machines/PearlDivers/scenes/PearlDivers.json", "{}");
        Write("machines/PearlDivers/models/base_game.json", R"({"secret": true})");
        Write("machines/PearlDivers/LockedLobbyTile/templates/PearlDivers_LockedLobbyTile.json", "{}");
        Write("bundles/Store/texts/Terms.txt", "All sales are final.");
    }

    // Paths are relative to "content", so one that begins with "../" lands beside it. The stream
    // is a temporary and closes at the end of its statement, which puts the whole text on disk
    // before the tool runs.
    void Write(const std::string& path, const std::string& text) const {
        std::filesystem::create_directories((folder / "content" / path).parent_path());
        std::ofstream(folder / "content" / path) << text;
    }

    // The tool's path is relative, so the tests have to run from the root of the repository. Both
    // output streams go to "said", which each run overwrites. The result is 0 only if the tool
    // succeeded.
    int RunTool(const std::string& target = "built") const {
        const std::string command = "tools/build_content.py " + (folder / target).string() + " " +
                                    folder.string() + " > " + (folder / "said").string() + " 2>&1";
        return std::system(command.c_str());
    }
    // Builds the project, and returns the hash of each bundle by its id.
    std::map<std::string, std::string> Build(const std::string& target = "built") {
        EXPECT_EQ(RunTool(target), 0) << Said();
        // FileOf looks below this folder, so after a build into another target it finds the files
        // of that target only.
        remote = folder / target / "remote/7/android";
        const auto manifest = boost::json::parse(ReadFile(remote / "manifests/manifest.json").value_or("{}"));
        EXPECT_EQ(manifest.at("ProtocolVersion"), 1);
        std::map<std::string, std::string> hashes;
        for (const auto& bundle : manifest.at("Bundles").as_array())
            hashes.emplace(bundle.at("Id").as_string(), bundle.at("Hash").as_string());
        return hashes;
    }
    // Needs an earlier run of the tool, since the file is dereferenced without a check.
    std::string Said() const { return *ReadFile(folder / "said"); }
    // The hash is in the folder's name and not in the file's: "store" with the hash "ab" is
    // "bundles/store_ab/store".
    std::filesystem::path FileOf(const std::string& id, const std::string& hash) const {
        return remote / "bundles" / (id + "_" + hash) / id;
    }

    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "bundles";
    // Empty until the first Build.
    std::filesystem::path remote;
};

TEST_F(BundleTest, AMachineBecomesWhatTheGameDownloads) {
    const auto hashes = Build();
    // One for the shop and three for the machine: its main part, its scene and its lobby tile. The
    // lookups by id below rely on them.
    ASSERT_EQ(hashes.size(), 4u);
    const auto open = [&](const std::string& id) { return ResourceBundle(id, FileOf(id, hashes.at(id))); };

    EXPECT_EQ(open("store").Find("texts", "Terms")->Read(), "All sales are final.");
    EXPECT_TRUE(open("pearldivers-scene").Find("scenes", "PearlDivers"));
    // The tile is found under a path that differs from the one of its source, while "Wild" below
    // loses its folder "Symbols".
    EXPECT_TRUE(open("pearldivers-lockedlobbytile")
                    .Find("templates", "PearlDivers/Lobby/PearlDivers_LockedLobbyTile"));

    const ResourceBundle machine = open("pearldivers");
    EXPECT_TRUE(machine.Find("templates", "Wild"));
    // The scene is in a bundle of its own and must not be in this one as well.
    EXPECT_FALSE(machine.Find("scenes", "PearlDivers"));
    EXPECT_TRUE(machine.All("models").empty()) << "players could read the math";
    const auto pictures = boost::json::parse(machine.Find("index", "pictures")->Read()).at("pictures");
    // The third number of "at" is the picture's width, 30 in Pearl.svg. The 4 below is its
    // "data-slice".
    EXPECT_EQ(pictures.at("Pearl").at("at").as_array().at(2), 30);
    EXPECT_EQ(pictures.at("Pearl").at("slice").to_number<int>(), 4);
}

// The game's own pictures are never all in use, a machine's are.
TEST_F(BundleTest, OnlyALargePictureOfTheGameComesByItself) {
    const std::string large = R"(<svg xmlns="http://www.w3.org/2000/svg" width="300" height="200"/>)";
    // Two large pictures belong to the game and one to the machine, so that the same size is seen
    // under both rules.
    for (const char* name : {"pictures/Chart", "pictures/Sail", "machines/PearlDivers/pictures/Reef"})
        Write(name + std::string(".svg"), large);
    for (const char* name : {"pictures/Knot", "pictures/Buoy"})
        Write(name + std::string(".svg"),
              R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="40"/>)");
    Write("machines/PearlDivers/templates/Symbols/Symbol_Reef.json", "{}");
    const auto hashes = Build();

    const auto game = boost::json::parse(*ReadFile(folder / "built/game/index/pictures.json"));
    EXPECT_TRUE(game.at("waitsToBeSeen").as_bool());
    // Chart and Sail have a page each, and the small Knot and Buoy share the third.
    EXPECT_EQ(game.at("pages").as_object().size(), 3u);
    EXPECT_EQ(game.at("pictures").at("Knot").at("page"), game.at("pictures").at("Buoy").at("page"));

    const ResourceBundle bundle("pearldivers", FileOf("pearldivers", hashes.at("pearldivers")));
    const auto machine = boost::json::parse(bundle.Find("index", "pictures")->Read());
    // Here the large Reef shares the one page with the small Pearl.
    EXPECT_EQ(machine.at("pages").as_object().size(), 1u);
    EXPECT_FALSE(machine.as_object().contains("waitsToBeSeen"));
}

TEST_F(BundleTest, AWrongEntryOfTheBackendIsToldWithItsLine) {
    const char* vault = R"({"Vavur_Configuration": {
        "startValue": 1, "maxValue": 2,
        "earnRate": 0.5, "price": 7.49, "VIPPoints": 9
    }})";
    const struct {
        const char *right, *wrong;
        std::vector<std::string> told;
    } cases[] = {
        {"2,", "2", {":3: Expecting ',' delimiter"}},
        {"7.49", "\"7,49\"", {":3: Vavur_Configuration.price: a number above 0 is needed, not \"7,49\""}},
        {"2,", "2.5,", {":2: Vavur_Configuration.maxValue: a whole number from 0 on is needed, not 2.5"}},
        {"maxValue",
         "maxvalue",
         {":2: Vavur_Configuration.maxvalue: no such member",
          ":1: Vavur_Configuration: 'maxValue' is missing"}},
        {"VIPPoints",
         "price\": 1, \"VIPPoints",
         {":3: Vavur_Configuration.price: there are two of this name"}}};
    const std::string file = "backend/property_sets/Vavur_Config.json";
    for (const auto& one : cases) {
        std::string text = vault;
        // `right` has to occur in the text, or replace throws for a position past the end.
        Write(file, text.replace(text.find(one.right), std::strlen(one.right), one.wrong));
        EXPECT_NE(RunTool(), 0) << text;
        for (const std::string& told : one.told)
            EXPECT_THAT(Said(), testing::HasSubstr("content/" + file + told));
    }
    // A comment is allowed in the source but has to be gone from the built file, since the parser
    // below takes plain JSON by default.
    Write(file, "// It opens at level 8.\n" + std::string(vault));
    Build();
    EXPECT_TRUE(boost::json::parse(*ReadFile(folder / "built" / file)).is_object());
    // From here on several files are wrong together. One run has to name all the faults listed
    // below, so the tool can't stop at the first.
    Write("backend/chalenges.json", "{}");
    Write("backend/challenges.json", R"({"groups": [[
        {"id": "spins", "goals": [24, 50, 100]},
        {"id": "wins", "goals": [24, 5, 100]},
        {"id": "spins", "goals": [-24], "then": "levels"}
    ]]})");
    Write("backend/news.json", R"({"messages": [
        {"month": 13, "day": 1}, {"days": 7, "header": "A ☃ on the pier"}]})");
    Write("backend/campaigns.json", R"([{"event": "tide", "message": "HighTyde"}])");
    Write("index/styles.json", R"({"Body": {"font": "Lato-Bold"}})");
    Write("backend/store.json",
          R"({"layout": {"Products": [{"shortCode": "CHEST"}]}, "virtualGoods": ["CHEST"]})");
    Write("backend/property_sets/GameConfig.json",
          R"({"DailySpinConfiguration": {"consecutiveDayValues": [1, 2]}})");
    Write("backend/items.json", R"({"laterItems": [{"for": {"machine": "PerlDivers"}}]})");
    EXPECT_NE(RunTool(), 0);
    for (const char* told :
         {"chalenges.json: the backend reads no such file",
          "challenges.json:3: groups[0][1].goals[1]: 5 is less than the 24 before it",
          "challenges.json:4: groups[0][2].id: there are two \"spins\"",
          "challenges.json:4: groups[0][2].goals[0]: one of rising whole numbers is needed, not -24",
          "challenges.json:4: groups[0][2].then: the id of one of the laterKinds is needed, not \"levels\"",
          "news.json:2: messages[0].month: a month from 1 to 12 is needed, not 13",
          "news.json:2: messages[1]: 'weekday' or 'day' is missing", "news.json:2: not every font has ☃",
          "campaigns.json:1: [0].message: the name of a template is needed, not \"HighTyde\"",
          "store.json:1: virtualGoods[0]: an object is needed, not \"CHEST\"",
          "GameConfig.json:1: DailySpinConfiguration.consecutiveDayValues: 7 elements are needed, not 2",
          "items.json:1: laterItems[0].for.machine: the name of a folder in content/machines is needed, "
          "not \"PerlDivers\""})
        EXPECT_THAT(Said(), testing::HasSubstr(told));
}

TEST_F(BundleTest, AWrongChordIsToldWithItsLine) {
    // The module lies in "tools/sounds" of the small project, beside its content. The chord "H7"
    // is in its second line, which the complaint must name.
    Write("../tools/sounds/lagoon.py",
          "from .voices import own_sounds\nSOUNDS = {'PearlDivers': own_sounds('G H7 D', None)}\n");
    EXPECT_NE(RunTool(), 0);
    EXPECT_THAT(Said(), testing::HasSubstr("tools/sounds/lagoon.py:2: there is no 'H'"));
}

TEST_F(BundleTest, AHashChangesWithItsContentAlone) {
    const auto first = Build();
    // The same sources give the same hashes in another target, so the place of the output has no
    // part in them.
    EXPECT_EQ(Build("elsewhere"), first);

    Write("bundles/Store/texts/Terms.txt", "Sales may be returned.");
    // This goes to "built" again, where the first build left its files. The old bundle of the
    // store must be gone from there afterwards, while the machine keeps its hash.
    const auto second = Build();
    EXPECT_NE(second.at("store"), first.at("store"));
    EXPECT_EQ(second.at("pearldivers"), first.at("pearldivers"));
    EXPECT_FALSE(std::filesystem::exists(FileOf("store", first.at("store"))));
    EXPECT_TRUE(std::filesystem::exists(FileOf("store", second.at("store"))));
}

TEST_F(BundleTest, OnlyWhatHasChangedIsMadeAnew) {
    // Writes a module with two sounds that share `play`. `tide` has its note from TIDE, and `gull`
    // always plays 880, so a change of `tide` concerns one sound and a change of `loudness` both.
    const auto writeTunes = [&](const std::string& tide, const std::string& loudness) {
        Write("../tools/sounds/lagoon.py",
              "from .instruments import chime\nfrom .studio import Effect, Track\nTIDE = " + tide +
                  "\ndef play(note): return Track(0.1).add(chime(note), 0, " + loudness + ")\n" +
                  "def tide(): return play(TIDE)\n"
                  "SOUNDS = {'PearlDivers': {'tide': Effect(tide), 'gull': Effect(play, 880)}}\n");
    };
    // The tests compare the whole output, so any other line, such as one about another bundle,
    // fails them too.
    const auto saidOf = [](int count) {
        return "content: built bundle pearldivers; new drawings, pages and sounds: " + std::to_string(count) +
               "\n";
    };
    writeTunes("440", "1");
    // Build runs before the body of FileOf, which needs the `remote` that Build sets.
    EXPECT_TRUE(ResourceBundle("", FileOf("pearldivers", Build().at("pearldivers"))).Find("sounds", "gull"));

    // The copy gets a new path and new file times, and the sources are written again with a
    // comment or the same text. None of this may count as a change, so the build says nothing.
    std::filesystem::copy(folder / "built", folder / "copied", std::filesystem::copy_options::recursive);
    writeTunes("440  # a comment is not heard", "1");
    Write("bundles/Store/texts/Terms.txt", "All sales are final.");
    Build("copied");
    EXPECT_EQ(Said(), "");

    // Only TIDE differs now, and `gull` doesn't use it: one sound is made anew.
    writeTunes("330", "1");
    Build();
    EXPECT_EQ(Said(), saidOf(1));
    writeTunes("330", "0.5");  // changes `play`, which both sounds use
    Build();
    EXPECT_EQ(Said(), saidOf(2));
}

TEST_F(BundleTest, TheListOfTheGamesFilesKeepsStepWithThem) {
    // Builds into the same target each time and reads the names from the result, so what an
    // earlier build left there would show.
    const auto names = [&] {
        Build();
        const ResourceFolder game(folder / "built/game");
        std::vector<std::string> names;
        for (const ResourceFile* file : game.All("texts")) names.push_back(file->name);
        return names;
    };
    EXPECT_EQ(names(), std::vector<std::string>{"Config"});
    Write("texts/Welcome.txt", "Welcome to the quay.");
    EXPECT_EQ(names(), (std::vector<std::string>{"Config", "Welcome"}));
    // A file whose source is gone must leave the list as well.
    std::filesystem::remove(folder / "content/texts/Welcome.txt");
    EXPECT_EQ(names(), std::vector<std::string>{"Config"});
    EXPECT_TRUE(std::filesystem::exists(folder / "built/game/files.txt"));
}

TEST_F(BundleTest, APictureThatRefersToNothingIsNamed) {
    // The raw string needs its own delimiter, because the text contains `)"` after "glwo", which
    // would end a plain one.
    Write("pictures/Lamp.svg", R"svg(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9">
        <rect width="9" height="9" fill="#ffcc00" filter="url(#glwo)"/></svg>)svg");
    EXPECT_NE(RunTool(), 0);
    EXPECT_NE(Said().find("pictures/Lamp.svg: filter: nothing is called \"glwo\""), std::string::npos)
        << Said();
}

// Downloaded data may be cut off or changed.
TEST_F(BundleTest, ADamagedBundleIsRefused) {
    const std::string whole = *ReadFile(FileOf("store", Build().at("store")));
    // The sizes in the headers are false in several ways. 18446744073709551615 is the largest
    // unsigned number of 64 bits, and 1 more would bring a sum round to 0; twenty nines don't fit
    // into 64 bits at all. The last three are a real bundle with its last byte missing, with one
    // added at the end, and with one added in front.
    const std::string damaged[] = {
        "",
        "LQBUNDLE 1 ",
        "LQBUNDLE 1 99999999999999999999\n",
        "LQBUNDLE 1 18446744073709551615\n",
        "LQBUNDLE 1 9\n1 texts/a",
        "LQBUNDLE 1 12\n99 texts/a \nx",
        "LQBUNDLE 1 44\n18446744073709551615 texts/a\n1 texts/b      \n",
        whole.substr(0, whole.size() - 1),
        whole + "x",
        "x" + whole,
    };
    for (const std::string& bytes : damaged) {
        // Binary, so that no line end is translated, and closed at the end of the statement,
        // before the bundle is read.
        std::ofstream(folder / "damaged", std::ios::binary) << bytes;
        EXPECT_THROW(ResourceBundle("damaged", folder / "damaged"), std::runtime_error)
            << bytes.substr(0, 60);
    }
}

}  // namespace
