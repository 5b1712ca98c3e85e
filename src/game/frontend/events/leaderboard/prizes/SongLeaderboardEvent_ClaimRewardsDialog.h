#pragma once
#include "game/frontend/events/EventDialog.h"
#include "game/ui/input/BackKey.h"
#include "logic/liveevents/TieredGachasSystem.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class Transaction;
class VexorLegacyClient;
}  // namespace logic
class CurrencyTotalizerElement;
class GenericRewardProcess;
class RewardDetails;
class RewardWheel3D;
class SwayText;
class UIButton;

// The wheel on which tickets become prizes. Who has too few is offered more.
class SongLeaderboardEvent_ClaimRewardsDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game);

  BackKey OnBackKey() override { return isClaiming ? BackKey::Stays : EventDialog::OnBackKey(); }

 private:
  logic::LiveOpsLeaderboardEvent& Game() const;
  bool IsOutOfTime() const override { return !isClaiming && EventDialog::IsOutOfTime(); }
  void UpdateClaimBtnAndProgressText();
  Task<> Claim();
  Task<> BuyTickets();
  Task<> ShowAllPrizes();

  Inject<GenericRewardProcess> genericRewardProcess;
  Inject<RewardDetails> rewardDetails;
  Inject<Signal<logic::TieredGachas_PullResult>> pulled;
  Inject<logic::TieredGachasSystem> tieredGachasSystem;
  Inject<logic::VexorLegacyClient> vexorClient;
  Ref<RewardWheel3D> wheel3D;
  Ref<UIButton> claimBtn, rewardsBtn;
  Ref<CurrencyTotalizerElement> ticketCurrencyTotalizer;
  Ref<SwayText> uniqueGuaranteeTxt, uniqueGuaranteeProgressTxt;
  logic::TieredGachas_PullResult pull;  // of the last turn
  Ref<logic::Transaction> prize;        // the same; its tickets are paid in one before it
  bool isClaiming = false;

 public:
  using Self = SongLeaderboardEvent_ClaimRewardsDialog;
  using Authored = Fields<EventDialog, &Self::wheel3D, &Self::claimBtn, &Self::rewardsBtn,
                          &Self::ticketCurrencyTotalizer, &Self::uniqueGuaranteeTxt, &Self::uniqueGuaranteeProgressTxt>;
};

}  // namespace lumaro
