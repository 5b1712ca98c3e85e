#pragma once
#include "game/frontend/events/EventDialog.h"
#include "game/ui/input/BackKey.h"
#include "model/config/beatmaps.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
}
class Face;
class InteractionLocker;
class LiveOpsTotaliserEventsFrontEnd;
class TotaliserEvent_CurrencyTotaliser;
class TotaliserEvent_MainDialog_RewardSeq;
class TotaliserEvent_SongListElement;
class UIButton;
struct FtueTriggerEvent;

// The home of a totaliser event: the points on their way along the rewards, the songs that give more, and boosts.
class TotaliserEvent_MainDialog final : public EventDialog {
 public:
  // With `postResults` it comes with all that the last song has earned, and the player watches until that has arrived.
  // not called when a song takes him away
  void Setup(logic::LiveOpsTotaliserEvent& event, bool postResults, Callback<> onLeft);
  void AddLastPlayedSongToAnimate(const config::BeatmapTemplate& beatmap);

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
  Inject<LiveOpsTotaliserEventsFrontEnd> totaliserEventsFrontEnd;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Ref<TotaliserEvent_CurrencyTotaliser> rewardsListElement;
  Ref<TotaliserEvent_SongListElement> songListElement;
  Ref<TotaliserEvent_MainDialog_RewardSeq> rewardSeq;
  Ref<UIButton> backButton, infoBtn, buyBoostButton;
  Ref<Face> boostBanner;
  std::string ftueRewardingCompleteId;
  Callback<> closeBtnCallback;
  bool isAfterSong = false;

 public:
  using Self = TotaliserEvent_MainDialog;
  using Authored =
      Fields<EventDialog, &Self::rewardsListElement, &Self::songListElement, &Self::rewardSeq, &Self::backButton,
             &Self::infoBtn, &Self::buyBoostButton, &Self::boostBanner, &Self::ftueRewardingCompleteId>;
};

}  // namespace lumaro
