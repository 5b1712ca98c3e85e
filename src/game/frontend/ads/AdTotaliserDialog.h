#pragma once
#include "engine/ui/ScrollView.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro {

namespace logic {
class AdTotaliserSystem;
class Transaction;
struct AdTotaliserUpdatedEvent;
}  // namespace logic
class AdTotaliserClient;
class AdTotaliserElement;
class AppMusicSelector;
class FlowMotion;
class FlowMultiToggle;
class GenericRewardProcess;
class PlaySongScreenModel;
class SongInfoElement;
class SwayText;
class TimeElement;
class UIButton;
class VideoAdShowHelper;

// Shows the ad totaliser: a series of steps, one for each ad to watch, some with a reward. The song that the last step
// gives plays while the dialog is open. The dialog closes after the last step, and when the player has won a song.
class AdTotaliserDialog final : public UIDialog {
 public:
  void Debug_RefreshAfterCheat();  // called after the developer cheat that counts an ad without showing one

  std::string AnalayticsTrackingName() const override;
  void OnInjected() override;
  void OnUpdate() override;

 private:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;
  void SetupTotaliser();
  void Refresh();
  void RefreshStates();
  Task<> ScrollToStep(int step);  // counts from 1, the lowest
  void ReportOffer();
  void OnAdTotaliserUpdated(const logic::AdTotaliserUpdatedEvent&);
  Task<> WatchAd();
  Task<> ShowStepReached();
  std::vector<Ref<logic::Transaction>> UnseenRewards() const;
  Task<> ShowRewards();
  bool IsActive() const;

  Inject<AdTotaliserClient> adTotaliserClient;
  Inject<AppMusicSelector> appMusicSelector;
  Inject<GenericRewardProcess> rewardProcess;
  Inject<PlaySongScreenModel> playSongScreenModel;
  Inject<VideoAdShowHelper> ads;
  Inject<logic::AdTotaliserSystem> totaliser;
  Inject<logic::UserTransactions> userTransactions;
  Inject<Signal<logic::AdTotaliserUpdatedEvent>> adTotaliserUpdated;

  Ref<UIButton> closeButton, watchAdButton;
  Ref<SongInfoElement> songInfoElement;
  Ref<SwayText> titleLabel, numberOfAdsRequiredLabel;
  Ref<FlowMultiToggle> states;
  Ref<TimeElement> cooldownTimeElement;
  Ref<ScrollView> scrollRect;
  // The height of the point in a step that is scrolled to the middle of the view. 0: its lower edge; 1: its upper edge.
  float elementCentreHotspot = 0.9f;
  Ref<AdTotaliserElement> totaliserElementPrefab;
  Ref<FlowMotion> finalRewardUnlockedAnimation;

  std::vector<Ref<AdTotaliserElement>> totaliserElements;  // starts with the top step
  // True from the tap on the button until the reward has been shown.
  bool isBusy = false;
  bool hasWonSong = false;  // since it was opened

 public:
  using Self = AdTotaliserDialog;
  using Authored =
      Fields<UIDialog, &Self::closeButton, &Self::watchAdButton, &Self::songInfoElement, &Self::titleLabel,
             &Self::numberOfAdsRequiredLabel, &Self::states, &Self::cooldownTimeElement, &Self::scrollRect,
             &Self::elementCentreHotspot, &Self::totaliserElementPrefab, &Self::finalRewardUnlockedAnimation>;
};

}  // namespace lumaro
