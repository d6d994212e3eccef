/*
 * Writes the symbols from a reply's replacements over those of a picture. The part registered here
 * does this to `shown` at order 0, unless a part with a lower order has set `replacesLater`, in
 * which case `Replace` is left for a later call.
 */
#include "tests/services/backend/spins/reader/ClientReader.h"

namespace Reading {
namespace {

const AddPart readReplacements({.member = "reelWindowReplacementResults", .show = [](ReadSpin& spin) {
                                    if (!spin.replacesLater) spin.Replace(spin.shown);
                                }});

}  // namespace

void ReadSpin::Replace(Picture& picture) const {
    const auto& results = List(reply, "reelWindowReplacementResults");
    const auto& reels = List(results.at(0), "replacements");
    Expect(results.size() == 1 && std::ssize(reels) == model.reels,
           "one result, with an entry for every reel");
    for (int reel = 0; reel < std::ssize(reels); ++reel) {
        // Null leaves the reel as it is.
        if (reels[reel].is_null()) continue;
        Expect(!reels[reel].as_object().empty(), "a reel without replacements is null");
        for (const auto& [key, name] : reels[reel].as_object()) {
            // The key is the row as text, counted from 0 at the top: {"2": "WILD"} changes the
            // third row.
            const int row = std::stoi(key);
            Expect(row < model.heights[reel], "a replacement outside the window");
            picture.at[reel][row] = model.Symbol(name);
        }
    }
}

}  // namespace Reading
