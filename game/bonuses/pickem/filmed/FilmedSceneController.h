#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/ui/properties/MiscTools.h"

namespace Engine {
class Animator;
class Camera;
class Picture;
}  // namespace Engine

namespace Slots {

class AudioEventSet;
class TimelineEvent;

// The base of small scenes that a camera of their own films for the dialog of a bonus. Such a scene decides
// about no prize (see SceneValues.h). Most of its steps are called by the clips of the animator beside it:
// those that begin with "EVENT_".
class FilmedSceneController : public Engine::Component {
public:
    using OnSequenceCompleted = std::function<void()>;
    enum class BonusState { Init, UserInput, PostPick, Complete };

    void BeginSequence(OnSequenceCompleted func);  // null keeps the previous callback
    void Hide();
    BonusState State() const { return bonusState; }
    std::shared_ptr<Engine::Picture> Film() const;  // available after `BeginSequence`; null without a camera

    // ---- Called by animation clips ----
    virtual void StartPostPick();  // then waits until all prizes are counted up
    virtual void ResetCounter(int prizeIndex);
    void EVENT_AvatarSetState(std::string state);  // "pick_random" chooses one of `randomStates`
    void EVENT_FireTimelineEvent(std::shared_ptr<TimelineEvent> pObj);
    void EVENT_Disable() { Host().SetActive(false); }
    void EVENT_CollectPrompt();  // hands over to the dialog, which shows the total

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;
    void CheckContent() override;

protected:
    virtual void Init();
    virtual void ResetState();
    virtual void ScreenPoke() {}
    virtual int GrandTotal() const = 0;
    Engine::Animator& StateController() const;

    int grandTotalTarget = 0;
    Engine::OptionalRef<Engine::Camera> m_pCamera;

private:
    void PrepareFilm();
    void PrizeTally();
    void InternalAvatarSetState(const std::string& state);
    void InternalTimelineEvent(const TimelineEvent& pTimelineEvent);
    const TimelineEvent& RandomState() const;

    BonusState bonusState = BonusState::Init;
    OnSequenceCompleted onCompleted;
    MiscTools::EZPropertyString::Shared avatarStateControl;

    std::shared_ptr<AudioEventSet> aes;
    std::string renderTextureID;
    bool bigWin = false;  // the sequence ends with "CompleteBigWin" instead of "Complete"
    std::vector<std::shared_ptr<TimelineEvent>> randomStates;
    AUTHORED(FilmedSceneController, aes, renderTextureID, m_pCamera, bigWin, randomStates, StartPostPick,
             ResetCounter, EVENT_AvatarSetState, EVENT_FireTimelineEvent, EVENT_Disable, EVENT_CollectPrompt)
};

}  // namespace Slots
