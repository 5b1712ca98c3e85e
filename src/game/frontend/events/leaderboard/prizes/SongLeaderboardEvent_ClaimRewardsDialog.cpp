#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_ClaimRewardsDialog.h"

#include "engine/scene/RectTransform.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/events/EventCommands.h"
#include "game/frontend/events/RewardDetails.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_BuyGachaTicketsDialog.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_RewardsDialog.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/rewards/wheel/RewardWheel3D.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/theme/Face.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/transactions/Transaction.h"
#include "model/config/rewards.h"
#include "model/vantor.commands.h"

namespace lumaro {

using ClaimDialog = SongLeaderboardEvent_ClaimRewardsDialog;

static constexpr const char* kLock = "ClaimSongLeaderboardReward";

logic::LiveOpsLeaderboardEvent& ClaimDialog::Game() const { return EventAs<logic::LiveOpsLeaderboardEvent>(); }

void ClaimDialog::Setup(logic::LiveOpsLeaderboardEvent& game) {
  SetEvent(game);
  const Ptr<config::TieredGachaRewardsSet>& prizes = game.Template().gachaRewards;
  const int seed = prizes->displayRandomSeed != 0 ? prizes->displayRandomSeed : int(game.EventStartTime().Ticks());
  wheel3D->Setup(prizes, game.Data().gachaData, seed);
  AutoSignalDetach::Add(
      *pulled, {this, [this](const logic::TieredGachas_PullResult& result) { pull = result; }}, *this);
  wheel3D->RewardClicked = {this, [this](config::BaseRewardTemplate* reward) {
                              if (!isClaiming) rewardDetails->Show(reward);
                            }};
  claimBtn->AddListener({this, [this] {
                           if (!isClaiming)
                             coroutineRunner->StartCoroutine(SpinsLeft(Game()) > 0 ? Claim() : BuyTickets());
                         }});
  rewardsBtn->AddListener({this, [this] { coroutineRunner->StartCoroutine(ShowAllPrizes()); }});
  UpdateClaimBtnAndProgressText();
}

void ClaimDialog::UpdateClaimBtnAndProgressText() {
  const logic::LiveOpsLeaderboardEvent& game = Game();
  const int spins = SpinsLeft(game);
  ticketCurrencyTotalizer->Populate(game.TicketCurrency(), game.GachaClaimTicketsLeft());
  const char* action = spins > 0 ? "songleaderboard-spin" : "songleaderboard-more-tickets";
  claimBtn->GetComponent<Face>()->SetText(
      SwayLang::GetTranslator(action).Bind("count", game.TicketsRequiredPerPull()).ToString());
  claimBtn->EnableAlertRooster(spins > 0, spins);

  const config::TieredGachaRewardsSet& prizes = *game.Template().gachaRewards;
  const bool anyLeft = tieredGachasSystem->HasAnyUniqueRewardsLeft(prizes, *game.Data().gachaData);
  uniqueGuaranteeTxt->Owner()->SetActive(prizes.uniqueRewardEveryN > 0 && anyLeft);
  uniqueGuaranteeTxt->SetLoc(
      SwayLang::GetTranslator("label-diamond-prize-guarantee-n-spins").Bind("spins", prizes.uniqueRewardEveryN));
  uniqueGuaranteeProgressTxt->Owner()->SetActive(prizes.uniqueRewardEveryN > 0);
  uniqueGuaranteeProgressTxt->SetLoc(
      SwayLang::GetTranslator(anyLeft ? "wheelspincount" : "all-unique-prizes-claimed")
          .Bind("current", game.Data().gachaData->claimsSinceLastUniqueReward)
          .Bind("target", prizes.uniqueRewardEveryN));
}

Task<> ClaimDialog::Claim() {
  const auto claim = NewCommand<vantor::commands::ClaimLeaderboardEventReward_VexorAudit>(Game());
  prize = nullptr;
  vexorClient->ExecuteAndCaptureEvents<logic::Transaction>(
      claim, {this, [this](Ref<logic::Transaction> latest) { prize = latest; }});
  if (!prize) co_return;
  isClaiming = true;
  ticketCurrencyTotalizer->UpdateToLatestValues();
  InteractionLock lock(*eventBus, kLock);
  const bool skippable = Game().Data().gachaData->totalClaimCount > 1;
  co_await wheel3D->SpinToClaim(
      pull.OriginalUnavailableReward ? pull.OriginalUnavailableReward : pull.Reward, Game().TicketsRequiredPerPull(),
      skippable);
  lock.End();
  if (pull.OriginalUnavailableReward)
    co_await rewardDetails->ShowReplacement(pull.OriginalUnavailableReward, pull.Reward);
  co_await genericRewardProcess->ShowRewardsProcess(
      {.Transaction = prize,
       .OverridingParentTransform = As<RectTransform>(Placement()->Parent()),
       .LocationForRewarding = GenericRewardProcessSetup::LocationForRewardingType::RewardWheel});
  isClaiming = false;
  if (!CanClose()) co_return;  // the prize has led the player elsewhere
  wheel3D->ZoomCamBackOut();
  UpdateClaimBtnAndProgressText();
}

Task<> ClaimDialog::BuyTickets() {
  const auto dialog = co_await engineFactory->InstantiateOnDialogLayer<SongLeaderboardEvent_BuyGachaTicketsDialog>(
      Game().Settings().buyGachaTicketsDialog());
  if (!dialog) co_return;
  dialog->Setup(Game());
  co_await dialog->ShowOnce();
  if (CanClose()) UpdateClaimBtnAndProgressText();
}

Task<> ClaimDialog::ShowAllPrizes() {
  const auto dialog = co_await engineFactory->InstantiateOnDialogLayer<SongLeaderboardEvent_RewardsDialog>(
      Game().Settings().gachaRewardsDialog());
  if (!dialog) co_return;
  dialog->Setup(Game());
  co_await dialog->ShowOnce();
}

}  // namespace lumaro
