#pragma once
#include "engine/ui/ScrollView.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro {

namespace logic {
class AdTotaliserSystem;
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

// The ladder of rewards for watching ads. The song at its top plays meanwhile; the dialog closes when that is won.
class AdTotaliserDialog final : public UIDialog {
 public:
  void Debug_RefreshAfterCheat();  // an ad has been counted without one

  std::string AnalayticsTrackingName() const override;
  void OnInjected() override;
  void OnUpdate() override;

 private:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;
  void SetupTotaliser();
  void Refresh();
  void RefreshStates();
  Task<> ScrollToNextStep();
  void ReportOffer();
  void OnAdTotaliserUpdated(const logic::AdTotaliserUpdatedEvent&);
  Task<> WatchAd();
  Task<> ShowStepReached();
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
  Ref<SwayText> numberOfAdsRequiredLabel;
  Ref<FlowMultiToggle> states;
  Ref<TimeElement> cooldownTimeElement;
  Ref<ScrollView> scrollRect;
  Ref<AdTotaliserElement> totaliserElementPrefab;
  Ref<FlowMotion> finalRewardUnlockedAnimation;

  std::vector<Ref<AdTotaliserElement>> totaliserElements;  // from the top
  bool isBusy = false;                                     // from the tap until the ad's reward has been shown
  bool closeAfterAdWatchedSequence = false;                // the song at the top has been won

 public:
  using Self = AdTotaliserDialog;
  using Authored =
      Fields<UIDialog, &Self::closeButton, &Self::watchAdButton, &Self::songInfoElement,
             &Self::numberOfAdsRequiredLabel, &Self::states, &Self::cooldownTimeElement, &Self::scrollRect,
             &Self::totaliserElementPrefab, &Self::finalRewardUnlockedAnimation>;
};

}  // namespace lumaro
