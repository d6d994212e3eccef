/*
 * Holds the built-in list of machine scene names and hands it out as a read-only view, without
 * copying it.
 */
#include "game/state/MasterSceneNames.h"

namespace Slots::MasterSceneNames {
namespace {

// The names are not in sorted order ("aaaa0143" comes last), so a lookup has to scan them.
constexpr std::string_view kMachineScenes[] = {
    "aaaa0101", "aaaa0102", "aaaa0103",   "aaaa0104", "aaaa0105a", "aaaa0106", "aaaa0107", "aaaa0108",
    "aaaa0109", "aaaa0112", "aaaa0113",   "aaaa0114", "aaaa0115",  "aaaa0116", "aaaa0117", "aaaa0119",
    "aaaa0122", "aaaa0123", "aaaa0125",   "aaaa0126", "aaaa0144",  "aaaa1001", "aaaa1002", "aaaa1003",
    "aaaa1004", "aaaa1005", "aaaa1006",   "aaaa1007", "aaaa1008",  "aaaa1009", "aaaa1011", "aaaa1012",
    "aaaa1013", "aaaa1016", "aaaa1018",   "aaaa1019", "aaaa1020",  "aaaa1021", "aaaa1022", "aaaa2001",
    "aaaa2003", "aaaa2005", "aaaa2007",   "aaaa2009", "Farm",      "Sweet",    "Zeriri",   "Hunter",
    "Immortal", "Jurassic", "Vuvorazeve", "Mustang",  "Monkey",    "Nile",     "Pirate",   "Vorazeva",
    "Tale",     "Unicorn",  "aaaa0143"};

}  // namespace

// The array has static storage, so the span and its names stay valid for the whole run.
std::span<const std::string_view> MachineScenes() { return kMachineScenes; }

}  // namespace Slots::MasterSceneNames
