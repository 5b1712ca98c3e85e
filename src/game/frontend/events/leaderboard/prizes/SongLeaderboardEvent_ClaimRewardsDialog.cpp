#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_ClaimRewardsDialog.h"

#include "engine/scene/RectTransform.h"
#include "engine/tween/Tweens.h"
#include "game/app/events/AutoDetach.h"
#include "game/config/DeveloperSettings.h"
#include "game/frontend/ads/RewardedAdButton.h"
#include "game/frontend/events/RewardDetails.h"
#include "game/frontend/events/SeasonGainElement.h"
#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_BuyGachaTicketsDialog.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_RewardsCycleUi.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_RewardsDialog.h"
#include "game/frontend/rewardinfo/wheel/RewardWheel3D.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/rewards/boxes/opening/GachaBoxOpeningSequence.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.model/boxes.h"

namespace lumaro {

using ClaimDialog = SongLeaderboardEvent_ClaimRewardsDialog;

static constexpr const char* kClaimContestRewardLock = "ClaimSongLeaderboardReward";
static constexpr float kTicketsGoAfter = 0.25f, kTicketsGo = 0.75f, kBeforeOfferOfTickets = 2;  // seconds

logic::LiveOpsLeaderboardEvent& ClaimDialog::Game() const { return EventAs<logic::LiveOpsLeaderboardEvent>(); }

void ClaimDialog::OnInjected() {
  EventDialog::OnInjected();
  AutoSignalDetach::Add(
      *pulled, {this, [this](const logic::TieredGachas_PullResult& result) { pull = result; }}, *this);
  AutoSignalDetach::Add(*gachaSeqVisualChangeEvt, {this, &ClaimDialog::OnBoxOpening}, *this);
  wheel3D->RewardClicked = {this, [this](config::BaseRewardTemplate* reward) {
                              if (!isClaiming && !isInfoOpen) RunToTheEnd(ShowPrizeInfo(reward));
                            }};
  claimBtn->AddListener({this, [this] {
                           if (!isClaiming) RunToTheEnd(SpinsLeft(Game()) > 0 ? Claim() : OfferTickets());
                         }});
  rewardsBtn->AddListener({this, [this] { RunToTheEnd(ShowAllPrizes()); }});
}

void ClaimDialog::Setup(logic::LiveOpsLeaderboardEvent& game, bool claimAll) {
  // Must come before the counter is registered at CurrencyHUD.
  ticketCurrencyTotalizer->InitialiseCurrency(game.TicketCurrency());
  SetEvent(game);
  forceClaimAll = claimAll;
  const Ptr<config::TieredGachaRewardsSet>& prizes = game.Template().gachaRewards;
  const int seed = prizes->displayRandomSeed != 0 ? prizes->displayRandomSeed : int(game.EventStartTime().Ticks());
  wheel3D->Setup(prizes, game.Data().gachaData, seed);
  SongLeaderboardEvent_RewardsDialog::ShowUniques(*rewardsCycleUi, &game);
  UpdateClaimBtnAndProgressText();
}

void ClaimDialog::OnUpdate() {
  EventDialog::OnUpdate();
  belowWheel->SetAlpha(wheel3D->IsLarge() ? 0 : 1);
}

bool ClaimDialog::MustClaim() const { return forceClaimAll && SpinsLeft(Game()) > 0; }

bool ClaimDialog::IsOutOfTime() const {
  const bool canGoOn = forceClaimAll && claimBtn->Owner()->ActiveSelf();
  return !isClaiming && !canGoOn && EventDialog::IsOutOfTime();
}

// In an earlier contest, or elsewhere in the game. The wheel still draws them, and gives something else for each.
static bool OwnsAllUniques(const logic::LiveOpsLeaderboardEvent& game) {
  const Ptr<config::TieredGachaRewardTier>& uniques = game.Template().gachaRewards->uniqueTier;
  if (!uniques) return false;
  for (config::BaseRewardTemplate& prize : uniques->rewards)
    if (game.UniqueRewardClaimable(prize)) return false;
  return true;
}

void ClaimDialog::ShowSpinsLeft() {
  const int spins = SpinsLeft(Game());
  const char* action = spins > 0 ? "songleaderboard-spin" : "songleaderboard-more-tickets";
  claimBtn->GetComponent<Face>()->SetText(
      SwayLang::GetTranslator(action).Bind("count", Game().TicketsRequiredPerPull()).ToString());
  claimBtn->EnableAlertRooster(spins > 0, spins);
}

void ClaimDialog::UpdateClaimBtnAndProgressText() {
  const logic::LiveOpsLeaderboardEvent& game = Game();
  ShowSpinsLeft();
  CallForSpin(SpinsLeft(game) > 0);
  ShowCloseButtons(!MustClaim());
  frontEnd->OfferTicketAd(
      *videoAdForTickets, Game(),
      {this, [this](const Ref<logic::Transaction>& tickets) { RunToTheEnd(ShowTickets(tickets)); }});

  const config::TieredGachaRewardsSet& prizes = *game.Template().gachaRewards;
  // More tickets cost gems. If the wheel has nothing else to give, they would only cost the player some.
  claimBtn->Owner()->SetActive(
      SpinsLeft(game) > 0 || !tieredGachasSystem->HasOnlyMoneyLeft(
                                 prizes, *game.Data().gachaData, *gameConfig->CommonCurrencies->HardCurrency()));
  const bool anyLeft = tieredGachasSystem->HasAnyUniqueRewardsLeft(prizes, *game.Data().gachaData);
  SongLeaderboardEvent_RewardsDialog::WriteCollectedCount(*uniquesCollectedTxt, game);
  uniqueGuaranteeTxt->Owner()->SetActive(prizes.uniqueRewardEveryN > 0 && anyLeft);
  const char* promise = OwnsAllUniques(game) ? "grand-prizes-become-gems" : "label-diamond-prize-guarantee-n-spins";
  uniqueGuaranteeTxt->SetLoc(SwayLang::GetTranslator(promise).Bind("spins", prizes.uniqueRewardEveryN));
  uniqueGuaranteeProgressTxt->Owner()->SetActive(prizes.uniqueRewardEveryN > 0);
  uniqueGuaranteeProgressTxt->SetLoc(
      SwayLang::GetTranslator(anyLeft ? "wheelspincount" : "all-unique-prizes-claimed")
          .Bind("current", game.Data().gachaData->claimsSinceLastUniqueReward)
          .Bind("target", prizes.uniqueRewardEveryN));
  if (!MustClaim()) return;
  uniqueGuaranteeProgressTxt->Owner()->SetActive(true);
  uniqueGuaranteeProgressTxt->SetLoc("songleaderboard-last-tickets");  // says why there is no way back
}

void ClaimDialog::CallForSpin(bool hasSpins) {
  if (!claimAni || claimAni->IsPlaying() == hasSpins) return;
  if (hasSpins) claimAni->PlayFromStart();
  else claimAni->Rewind();
}

void ClaimDialog::OnBoxOpening(const GachaOpeningSequenceVisualChangedEvent& opening) {
  wheel3D->Owner()->SetActive(!opening.Visible);
  wheelHiddenOverlay->SetActive(opening.Visible);
}

// ---- Spinning the wheel

Task<> ClaimDialog::Claim() {
  const int ticketsBefore = Game().GachaClaimTicketsLeft();
  pull = {};
  const Ref<logic::Transaction> prize = co_await vexorClient->ExecuteInTurn<logic::Transaction>(
      NewCommand<vantor::commands::ClaimLeaderboardEventReward_VexorAudit>(Game()));
  if (!prize || !pull.Reward) co_return;
  isClaiming = true;
  if (spinStartedAni) spinStartedAni->PlayFromStart();
  co_await Spin(ticketsBefore);
  if (pull.OriginalUnavailableReward)
    co_await rewardDetails->ShowReplacement(pull.OriginalUnavailableReward, pull.Reward);
  co_await ShowPrize(prize);
  isClaiming = false;
  if (!CanClose()) co_return;  // the prize has led the player to another screen
  wheel3D->ZoomCamBackOut();
  if (spinEndedAni) spinEndedAni->PlayFromStart();
  UpdateClaimBtnAndProgressText();
  TriggerTutorial();
  co_await OfferTicketsAfterLastSpin();
}

Task<> ClaimDialog::Spin(int ticketsBefore) {
  const InteractionLock lock(*eventBus, kClaimContestRewardLock);
  AnimateTicketCount(ticketsBefore, Game().GachaClaimTicketsLeft());
  ShowSpinsLeft();
  if (developerSettings->DebugSettings_SkipWheel.Value()) co_return;
  const bool skippable = Game().Data().gachaData->totalClaimCount > 1;
  co_await wheel3D->SpinToClaim(
      pull.OriginalUnavailableReward ? pull.OriginalUnavailableReward : pull.Reward, Game().TicketsRequiredPerPull(),
      skippable);
  ticketCurrencyTotalizer->UpdateToLatestValues();  // bought tickets that landed during the spin have changed it
}

void ClaimDialog::AnimateTicketCount(int from, int to) {
  ticketCurrencyTotalizer->SetNewValue(from);
  const Callback<int> show(ticketCurrencyTotalizer.get(), [counter = ticketCurrencyTotalizer](int count) {
    counter->SetNewValue(count, CurrencyTotaliserSource::FromAnimation);
  });
  const Func<int> shown(
      ticketCurrencyTotalizer.get(), [counter = ticketCurrencyTotalizer] { return counter->Value(); });
  ValueTo(shown, show, to, kTicketsGo).Delay(kTicketsGoAfter);
}

// Season points fly into the season's bar, so that bar is shown first.
Task<> ClaimDialog::ShowPrize(Ref<logic::Transaction> prize) {
  const auto isSeasonPoints = [this](const logic::CurrencyTransactionStep* step) {
    return step->Currency() == seasons->SeasonPointsCurrency();
  };
  const bool hasSeasonPoints =
      seasons->ActiveSeason() &&
      std::ranges::any_of(prize->FindStepsForType<logic::CurrencyTransactionStep>(), isSeasonPoints);
  if (hasSeasonPoints) co_await seasonGain->Show();
  co_await genericRewardProcess->ShowRewardsProcess(
      {.Transaction = prize,
       .OverridingParentTransform = As<RectTransform>(Placement()->Parent()),
       .LocationForRewarding = GenericRewardProcessSetup::LocationForRewardingType::RewardWheel});
  if (hasSeasonPoints) co_await seasonGain->Hide();
}

void ClaimDialog::TriggerTutorial() {
  if (!claimedFtueTrigger.empty())
    ftueTriggerDispatcher->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnTriggerableEntered, claimedFtueTrigger));
}

