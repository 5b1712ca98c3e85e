#include "game/frontend/rewards/GenericRewardProcess.h"

#include "core/tasks/Completes.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewardinfo/texts/TransactionExtensions.h"
#include "game/frontend/rewards/RewardGround.h"
#include "game/frontend/rewards/boxes/CampaignGachaBoxOpener.h"
#include "game/frontend/rewards/boxes/FeaturedSongOpener.h"
#include "game/frontend/rewards/boxes/GachaBoxOpener.h"
#include "game/frontend/rewards/boxes/Wishlist.h"
#include "game/frontend/rewards/boxes/dialogs/NotEnoughLikesForWishlistBoxDialog.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/vantor.commands/boxes.h"

namespace lumaro {

using namespace logic;

namespace {

constexpr const char* kChannel = "Rewarding";
constexpr int kNothingLeftToLike = 2603;

template <class TStep>
std::vector<Ref<TStep>> UnseenChildren(const TransactionStep& parent) {
  std::vector<Ref<TStep>> children;
  for (TransactionStep* child : parent.ParentTransaction->GetChildTransactionSteps(parent, YesNoAny::No))
    if (auto* wanted = As<TStep>(child)) children.push_back(wanted);
  return children;
}

bool AreCardsInBundle(const TransactionStep& step) {
  auto* box = As<const GachaBoxTransactionStep>(&step);
  return box && box->HasCardRewards() && As<GenericBoxTransactionStep>(box->ParentStep.get());
}

// Bundles show their cards first, because a song can empty the case that the cards belong to. Currencies are shown
// last.
bool WillTransactionHandleCurrencySteps(const Transaction& transaction) {
  return !transaction.FindStepsForType<GenericBoxTransactionStep>().empty();
}

TransactionSteps InOrderOfShowing(const Transaction& transaction) {
  TransactionSteps steps = transaction.RawSteps();
  if (!WillTransactionHandleCurrencySteps(transaction)) return steps;
  SortStable(steps, [](const Ref<TransactionStep>& a, const Ref<TransactionStep>& b) {
    return AreCardsInBundle(*b) <=> AreCardsInBundle(*a);
  });
  std::erase_if(
      steps, [](const Ref<TransactionStep>& step) { return As<CurrencyTransactionStep>(step.get()) != nullptr; });
  const std::vector<CurrencyTransactionStep*> money = transaction.FindStepsForType<CurrencyTransactionStep>();
  steps.insert(steps.end(), money.rbegin(), money.rend());
  return steps;
}

// Passes of gifts are left out, because the gift's dialog shows them.
TransactionSteps HardGatePassesOf(const Transaction& transaction) {
  TransactionSteps passes = TransactionExtensions::GetUnseenHardGatePasses(transaction);
  std::erase_if(passes, [](const Ref<TransactionStep>& pass) {
    return As<DeepLinkRewardCollectionTransactionStep>(pass->ParentStep.get()) ||
           As<RewardGiftedTransactionStep>(pass->ParentStep.get());
  });
  return passes;
}

}  // namespace

PostOpenRecordBoxDestinationType GenericRewardProcessSetup::PostOpenRecordBoxDestination() const {
  const bool isAtWheel = LocationForRewarding == LocationForRewardingType::RewardWheel;
  return isAtWheel ? PostOpenRecordBoxDestinationType::EventWheel : PostOpenRecordBoxDestinationType::Unknown;
}

// ---- The presenters

template <class TStep>
void GenericRewardProcess::Present(auto show) {
  presenters.emplace_back(TypeOf<TStep>(), [this, show](Ref<TransactionStep> step, const Setup& setup) {
    return (this->*show)(As<TStep>(step.get()), setup);
  });
}

GenericRewardProcess::GenericRewardProcess() {
  using Self = GenericRewardProcess;
  Present<GenericBoxTransactionStep>(&Self::ShowOnlyContents);
  Present<DeepLinkRewardCollectionTransactionStep>(&Self::ShowPromo);
  Present<LikeSongsToOpenWishlistTransactionStep>(&Self::ShowWishlistBox);
  Present<GachaBoxTransactionStep>(&Self::ShowBox);
  Present<GachaBoxCollectionTransactionStep>(&Self::ShowBoxCollection);
  Present<FeaturedSongTransactionStep>(&Self::ShowFeaturedSongs);
  Present<SongAddedTransactionStep>(&Self::ShowSong);
}

const GenericRewardProcess::Presenter* GenericRewardProcess::FindPresenter(const TransactionStep& step) const {
  for (const auto& [type, presenter] : presenters)
    if (type->Is(&step)) return &presenter;
  return nullptr;
}

bool GenericRewardProcess::CanShow(const TransactionStep& step) const {
  return FindPresenter(step) || rewarderHelper->HasRewarder(step);
}

// ---- A complete transaction

Task<> GenericRewardProcess::ShowRewardsProcess(Setup setup) {
  const PostTransitionPopups::Presentation presentation(popups);
  if (const Ref<Transaction> transaction = setup.Transaction) {
    playSongScreenController->PlayBeatmapAudioWhenCollectionAnimationComplete = false;
    RemoveInvalidSteps(*transaction);
    if (!setup.HandleCurrencyRewardAsPopup && !WillTransactionHandleCurrencySteps(*transaction)) {
      const CurrencySteps money = Held(transaction->FindStepsForType<CurrencyTransactionStep>(YesNoAny::No));
      rewarderHelper->SendTransactionStepsSeenAudit(money);
      co_await currencyCollector->CollectCurrencies(setup.CurrencySourceTransform, money);
    }
    if (setup.HandleHardGateRewardAtStart) co_await HandleAllHardGatePassTransactions(transaction);
    else PrepareVisualsForHardGatePassTransactions(*transaction);
    const TransactionSteps steps = InOrderOfShowing(*transaction);
    for (auto step = steps.begin(); step != steps.end(); ++step) {
      ground->SetNextRewards({step + 1, steps.end()});
      co_await ShowRewardProcess(*step, setup);
    }
    if (!setup.HandleHardGateRewardAtStart) co_await HandleAllHardGatePassTransactions(transaction);
    playSongScreenController->PlayBeatmapAudioWhenCollectionAnimationComplete = true;
  }
  if (setup.OnComplete) setup.OnComplete();
}

void GenericRewardProcess::RemoveInvalidSteps(Transaction& transaction) {
  for (const auto& box : Held(transaction.FindStepsForType<GachaBoxTransactionStep>(YesNoAny::No)))
    if (!GachaBoxValidToShow(*box)) rewarderHelper->SendTransactionStepSeenAudit(box.get());
}

bool GenericRewardProcess::GachaBoxValidToShow(const GachaBoxTransactionStep& step) const {
  if (!step.HasCardRewards()) return BoxTests::HasSongs(step.GachaBox());
  if (!featureFlags->CheckHasSongToGiveInGachaBoxValidToShow()) return true;
  const bool hasGivenSong = !step.ParentTransaction->FindStepsForType<SongAddedTransactionStep>(YesNoAny::No).empty();
  return hasGivenSong || gachaBoxSystem->HasSongToGiveFromGachaBoxTO(*step.GachaBox());
}

Task<> GenericRewardProcess::ShowUnseenCurrencyRewards(Ref<Transaction> transaction) {
  const CurrencySteps money = Held(transaction->FindStepsForType<CurrencyTransactionStep>(YesNoAny::No));
  co_await currencyCollector->ShowCurrencies(nullptr, money);
  rewarderHelper->SendTransactionStepsSeenAudit(money);
}

void GenericRewardProcess::PrepareVisualsForHardGatePassTransactions(const Transaction& transaction) {
  const TimeSpan total = TransactionExtensions::GetHardGateRewardDuration(HardGatePassesOf(transaction));
  if (total > TimeSpan()) playSongScreenController->RewindHardGatePassBoughtAnimation(total);
}

// The dialog in front of the home screen lets it show the queued time afterwards.
bool GenericRewardProcess::IsHomeCovered(RewardSource source) const {
  const bool isFromSeason =
      source == RewardSource::SeasonLevelFreeReward || source == RewardSource::SeasonLevelPremiumReward;
  return source == RewardSource::TotaliserEventBoosterShop ||
         (isFromSeason && gameCanvas->HasOtherDialogsApartFrom(nullptr));
}

Task<> GenericRewardProcess::HandleAllHardGatePassTransactions(Ref<Transaction> transaction) {
  PrepareVisualsForHardGatePassTransactions(*transaction);
  const TransactionSteps passes = HardGatePassesOf(*transaction);
  rewarderHelper->SendTransactionStepsSeenAudit(passes);
  const TimeSpan total = TransactionExtensions::GetHardGateRewardDuration(passes);
  if (total <= TimeSpan()) co_return;
  if (IsHomeCovered(transaction->Source())) playSongScreenController->AddQueuedHardGateTimespan(total);
  else co_await playSongScreenController->ShowHardGatePassBoughtAnimationCoroutine(total);
}

// ---- A single step

Task<> GenericRewardProcess::ShowRewardProcess(Ref<TransactionStep> step, Setup setup) {
  if (!step || step->Seen() || TransactionExtensions::IsHardGatePassStep(step.get())) return {};
  if (const Presenter* show = FindPresenter(*step)) return (*show)(step, setup);
  return HandleUnseenReward(step, setup.TransactionStepTypesToIgnore);
}

Task<> GenericRewardProcess::HandleUnseenReward(Ref<TransactionStep> step, std::vector<Type> stepTypesToIgnore) {
  Completion<> shown;
  rewarderHelper->ShowUnseenRewardsForTransactionSteps({step}, stepTypesToIgnore, Completes(shown));
  co_await shown;
}

Task<> GenericRewardProcess::Complete(ShowStep show, Ref<TransactionStep> step) {
  Completion<> shown;
  show(step.get(), Completes(shown));
  co_await shown;
}

Task<> GenericRewardProcess::ShowPromo(Ref<TransactionStep> step, Setup setup) {
  co_await HandleUnseenReward(step, {});
  for (const Ref<TransactionStep>& child : UnseenChildren<TransactionStep>(*step))
    co_await ShowRewardProcess(child, setup);
}

Task<> GenericRewardProcess::ShowBox(Ref<GachaBoxTransactionStep> box, Setup setup) {
  if (box->HasCardRewards() || box->IsDeluxeBox()) return ShowCardBoxes({box}, setup);
  return gachaBoxOpener->ShowOpenForCoroutine(box, box->BoxOpeningVisual(), setup.PostOpenRecordBoxDestination());
}

Task<> GenericRewardProcess::ShowCardBoxes(std::vector<Ref<GachaBoxTransactionStep>> boxes, Setup setup) {
  Completion<> opened;
  campaignGachaBoxOpener->ShowForUnseenTransactionSteps(
      std::move(boxes), Completes(opened), setup.PostOpenRecordBoxDestination());
  co_await opened;
}

Task<> GenericRewardProcess::ShowBoxCollection(Ref<TransactionStep> step, Setup setup) {
  co_await ShowUnseenCurrencyRewards(step->ParentTransaction.get());
  co_await ShowCardBoxes(UnseenChildren<GachaBoxTransactionStep>(*step), setup);
  rewarderHelper->SendTransactionStepSeenAudit(step.get());
}

Task<> GenericRewardProcess::ShowFeaturedSongs(Ref<TransactionStep> step, Setup) {
  const auto songs = UnseenChildren<SongAddedTransactionStep>(*step);
  std::vector<Ptr<config::BeatmapTemplate>> beatmaps;
  for (const auto& song : songs) beatmaps.push_back(song->Beatmap());
  rewarderHelper->SendTransactionStepsSeenAudit(songs);
  rewarderHelper->SendTransactionStepSeenAudit(step.get());
  return featuredSongOpener->ShowOpenFor(std::move(beatmaps), /*forceUnlockInteractions=*/false, /*gotoMainMenu=*/true);
}

Task<> GenericRewardProcess::ShowSong(Ref<SongAddedTransactionStep> step, Setup setup) {
  if (const config::GachaBoxVisual* box = step->GachaBoxVisual(); box && box->OpeningVisual)
    return gachaBoxOpener->ShowOpenForCoroutine(step, box->OpeningVisual, setup.PostOpenRecordBoxDestination());
  rewarderHelper->SendTransactionStepSeenAudit(step.get());
  return featuredSongOpener->ShowOpenFor({step->Beatmap()}, /*forceUnlockInteractions=*/false, /*gotoMainMenu=*/false);
}

// ---- Wishlist boxes

Task<> GenericRewardProcess::ShowWishlistBox(Ref<LikeSongsToOpenWishlistTransactionStep> step, Setup setup) {
  // A player who leaves the list too early is asked again. Otherwise the box would be lost.
  while (!likedBeatmaps->HasEnoughLikedSongsToOpen()) {
    if (likedBeatmaps->GetTotalRequiredLikedBeatmapsForBoxSlot() == 0) {
      rewarderHelper->SendTransactionStepSeenAudit(step.get());
      co_return Logger::ErrorCh(
          kChannel, kNothingLeftToLike,
          "LikeSongsToOpenWishlistTransactionStep - totalRequired to open box is 0 which means there are no more songs you can like");
    }
    // Otherwise the box stays closed and unseen.
    if (!co_await EnsureEnoughSongsLikedForWishlistBox(step->GachaBox(), setup)) co_return;
  }
  auto audit = New<commands::ContinueWithWishlistBoxOpen_VexorAudit>(step->StepTO->Root());
  audit->likeSongsToOpenWishlistTransactionStep = step->StepTO;
  const Ref<Transaction> opened = co_await vexorClient->ExecuteInTurn<Transaction>(audit);
  if (!opened) co_return;
  for (const Ref<TransactionStep>& each : TransactionSteps(opened->RawSteps())) co_await ShowRewardProcess(each, setup);
}

Task<bool> GenericRewardProcess::EnsureEnoughSongsLikedForWishlistBox(Ptr<model::GachaBoxTO> box, Setup setup) {
  const Ref<NotEnoughLikesForWishlistBoxDialog> dialog =
      co_await screenManager->GetScreen<NotEnoughLikesForWishlistBoxDialog>();
  if (!dialog) co_return false;
  Completion<> confirmed, wished;
  dialog->Setup(box.get(), Completes(confirmed), /*whenCancelled=*/{}, /*mayCancel=*/false);
  dialog->Enter();
  co_await confirmed;
  // In its default place, the list would lie behind a dialog that is still open.
  Ref<RectTransform> place = setup.OverridingParentTransform;
  if (!place && dialog && gameCanvas->HasOtherDialogsApartFrom(dialog.get()))
    place = As<RectTransform>(dialog->Placement()->Parent());
  ShowSongsToWishFor(*eventBus, place, Completes(wished));
  co_await wished;
  co_return true;
}

}  // namespace lumaro
