#pragma once
#include "engine/ui/CanvasGroup.h"
#include "game/frontend/events/EventDialog.h"
#include "game/ui/input/BackKey.h"
#include "logic/liveevents/TieredGachasSystem.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class Transaction;
class UserSeasons;
class VexorLegacyClient;
}  // namespace logic
class BuyingHelper;
class CurrencyTotalizerElement;
class DeveloperSettings;
class EngineFactory;
class FlowMotion;
class GenericRewardProcess;
class LiveOpsLeaderboardEventsFrontEnd;
class RewardDetails;
class RewardWheel3D;
class RewardedAdButton;
class SeasonGainElement;
class SongLeaderboardEvent_BuyGachaTicketsDialog;
class SongLeaderboardEvent_RewardsCycleUi;
class SwayText;
class UIButton;
struct FtueTriggerEvent;
struct GachaOpeningSequenceVisualChangedEvent;

// The prize wheel: the player exchanges tickets for prizes. When there are too few tickets, the button sells more.
class SongLeaderboardEvent_ClaimRewardsDialog final : public EventDialog {
 public:
  // With `forceClaimAll`, the dialog cannot be closed before all tickets are used. It then stays open after the event's
  // time, because the player can still buy tickets.
  void Setup(logic::LiveOpsLeaderboardEvent& game, bool forceClaimAll);

  void OnInjected() override;
  void OnUpdate() override;
  BackKey OnBackKey() override { return isClaiming || MustClaim() ? BackKey::Stays : EventDialog::OnBackKey(); }

 private:
  logic::LiveOpsLeaderboardEvent& Game() const;
  bool IsOutOfTime() const override;
  bool MustClaim() const;
  void ShowSpinsLeft();  // on the button
  void UpdateClaimBtnAndProgressText();
  void CallForSpin(bool hasSpins);
  void OnBoxOpening(const GachaOpeningSequenceVisualChangedEvent& opening);
  void AnimateTicketCount(int from, int to);
  Task<> Claim();
  Task<> Spin(int ticketsBefore);
  Task<> ShowPrize(Ref<logic::Transaction> prize);
  void TriggerTutorial();
  Task<> OfferTicketsAfterLastSpin();
  Task<> OfferTickets();
  Task<> BuyTickets(Ref<SongLeaderboardEvent_BuyGachaTicketsDialog> shop, Ptr<config::CountAndPrice> pack);
  Task<> ShowTickets(Ref<logic::Transaction> tickets);
  Task<> ShowAllPrizes();
  Task<> ShowPrizeInfo(Ptr<config::BaseRewardTemplate> reward);

  Inject<BuyingHelper> buyingHelper;
  Inject<DeveloperSettings> developerSettings;
  Inject<GenericRewardProcess> genericRewardProcess;
  Inject<LiveOpsLeaderboardEventsFrontEnd> frontEnd;
  Inject<RewardDetails> rewardDetails;
  Inject<Signal<FtueTriggerEvent>> ftueTriggerDispatcher;
  Inject<Signal<GachaOpeningSequenceVisualChangedEvent>> gachaSeqVisualChangeEvt;
  Inject<Signal<logic::TieredGachas_PullResult>> pulled;
  Inject<logic::TieredGachasSystem> tieredGachasSystem;
  Inject<logic::UserSeasons> seasons;
  Inject<logic::VexorLegacyClient> vexorClient;
  Ref<RewardWheel3D> wheel3D;
  Ref<CanvasGroup> belowWheel;          // hidden while the wheel is large: it would tell the result, and cover prizes
  Ref<SceneObject> wheelHiddenOverlay;  // shown in place of the wheel while a box opens
  Ref<UIButton> claimBtn, rewardsBtn;
  Ref<RewardedAdButton> videoAdForTickets;
  Ref<CurrencyTotalizerElement> ticketCurrencyTotalizer;
  Ref<SwayText> uniquesCollectedTxt, uniqueGuaranteeTxt, uniqueGuaranteeProgressTxt;
  Ref<SongLeaderboardEvent_RewardsCycleUi> rewardsCycleUi;
  Ref<SeasonGainElement> seasonGain;
  // Can be null. The first one repeats while the player has spins left.
  Ref<FlowMotion> claimAni, spinStartedAni, spinEndedAni;
  std::string claimedFtueTrigger;
  logic::TieredGachas_PullResult pull;  // of the last spin
  bool forceClaimAll = false, isClaiming = false, isInfoOpen = false;

 public:
  using Self = SongLeaderboardEvent_ClaimRewardsDialog;
  using Authored =
      Fields<EventDialog, &Self::wheel3D, &Self::belowWheel, &Self::wheelHiddenOverlay, &Self::claimBtn,
             &Self::rewardsBtn, &Self::videoAdForTickets, &Self::ticketCurrencyTotalizer, &Self::uniquesCollectedTxt,
             &Self::uniqueGuaranteeTxt, &Self::uniqueGuaranteeProgressTxt, &Self::rewardsCycleUi, &Self::seasonGain,
             &Self::claimAni, &Self::spinStartedAni, &Self::spinEndedAni, &Self::claimedFtueTrigger>;
};

}  // namespace lumaro
