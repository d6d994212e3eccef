#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/object/Event.h"
#include "engine/object/Routine.h"

namespace Slots {

class UICoverController;

// What a mail to the support is about.
enum class EmailType { Settings, DisabledAccount, Debug, LowRating };

// How large a win is that a machine announces with a sound.
enum class StringerType { Small, Medium, Large };

// Helpers that every subsystem reaches for.
namespace SlotsUtils {

// ---- From scene to scene ----

// Behind the curtain, or behind a custom one. Of several scenes the first replaces those that are there, and
// the others are added to it.
void LoadScene(const std::string& sceneName, const UICoverController* customCover = nullptr);
void LoadScenes(const std::vector<std::string>& sceneNames, std::function<void()> callback,
                const UICoverController* customCover = nullptr);  // called when their loading has begun
void LoadScenes(const std::vector<std::string>& sceneNames, const UICoverController* customCover,
                bool argShowCoverController);                 // false: without a curtain
void LoadScenes(const std::vector<std::string>& sceneNames);  // the same

inline Engine::Event<const std::string&> CrashlyticOnSceneLoad;  // the first scene's name

// ---- The device ----

void HandleBackgroundMusic();              // the game's music makes way for the player's own
void PlayStingerSound(StringerType type);  // of the machine that is played

bool SkipIAP();  // whether this build sells without the app store

std::string FacebookURL();  // of the game's page

// Asked once a frame: true once a finger has been down for so many seconds, and then not before the next
// press.
bool CheckLongPress(float longPressTime);

// ---- The support ----

void OpenEmailToSupport(EmailType type);  // in the player's mail program
Engine::Routine LoadHelpshift();          // the conversation with the support

}  // namespace SlotsUtils
}  // namespace Slots
