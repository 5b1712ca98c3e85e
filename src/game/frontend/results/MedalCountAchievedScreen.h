#pragma once
#include "game/frontend/songinfo/grades/MedalCountAchievedSongElement.h"
#include "game/ui/lists/SongCollectionGridElement.h"
#include "game/ui/motion/chain/GameChainSteps.h"
#include "game/ui/motion/chain/ProxyChainStep.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"
#include "model/config/onboarding.fwd.h"

namespace engine {
class ScrollView;
}

namespace lumaro::logic {
class CampaignSongsSystem;
}

namespace lumaro {

class GachaBox2DElement;
class SwayText;
struct FtueStateInvalidatedEvent;

struct MedalCountAchievedScreenStates {
  enum class State {
    ShowRecordBox,
    ShowChallengesObsolete,
    ShowSocial,
    ShowLeaderboards,
    ShowSongs,
    ShowCollections,
    ShowShop,
    ShowMedalChase
  };
};
class MedalCountAchievedScreenState final
    : public TypedFlowMultiToggle<MedalCountAchievedScreenStates::State>,
      public MedalCountAchievedScreenStates {
 public:
  using Authored = Fields<FlowMultiToggle>;
};

// Celebrates the player's total number of stars and presents newly unlocked features. It plays one animation chain with
// a step for each feature, and then closes by itself.
class MedalCountAchievedScreen final : public UIDialog {
 public:
  // `actionTemplate` can be null: then only the intro is shown.
  void Setup(const config::ShowFeatureUnlockedDialogAction* actionTemplate, Callback<> onRewardsSeen);
  void SetupElement(MedalCountAchievedSongElement& element, const config::BeatmapTemplate& beatmap);

  // ---- Called by the template's animations
  void OnTransitionedInBackgroundComplete();
  void PulseBox();
  void OnAllRewardsSeen();
  void TriggerPlaySongScreenAnimations();

  void OnInjected() override;

 private:
  Task<> TransitionIn() override;
  void OnTransitionInComplete() override;
  Task<> TransitionOut() override;
  void OnTransitionOutComplete() override;
  void ShowCollection();
  Task<> Scroll();

  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::GradingSystem> grading;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<FtueStateInvalidatedEvent>> ftueStateInvalidated;

  Ref<engine::ScrollView> scrollRect;
  Ref<SwayText> currentMedalCountText, beatmapsUnlockedText;
  std::vector<Ref<SongInfoElement>> collectionUnlockedSongElements;
  Ref<GachaBox2DElement> gachaBox2DElement;
  Ref<MedalCountAchievedScreenState> flowState;
  float ScrollDuration = 1, ScrollDelay = 0;  // seconds
  Ref<FlowChain> sequenceChain;
  Ref<BaseChainStep> introWithoutMedalsStep, recordBoxStep, socialStep, leaderboardsStep, collectionsStep, shopStep,
      medalChaseStep;
  Ref<MultiChainStep> animateElementsIn, animateElementsUp, animateElementsWait, animateElementsDown;
  Ref<CoroutineChainStep> scrollCoroutineStep;
  Ref<Transform> animateUpTarget, animateDownTarget;
  Ref<ProxyChainStep> openBoxStep, closeBoxStep;

  Ref<SongCollectionGridElement<MedalCountAchievedSongElement, Ptr<config::BeatmapTemplate>>> gridElement;
  float scrollSkipMultiplier = 1;
  Callback<> onRewardsSeen;

 public:
  using Self = MedalCountAchievedScreen;
  using Authored =
      Fields<UIDialog, &Self::scrollRect, &Self::currentMedalCountText, &Self::beatmapsUnlockedText,
             &Self::collectionUnlockedSongElements, &Self::gachaBox2DElement, &Self::flowState, &Self::ScrollDuration,
             &Self::ScrollDelay, &Self::sequenceChain, &Self::introWithoutMedalsStep, &Self::recordBoxStep,
             &Self::socialStep, &Self::leaderboardsStep, &Self::collectionsStep, &Self::shopStep, &Self::medalChaseStep,
             &Self::animateElementsIn, &Self::animateElementsUp, &Self::animateElementsWait, &Self::animateElementsDown,
             &Self::scrollCoroutineStep, &Self::animateUpTarget, &Self::animateDownTarget, &Self::openBoxStep,
             &Self::closeBoxStep, &Self::OnTransitionedInBackgroundComplete, &Self::PulseBox, &Self::OnAllRewardsSeen,
             &Self::TriggerPlaySongScreenAnimations>;
};

}  // namespace lumaro
