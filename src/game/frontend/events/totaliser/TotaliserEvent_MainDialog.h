#pragma once
#include "game/frontend/events/EventDialog.h"
#include "game/ui/input/BackKey.h"
#include "model/config/beatmaps.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
struct HardGatePassTimeAddedEvent;
}  // namespace logic
class Face;
class InteractionLocker;
class LiveOpsEventsFrontEnd;
class LiveOpsTotaliserEventsFrontEnd;
class NoxAudio;
class TotaliserEvent_CurrencyTotaliser;
class TotaliserEvent_MainDialog_RewardSeq;
class TotaliserEvent_SongListElement;
class UIButton;
struct FtueTriggerEvent;

// The main dialog of a totaliser event. Shows the points and the rewards, the songs that give more points, and the
// boosts.
class TotaliserEvent_MainDialog final : public EventDialog {
 public:
  // With `postResults`, the dialog opens after a song. It first animates everything that the song earned, and the
  // player has to wait for that. `hasRewardsToShow` says whether it earned anything.
  // `onLeft` is not called when the dialog closes because a song starts.
  void Setup(logic::LiveOpsTotaliserEvent& event, bool postResults, bool hasRewardsToShow, Callback<> onLeft);
  void AddLastPlayedSongToAnimate(const config::BeatmapTemplate& beatmap);
  // Plays the animation that shows that the next song uses a boost. Returns false if another song has already been
  // chosen.
  Task<bool> DisplayAnimationsWhenEventSongSelected();

  BackKey OnBackKey() override;
  void OnInjected() override;
  void OnUpdate() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;
  bool IsOutOfTime() const override { return false; }

 private:
  logic::LiveOpsTotaliserEvent& Totaliser() const;
  void Leave();
  void RefreshBoosts();
  Task<> Claim(int rewardIndex);
  Task<> BuyBoosts();

  Inject<InteractionLocker> interactionLocker;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<LiveOpsTotaliserEventsFrontEnd> totaliserEventsFrontEnd;
  Inject<NoxAudio> noxAudio;
  Inject<Signal<logic::HardGatePassTimeAddedEvent>> hardGateStartedListener;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Ref<TotaliserEvent_CurrencyTotaliser> rewardsListElement;
  Ref<TotaliserEvent_SongListElement> songListElement;
  Ref<TotaliserEvent_MainDialog_RewardSeq> rewardSeq;
  Ref<UIButton> backButton, infoBtn, buyBoostButton;
  Ref<Face> boostBanner;
  Ref<FlowMotion> boostPurchasedAnim;    // for the first purchased boosts
  Ref<FlowMotion> boostUsedAnim;         // played before a song
  std::string boostPurchasedAudioEvent;  // an event name of the sound banks
  std::string ftueRewardingCompleteId;
  Callback<> closeBtnCallback;
  bool isAfterSong = false, hasRewards = false, isDoingPreSongAnimation = false;

 public:
  using Self = TotaliserEvent_MainDialog;
  using Authored =
      Fields<EventDialog, &Self::rewardsListElement, &Self::songListElement, &Self::rewardSeq, &Self::backButton,
             &Self::infoBtn, &Self::buyBoostButton, &Self::boostBanner, &Self::boostPurchasedAnim, &Self::boostUsedAnim,
             &Self::boostPurchasedAudioEvent, &Self::ftueRewardingCompleteId>;
};

}  // namespace lumaro
