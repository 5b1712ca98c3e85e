#pragma once
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/ui/screens/UIAnimationScreen.h"
#include "logic/Systems.h"

namespace lumaro {

class AbstractPlaySongScreenAddon;
class CurrencyHUD;
class CurrencyHUDProfileElement;
class DeeplinkRewardClientSystem;
class FreeMoment;
class HardGateStatusElement;
class LikeButton;
class LoadingScreenController;
class MainMenuController;
class MainMenuModel;
class PostTransitionPopups;
class ShufflePlayElement;
class ShufflePlayFrontendController;
class ShufflePlaySwipeRecognitionElement;
class SongBestScoreElement;
class SongEndIntro;
class SongInfoElement;
class UIButton;
struct FtueTriggerEvent;
struct PlaySongScreenAnimationEnd;
struct PlaySongScreenAnimationStart;
struct SetMainMenuBackgroundEvent;

// The home screen: shows the selected song in its light box, and the Play button.
class PlaySongScreen final : public UIAnimationScreen {
 public:
  Ref<FlowMotion> ftueAnimateChallengeAndRecordBoxIn;  // can be null; played after the first medal milestone

  void SetSong();  // shows the song of PlaySongScreenModel
  void SetTransitionInType(PlaySongScreen_TransitionInType type) { transitionInType = type; }
  void ShowSongElements(bool shown) { songElements->SetActive(shown); }
  void PlayBeatmapCollectedAnimation() { RunToTheEnd(ChangeToCollectedBeatmap()); }  // for a song that was just won
  void PlayHardGatedReminder();                          // points at the full box slots that prevent playing
  void PlayChallengeAndRecordAnimateInFtueAnimations();  // for tutorials: animates the box slots in
  const std::vector<Ref<AbstractPlaySongScreenAddon>>& Addons() const { return addons; }
  const Ref<HardGateStatusElement>& HardGateStatus() const { return hardgateStatusElement; }
  const Ref<CurrencyHUD>& CurrencyHud() const { return currencyHud; }
  // Rewards fly from here to their counters.
  const Ref<RectTransform>& CurrencyRewardSourceRect() const { return currencyRewardSourceRect; }

  std::string AnalayticsTrackingName() const override { return "MainSongScreen"; }
  BackKey OnBackKey() override { return BackKey::OffersToQuit; }
  void OnInjected() override;

 protected:
  Task<> InitialiseCoroutineInternal() override;
  Task<> TransitionIn() override;
  void OnTransitionInComplete() override;
  Task<> TransitionOut() override;
  void OnDeinitialise() override { transitionInType = PlaySongScreen_TransitionInType::Normal; }

 private:
  void PlaySong();
  void HandleAlbumArtworkPressed();
  void ShowSongTypeSelect();
  Task<> ChangeToCollectedBeatmap();
  Task<> PresentCollectedBeatmap(Ptr<config::BeatmapTemplate> collected);
  void OnTransitionEnd(UIScreen*);
  void SetCollectedBeatmapAsCurrentSong();
  void PopBonusCardsIfInLiveEvent();
  Task<> TriggerFtueAndPopups();
  void TryDispatchPlaySongScreenAnimationEnd();

  Inject<PlaySongScreenModel> model;
  Inject<PlaySongScreenController> controller;
  Inject<LoadingScreenController> loadingScreen;
  Inject<MainMenuModel> mainMenuModel;
  Inject<MainMenuController> mainMenuController;
  Inject<DeeplinkRewardClientSystem> deeplinkRewards;
  Inject<FreeMoment> freeMoment;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<PostTransitionPopups> popups;
  Inject<ShufflePlayFrontendController> shufflePlay;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackground;
  Inject<Signal<PlaySongScreenAnimationStart>> animationStart;
  Inject<Signal<PlaySongScreenAnimationEnd>> animationEnd;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;

  Ref<SongInfoElement> songInfoElement;
  Ref<RectTransform> currencyRewardSourceRect;
  Ref<SongBestScoreElement> bestScore;
  Ref<UIButton> play, songTypeButton;
  Ref<SongEndIntro> intro;
  Ref<LikeButton> likeButton;
  Ref<ShufflePlayElement> shuffle;
  Ref<ShufflePlaySwipeRecognitionElement> albumArtwork;
  Ref<HardGateStatusElement> hardgateStatusElement;
  Ref<FlowMotion> songChanges, hardGatedReminderAnimation;
  Ref<SongInfoElement> collectedSongInfoElement;  // shows a song that was just won; can be null
  Ref<FlowMotion> beatmapCollectedAnimation;      // presents it; can be null
  Ref<SceneObject> songElements;

  std::vector<Ref<AbstractPlaySongScreenAddon>> addons;
  int popupsCompleted = 0;  // how often the popups of the home screen have ended
  int songsCollected = 0;
  bool playSongScreenAnimationEventStarted = false, comesFromSong = false, isBehindSongCollection = false;
  Ref<CurrencyHUD> currencyHud;
  Ref<CurrencyHUDProfileElement> profileElement;
  PlaySongScreen_TransitionInType transitionInType = PlaySongScreen_TransitionInType::Normal;

 public:
  using Self = PlaySongScreen;
  using Authored =
      Fields<UIAnimationScreen, &Self::songInfoElement, &Self::currencyRewardSourceRect, &Self::bestScore, &Self::play,
             &Self::songTypeButton, &Self::likeButton, &Self::shuffle, &Self::albumArtwork,
             &Self::hardgateStatusElement, &Self::intro, &Self::songChanges, &Self::songElements,
             &Self::hardGatedReminderAnimation, &Self::collectedSongInfoElement, &Self::beatmapCollectedAnimation,
             &Self::ftueAnimateChallengeAndRecordBoxIn, &Self::PlayChallengeAndRecordAnimateInFtueAnimations>;
};

}  // namespace lumaro
