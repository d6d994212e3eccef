/*
 * Runs a filmed scene as a small state machine that OnFrame steps. BeginSequence fits the film to
 * the screen, resets the values and starts the clip "TransitionIn"; after that ScreenPoke runs in
 * each frame, until StartPostPick switches to PrizeTally. That one waits for the tallies to reach
 * grandTotalTarget and plays the closing state. The callback of BeginSequence runs when a clip
 * calls EVENT_CollectPrompt, not when the total is reached.
 */
#include "game/bonuses/pickem/filmed/FilmedSceneController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/pickem/filmed/SceneValues.h"
#include "game/effects/TimelineEvent.h"

namespace Slots {

using Engine::Component;
DESCRIBED(FilmedSceneController, Component);

constexpr std::string_view kRandomAvatarState = "pick_random";

Engine::Animator& FilmedSceneController::StateController() const { return *Get<Engine::Animator>(); }

void FilmedSceneController::OnCreated() {
    if (aes) AudioManager::Instance()->LoadAudioEventSet(aes);
}

void FilmedSceneController::OnDestroyed() { MiscTools::ReleaseRenderTexture(renderTextureID); }

void FilmedSceneController::CheckContent() {
    const auto* animator = Get<Engine::Animator>();
    for (const char* state : {"TransitionIn", "Hide"})
        if (!animator || !animator->HasState(state))
            throw std::runtime_error(std::string("its animator needs the state ") + state);
}

// ---- The film ----

// Makes the film as large as the screen, whose size may have changed since the last time.
void FilmedSceneController::PrepareFilm() {
    const auto* renderer = Engine::Renderer::Current();
    if (!m_pCamera || !renderer) return;
    const SDL_Point size = renderer->Size();
    // If the film is 800 x 600 and the screen now 1024 x 768, the old texture is released before
    // one is requested under the same ID. With equal sizes, or without a film, nothing is
    // released.
    if (const auto film = Film(); film && film->Size() != Engine::Vector{float(size.x), float(size.y)})
        MiscTools::ReleaseRenderTexture(renderTextureID);
    m_pCamera->SetTargetTexture(MiscTools::MakeNewRenderTexture(renderTextureID, size.x, size.y));
}

std::shared_ptr<Engine::Picture> FilmedSceneController::Film() const {
    return m_pCamera ? m_pCamera->TargetTexture() : nullptr;
}

// ---- The sequence ----

void FilmedSceneController::BeginSequence(OnSequenceCompleted func) {
    if (func) onCompleted = std::move(func);
    Init();
}

void FilmedSceneController::Init() {
    PrepareFilm();
    // Virtual, and called before the state becomes UserInput, so that a subclass has its target
    // and its tallies ready before the first ScreenPoke or PrizeTally.
    ResetState();
    StateController().Play("TransitionIn");
    bonusState = BonusState::UserInput;
}

void FilmedSceneController::ResetState() {
    avatarStateControl = MiscTools::EZPropertyString::Add("AVATAR_STATE", "Idle");
}

void FilmedSceneController::OnFrame() {
    switch (bonusState) {
        // A scene that gets a frame without BeginSequence starts itself here. After BeginSequence
        // the state is already UserInput, so it does not start twice.
        case BonusState::Init: return Init();
        case BonusState::UserInput: return ScreenPoke();
        case BonusState::PostPick: return PrizeTally();
        case BonusState::Complete: return;
    }
}

void FilmedSceneController::StartPostPick() { bonusState = BonusState::PostPick; }

void FilmedSceneController::PrizeTally() {
    const int grandTotal = GrandTotal();
    SceneValues::Set(SceneValues::kTotal, grandTotal);
    // With a target of 500, a sum of 499 only updates the shown total; 500 plays the closing state
    // once, because Complete ends the calls. A target of 0 is met at once by a sum of 0.
    if (grandTotal < grandTotalTarget) return;
    StateController().Play(bigWin ? "CompleteBigWin" : "Complete");
    bonusState = BonusState::Complete;
}

void FilmedSceneController::ResetCounter(int prizeIndex) {
    SceneValues::Set(SceneValues::Tally(prizeIndex), 0);
}

void FilmedSceneController::EVENT_CollectPrompt() {
    if (onCompleted) onCompleted();
}

void FilmedSceneController::Hide() { StateController().Play("Hide"); }

// ---- The avatar ----

const TimelineEvent& FilmedSceneController::RandomState() const {
    // An empty list makes at() throw, so "pick_random" needs at least one authored state.
    return *randomStates.at(Engine::RandomInteger(0, int(randomStates.size())));
}

void FilmedSceneController::EVENT_AvatarSetState(std::string state) {
    if (!avatarStateControl) return Engine::LogError("Attempting to Set State will null Animator");
    // Goes through the whole event, so that the sound of the chosen state is played too;
    // InternalAvatarSetState would set its animation only.
    if (state == kRandomAvatarState) return InternalTimelineEvent(RandomState());
    InternalAvatarSetState(state);
}

void FilmedSceneController::EVENT_FireTimelineEvent(std::shared_ptr<TimelineEvent> pObj) {
    if (!pObj) return Engine::LogError("Passed Object is NULL or is not Typeof(TimelineEvent)");
    InternalTimelineEvent(*pObj);
}

void FilmedSceneController::InternalTimelineEvent(const TimelineEvent& pTimelineEvent) {
    InternalAvatarSetState(pTimelineEvent.animation);
    if (pTimelineEvent.audioEvent) AudioManager::Instance()->TriggerOneShot(pTimelineEvent.audioEvent->id);
}

void FilmedSceneController::InternalAvatarSetState(const std::string& state) {
    // An event may have a sound but no animation: the avatar then keeps its state, and
    // InternalTimelineEvent still plays the sound.
    if (state.empty()) return;
    if (!avatarStateControl) return Engine::LogError("Attempting to Set State wilth null Animator");
    avatarStateControl->SetValue(state == kRandomAvatarState ? RandomState().animation : state);
}

}  // namespace Slots