// ---- Tickets

Task<> ClaimDialog::OfferTicketsAfterLastSpin() {
  const auto canOffer = [this] {
    if (!CanClose()) return false;  // the contest can end meanwhile, which destroys the button
    const bool areForSale = claimBtn->Owner()->ActiveSelf();
    return areForSale && SpinsLeft(Game()) == 0 && !gameCanvas->HasOtherDialogsApartFrom(this);
  };
  if (!canOffer()) co_return;
  {
    const InteractionLock lock(*eventBus, kClaimContestRewardLock);
    co_await Wait(kBeforeOfferOfTickets);
  }
  if (canOffer()) co_await OfferTickets();
}

Task<> ClaimDialog::OfferTickets() {
  const auto shop = co_await screenManager->GetScreen<SongLeaderboardEvent_BuyGachaTicketsDialog>();
  if (!shop) co_return;
  const auto onSelected = [this, shop](config::CountAndPrice& pack) { RunToTheEnd(BuyTickets(shop, &pack)); };
  shop->Setup(Game(), {this, onSelected}, /*staysAfterEvent=*/forceClaimAll);
  co_await shop->ShowOnce();
}

Task<> ClaimDialog::BuyTickets(Ref<SongLeaderboardEvent_BuyGachaTicketsDialog> shop, Ptr<config::CountAndPrice> pack) {
  const auto price = logic::CurrencyAmounts::Create(
      *gameConfig->CommonCurrencies->HardCurrency(), Game().CalculateBuyTicketAmounts(*pack).gemCost);
  const auto answer =
      co_await buyingHelper->CanAffordOrShowDialog(price, IAPTrafficSource::SongLeaderboardEvent_BuySong);
  if (answer == BuyingHelper::PurchaseResult::Cancelled || !shop || !shop->CanClose()) co_return;
  shop->Close();
  const auto buy = NewCommand<vantor::commands::BuyTicketForLeaderboardEvent_VexorAudit>(Game());
  buy->spinCount = pack->count;
  co_await ShowTickets(co_await vexorClient->ExecuteInTurn<logic::Transaction>(buy));
}

Task<> ClaimDialog::ShowTickets(Ref<logic::Transaction> tickets) {
  // The player can close the dialog at any time, and still sees the tickets.
  const Ref<ClaimDialog> self = this;
  const Ref<GenericRewardProcess> rewards = genericRewardProcess;
  if (tickets) co_await rewards->ShowRewardsProcess({.Transaction = tickets});
  if (!self) co_return;
  if (CurrencyHUD* bar = screenManager->Container().GetScreen<CurrencyHUD>())
    bar->UpdateCurrencyToCurrent(Game().TicketCurrency());  // the tickets can still be flying
  if (CanClose()) UpdateClaimBtnAndProgressText();
}

// ---- Prizes

Task<> ClaimDialog::ShowAllPrizes() {
  const auto dialog = co_await screenManager->GetScreen<SongLeaderboardEvent_RewardsDialog>();
  if (!dialog) co_return;
  dialog->Setup(Game());
  co_await dialog->ShowOnce();
}

Task<> ClaimDialog::ShowPrizeInfo(Ptr<config::BaseRewardTemplate> reward) {
  isInfoOpen = true;
  co_await frontEnd->ShowRewardInfo(&Game(), reward);
  isInfoOpen = false;
}

}  // namespace lumaro
