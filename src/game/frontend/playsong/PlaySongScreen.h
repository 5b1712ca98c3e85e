#pragma once
#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/ui/UIAnimationScreen.h"
#include "game/ui/UIDragRecognitionComponent.h"

namespace lumaro {

class AbstractPlaySongScreenAddon;
class CurrencyHUD;
class CurrencyHUDProfileElement;
class DeviceProfile;
class MainMenuModel;
class PostTransitionPopups;
class SongBestScoreElement;
class SongInfoElement;
class UIButton;
struct PlaySongScreenAnimationEnd;
struct PlaySongScreenAnimationStart;
struct SetMainMenuBackgroundEvent;

// The home screen: the selected song in its box of light, and the lamp that starts it.
class PlaySongScreen final : public UIAnimationScreen {
 public:
  void SetSong();  // the model's
  void SetTransitionInType(PlaySongTransitionInType type) { transitionInType = type; }
  void ShowSongElements(bool shown) { songElements->SetActive(shown); }
  const Ref<CurrencyHUD>& CurrencyHud() const { return currencyHud; }
  const Ref<RectTransform>& CurrencyRewardSourceRect() const { return currencyRewardSourceRect; }  // where winnings fly from

  std::string AnalayticsTrackingName() const override { return "MainSongScreen"; }
  BackKey OnBackKey() override { return BackKey::OffersToQuit; }
  void OnInjected() override;

 protected:
  Task<> InitialiseCoroutineInternal() override;
  Task<> TransitionIn() override;
  void OnTransitionInComplete() override;
  Task<> TransitionOut() override;
  void OnDeinitialise() override { transitionInType = PlaySongTransitionInType::Normal; }

 private:
  void OnSwipe(const DragEvent& drag);
  Task<> ShowWhatTheSongGave();
  void OnTransitionEnd(UIScreen*);
  Task<> TriggerFtueAndPopups();
  void TryDispatchPlaySongScreenAnimationEnd();

  Inject<PlaySongScreenModel> model;
  Inject<PlaySongScreenController> controller;
  Inject<MainMenuModel> mainMenuModel;
  Inject<PostTransitionPopups> popups;
  Inject<DeviceProfile> deviceProfile;
  Inject<logic::UserTransactions> transactions;
  Inject<logic::VexorLegacyClient> client;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackground;
  Inject<Signal<PlaySongScreenAnimationStart>> animationStart;
  Inject<Signal<PlaySongScreenAnimationEnd>> animationEnd;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;

  Ref<SongInfoElement> songInfoElement;
  Ref<RectTransform> currencyRewardSourceRect;
  Ref<SongBestScoreElement> bestScore;
  Ref<UIButton> play, previous, next;
  Ref<UIDragRecognitionComponent> swipes;
  Ref<FlowMotion> songChanges;
  Ref<SceneObject> songElements;

  std::vector<Ref<AbstractPlaySongScreenAddon>> addons;
  bool playSongScreenAnimationEventStarted = false;
  Ref<CurrencyHUD> currencyHud;
  Ref<CurrencyHUDProfileElement> profileElement;
  PlaySongTransitionInType transitionInType = PlaySongTransitionInType::Normal;

 public:
  using Authored = Fields<UIAnimationScreen, &PlaySongScreen::songInfoElement, &PlaySongScreen::currencyRewardSourceRect,
                          &PlaySongScreen::bestScore, &PlaySongScreen::play, &PlaySongScreen::previous, &PlaySongScreen::next, &PlaySongScreen::swipes,
                          &PlaySongScreen::songChanges, &PlaySongScreen::songElements>;
};

}  // namespace lumaro
