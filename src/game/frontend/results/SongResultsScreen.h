#pragma once
#include "core/injection/DiInjector.h"
#include "game/frontend/results/GameResultPlayerData.h"
#include "game/ui/screens/UIScreen.h"
#include "logic/Systems.h"
#include "model/config/ads.fwd.h"

namespace lumaro::logic {
class HardGates;
class UserVideoAds;
}  // namespace lumaro::logic

namespace lumaro {

class AnimSequencer;
class BaseChainStep;
class BeatmapLeaderboardScreenHelperGame;
class CoroutineChainStep;
class FlowChain;
class GradientCore;
class InteractionLocker;
class LoadingScreenController;
class PlayNextSongScreen;
class ProxyChainStep;
class ResultsBaseAddonElement;
class ResultsCashRewardElement;
class ResultsScoreSequenceElement;
class ResultsScreenMusicIdleTimeoutMonitor;
class SongInfoElement;
class SongLeaderboardEvent_ResultElement;
class SwayText;
class UIButton;
class VantorAudioState;
class VideoAdShowHelper;
struct GotoRhythmGame_Event;

// The screen after a song. The score counts up past the grades, and then rewards and hits appear. All of this is one
// animation chain in the template, and a tap makes it faster. Afterwards the player can retry, choose another song or
// return to the menus.
class SongResultsScreen final : public UIScreen {
 public:
  // Call this before each Enter().
  void Setup(const Ref<GameResultPlayerData>& result, Callback<> onContinue, Callback<> onRetry,
             Callback<> onShare = {});
  const Ref<GameResultPlayerData>& Result() const { return result; }
  const Ref<ResultsScoreSequenceElement>& GetScoreProgressSeq() const { return scoreSequence; }
  void CloseNow() { OnContinuePressed(); }
  void OnRetryPressed(Callback<> onSuccess = {});
  // Starts another song without returning to the menus. Returns false if the player is leaving already.
  bool LeaveForSong(config::BeatmapTemplate* beatmap);

  std::string AnalayticsTrackingName() const override { return "SongResultsScreen"; }
  BackKey OnBackKey() override {
    if (!CanClose()) return BackKey::Stays;
    OnContinuePressed();
    return BackKey::Done;
  }
  void OnInjected() override;
  void OnUpdate() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

 private:
  enum class TransitionOutStyle { Normal, Retry };

  void SetupOptionalSteps();
  bool MayShowAd(config::VideoAdsResultsTiming timing) const;
  Task<> ShowAd(config::VideoAdsResultsTiming timing);
  Task<> LetTutorialSpeak(config::FtueTriggerEventType moment);
  bool CanLeave() const { return CanClose() && !continueClicked && !waitingForRetryLogic; }
  void OnContinuePressed();
  void OnRetryButtonPressed();
  void RetryIfNotGated(Callback<> onSuccess);
  Task<> ShowHardGateDialog(Callback<> onSuccess);
  void OnLeaderboardPressed();
  bool MayLeadToNextSong() const;
  bool ShouldOfferNextSong();
  void OfferNextSong();
  void ReturnToMainMenu() { RunToTheEnd(ReturnToMainMenuCoroutine()); }
  Task<> ReturnToMainMenuCoroutine();
  void PlayNewSong(config::BeatmapTemplate* beatmap);
  Task<> CloseBeforeSong(Ref<logic::GameSetup> next);
  Task<> CloseNextSongScreen();

  Inject<LoadingScreenController> loadingScreenController;
  Inject<VantorAudioState> audioState;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<InteractionLocker> interactionLocker;
  Inject<DiInjector> injector;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::HardGates> hardGates;
  Inject<logic::Requirements> requirements;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<logic::UserTransactions> transactions;
  Inject<logic::UserVideoAds> videoAds;
  Inject<logic::VexorLegacyClient> client;
  Inject<Signal<GotoRhythmGame_Event>> gotoRhythmGame;
  Inject<BeatmapLeaderboardScreenHelperGame> leaderboardHelper{optional};
  Inject<VideoAdShowHelper> ads{optional};

  Ref<FlowChain> masterChainSeqWithoutQuests;
  std::vector<Ref<FlowChain>> chainsToReset;
  Ref<AnimSequencer> transitionOut, retryTransitionOut;
  Ref<ResultsScoreSequenceElement> scoreSequence;
  std::vector<Ref<GradientCore>> backgroundGradients;  // have the song's colours
  std::vector<Ref<SongInfoElement>> songInfoElements;  // show the song that was played
  Ref<SwayText> reachedStageInSongLabel;
  std::vector<Ref<UIButton>> continueButtons, retryButtons, leaderboardButtons;
  Ref<UIButton> shareButton;
  Ref<ResultsCashRewardElement> cashRewardElement;
  Ref<SongLeaderboardEvent_ResultElement> songLeaderboardEventRewardElement;
  std::vector<Ref<ResultsBaseAddonElement>> addons;
  // Steps of the chain that wait for a tutorial or an ad.
  Ref<CoroutineChainStep> afterBeatCoinsWaitForFtueChainStep, beforeEndWaitForFtueChainStep, preResultsAdChainStep,
      postResultsAdChainStep;
  // Steps that are used only if an ad is shown before the results, or after them.
  Ref<ProxyChainStep> preResultsAdProxyChain, postResultsAdProxyChain;
  Ref<BaseChainStep> preResultsAdProxyHookupChain, postResultsAdProxyHookupChain;
  // Steps that are used only if the play has unlocked the song's deluxe beatmap for boxes.
  Ref<ProxyChainStep> deluxeAddToBoxProxyChain, hideDeluxeToasterProxyChain;
  Ref<BaseChainStep> deluxeAddToBoxHookupChain, deluxeHideToasterHookupChain;
  Ref<SceneObject> deluxeAddToBoxRoot;
  Ref<RectTransform> playNextRoot;

  Ref<GameResultPlayerData> result;
  Ref<PlayNextSongScreen> playNextSongScreen;  // null while it is not shown
  Ref<ResultsScreenMusicIdleTimeoutMonitor> idleTimeoutMonitor;
  Callback<> onContinue, onRetry, onShare;
  TransitionOutStyle transitionOutStyle = TransitionOutStyle::Normal;
  bool continueClicked = false;
  bool waitingForRetryLogic = false;  // true while the hard gate dialog is open

 public:
  using Self = SongResultsScreen;
  using Authored = Fields<
      UIScreen, &Self::masterChainSeqWithoutQuests, &Self::chainsToReset, &Self::transitionOut,
      &Self::retryTransitionOut, &Self::scoreSequence, &Self::songInfoElements, &Self::reachedStageInSongLabel,
      &Self::continueButtons, &Self::retryButtons, &Self::cashRewardElement, &Self::addons,
      &Self::afterBeatCoinsWaitForFtueChainStep, &Self::beforeEndWaitForFtueChainStep, &Self::preResultsAdChainStep,
      &Self::postResultsAdChainStep, &Self::deluxeAddToBoxProxyChain, &Self::deluxeAddToBoxHookupChain,
      &Self::deluxeAddToBoxRoot, &Self::playNextRoot, &Self::leaderboardButtons, &Self::shareButton,
      &Self::hideDeluxeToasterProxyChain, &Self::deluxeHideToasterHookupChain, &Self::songLeaderboardEventRewardElement,
      &Self::backgroundGradients, &Self::preResultsAdProxyChain, &Self::preResultsAdProxyHookupChain,
      &Self::postResultsAdProxyChain, &Self::postResultsAdProxyHookupChain>;
};

}  // namespace lumaro
