/*
 * Starts, opens and skips the countdown boxes of campaign slots, and gives a wishlist box once its
 * pending step is continued. The commands check the slot and its box first, because the later
 * steps dereference both. A box whose countdown is over opens without a payment, whereas skipping
 * and forcing pay within a transaction and then share the same early opening. Each command reads
 * the kind of the box before it changes the slot, since analytics and events need it afterwards.
 */
#include "logic/campaign/commands/CampaignBoxCommands.h"

#include "logic/analytics/AnalyticsUtils.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/campaign/milestones/StarMilestoneGachaBoxSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/Require.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantorAnalyticsConfig.h"

namespace lumaro::logic {

static constexpr const char* kNoBoxToSkip =
    "Trying to skip of campaign gacha box slot that doesn't have a valid BoxTO - ";

// Once this returns, callers may dereference the slot, its box and the kind of the box. The slot
// must come first, as the error text for the box uses its id.
template <class TAudit> void CampaignBoxCommand<TAudit>::CheckHasBox(const Slot* slot, const char* errorText) const {
  Require(slot, ErrorCodes::NullObject, "Slot template is null.");
  const model::GachaBoxTO* box = boxes->GetGachaBox(*slot);
  Require(box && box->box(), ErrorCodes::CampaignBox_InvalidState, errorText, slot->id);
}

template <class TAudit> VexorResult CampaignBoxCommand<TAudit>::CheckCanOpen(const Slot& slot) const {
  // An empty box stops the command right here, while the result of the second check goes back to
  // the caller, who has to pass it to Require.
  Require(boxes->HasContent(slot), ErrorCodes::CampaignBox_NoSongsLeft,
          "No more songs left to give in current venue - ", slot.id);
  return boxes->CanClaimGachaBoxSlot(slot).CreateVexorResult();
}

template <class TAudit> VexorResult CampaignBoxCommand<TAudit>::Pay(
    const AmountToSkipResult& price, Transaction& transaction) const {
  // The decrease is recorded in the given transaction, where the callers later find the payment
  // among the balance changes.
  if (currencies->TryDecrease(price.Currency, price.Amount, &transaction)) return VexorResult::CreateSuccess();
  return VexorResult::CreateFail(ErrorCodes::CanNotAfford, "Can't afford campaign gacha box skip cost.");
}

template <class TAudit> VexorResult CampaignBoxCommand<TAudit>::OpenEarly(
    const Slot& slot, TimeSpan skipped, Transaction& transaction) const {
  // Claims within the transaction that holds the payment. If the claim fails, the function returns
  // before any pass is given.
  const VexorResult opened = boxes->Cmd_ClaimGachaBoxSlot(slot, &transaction).CreateVexorResult();
  if (!opened.IsSuccessful()) return opened;
  // The skipped time can also earn time at a hard gate. A result of zero or less gives no pass.
  if (TimeSpan pass = boxes->GetHardGatePassTimeForUnlockingTime(skipped); pass > TimeSpan()) {
    // The duration depends on the skipped time, so the reward is built on the spot instead of
    // being taken from the configuration.
    auto reward = New<config::HardGatePassRewardTemplate>(slot.Root());
    reward->set_duration(pass);
    hardGates->Cmd_ConsumeHardGatePassReward(*reward, transaction, nullptr);
  }
  return VexorResult::CreateSuccess();
}

VexorResult StartCountdownOnCampaignGachaBox_VexorAuditCmd::Execute(
    const commands::StartCountdownOnCampaignGachaBox_VexorAudit& audit) {
  const Slot* slot = audit.slotTemplate();
  Require(slot, ErrorCodes::NullObject, "Slot template is null.");
  Require(boxes->CanCountdownBegin(*slot, audit.timestamp()), ErrorCodes::CampaignBox_NotReadyToCountdown,
          "Slot not ready to countdown yet.");
  // The box may be null here, so its kind may be as well. The error text then gets an empty label
  // and the event a null kind.
  Ptr<model::GachaBoxTO> box = boxes->GetGachaBox(*slot);
  config::GachaBoxTemplate* kind = box ? box->box() : nullptr;
  Require(!boxes->HasWishlistBoxWithoutEnoughLikes(*slot), ErrorCodes::NotEnoughLikedSongs,
          "Not enough liked beatmaps to open box - ", kind ? kind->idLabel : "");
  // The command can still fail here after all earlier checks, and then neither the milestone check
  // nor the event follows.
  Require(boxes->Cmd_BeginCountdown(*slot), ErrorCodes::CampaignBox_CountdownNotBegun, "Begin countdown failed.");
  starMilestoneBoxes->Cmd_CheckExistingBoxesAreValid();
  events->Dispatch(CampaignGachaBoxSlotStartedUnlockingEvent{audit.slotTemplate(), kind});
  return VexorResult::CreateSuccess();
}

VexorResult OpenCampaignGachaBox_VexorAuditCmd::Execute(const commands::OpenCampaignGachaBox_VexorAudit& audit) {
  const Slot* slot = audit.slotTemplate();
  Require(slot, ErrorCodes::NullObject, "Slot template is null.");
  SlotStatus status = boxes->GetSlotStatus(*slot, audit.timestamp());
  if (status != SlotStatus::Claimable) {
    // The status is used as an index, so the names must stay in the order of the enum, and a new
    // status needs a name here.
    static constexpr const char* kNames[] = {
        "Claimable", "SlotTemplateIdNotFound", "SlotNotCountingDown", "SlotCountdownNotFinished"};
    std::string text =
        Concat("Trying to claim campaign box in invalid state.  Slot: ", slot->id, ", Reason: ", kNames[int(status)]);
    // The times are added only if the countdown is still running, to show how far the audit was
    // from the end.
    if (status == SlotStatus::SlotCountdownNotFinished)
      text += Concat(
          ", CurrentTime: ", audit.timestamp().ToString(), ", StartTime: ",
          boxes->GetCountdownStartTime(*slot).ToString(), ", EndTime: ", boxes->GetCountdownEndTime(*slot).ToString());
    return VexorResult::CreateFail(ErrorCodes::CampaignBox_InvalidState, text);
  }
  const char* noBox = "Trying to begin countdown of campaign gacha box slot that doesn't have a valid BoxTO - ";
  CheckHasBox(slot, noBox);
  // Require also takes a result and stops the command if that is a failure.
  Require(CheckCanOpen(*slot));

  // Taken before the claim, because the song selection and the event below still need the box and
  // its kind.
  Ptr<model::GachaBoxTO> box = boxes->GetGachaBox(*slot);
  config::GachaBoxTemplate* kind = box->box();
  // Tracking comes before the claim, as it reads the countdown of the slot and the ids of the
  // current boxes.
  if (analytics->Enabled) Track(*slot, *kind);
  // Nothing is paid for a finished countdown, so there is no transaction to pass.
  Require(boxes->Cmd_ClaimGachaBoxSlot(*slot, nullptr).CreateVexorResult());

  // If a new player cannot choose songs yet, the song from the box is selected.
  bool canChooseSongs =
      !gameConfig->FtueConfig || requirements->IsRequirementsMet(gameConfig->FtueConfig->songCollectionUnlockedReq());
  // Of several songs, the last one is selected. Without FTUE settings, the player counts as able
  // to choose and keeps the current selection.
  if (!canChooseSongs && BoxTests::HasSongs(box.get()))
    frontend->SetSelectedBeatmap(box->beatmapSelection->beatmaps().back());
  events->Dispatch(CampaignGachaBoxSlotOpenEvent{audit.slotTemplate(), kind, /*WasSkipped=*/false, {}});
  return VexorResult::CreateSuccess();
}

void OpenCampaignGachaBox_VexorAuditCmd::Track(const Slot& slot, const config::GachaBoxTemplate& box) const {
  auto event = New<VexorAnalyticEvent>(AnalyticsNames::CollectEvent);
  event->Add(AnalyticsNames::RewardSource, "CampaignGachaBox")
      .Add(AnalyticsNames::Item, box.idLabel)
      .Add(AnalyticsNames::ItemQuantity, 1);
  event->Add(AnalyticsNames::RecordBox_EndTime, boxes->GetCountdownEndTime(slot).UnixMilliseconds());
  boxes->AddBoxIdsIntoAnalytic(*event);
  deluxeBeatmaps->PopulateCollectAnalytics(*event);
  adTotaliser->AddAdTotaliserAnalytics(*event);
  analytics->Track(event);

  // The flag affects only the extra test event; the collect event has already gone out.
  if (!featureFlags->SendNextGenAnalyticsTestEvent()) return;
  auto attributes = AnalyticsUtils::CreateTestEventAttributes(gameConfig->Root(), /*fromServer=*/true);
  attributes->filledInt = 1;
  analytics->Track(AnalyticsNames::testNextGenStructureEvent, attributes);
}

VexorResult SkipOpeningOfCampaignGachaBox_VexorAuditCmd::Execute(
    const commands::SkipOpeningOfCampaignGachaBox_VexorAudit& audit) {
  const Slot* slot = audit.slotTemplate();
  DateTime now = audit.timestamp();
  const std::string when = Concat(now.ToString(), ", ticks:", now.Ticks());
  CheckHasBox(slot, kNoBoxToSkip);
  // This window is wider than the countdown itself: a box can pass here although its countdown has
  // just ended, and the skip is then free.
  Require(boxes->IsCountingDownWithSkipThresholdWindow(*slot, now), ErrorCodes::CampaignBox_CantSkip,
          "Not in the counting down state, therefore cannot skip. Audit timestamp: ", when);
  Require(boxes->IsFirstInCountingDownQueue(*slot, now), ErrorCodes::CampaignBox_CantSkip,
          "Not first in the countdown queue, therefore cannot skip. Audit timestamp: ", when);
  const bool isCountingDown = boxes->IsCountingDown(*slot, now);
  // The threshold is logged as true because the check above has already required it.
  Logger::LogCh(kCampaignBoxesChannel, "Progressing with skip. isCountingDown =", isCountingDown,
                ", isCountingDownWithSkipThreshold =", true, ", shouldPaySkipCost =", isCountingDown,
                ", audit.timestamp.ticks:", now.Ticks());
  // While the countdown runs, the price and the skipped time come from the calculation. Otherwise
  // only the currency is filled in, and the amount and duration keep their defaults.
  const AmountToSkipResult price =
      isCountingDown ? boxes->GetAmountToSkip(*slot, now) : AmountToSkipResult{.Currency = boxes->GetCurrencyToSkip()};
  // Must come before the payment, so that the player is not charged for a box that is empty or
  // cannot be claimed.
  Require(CheckCanOpen(*slot));

  config::GachaBoxTemplate* kind = boxes->GetGachaBox(*slot)->box();
  // The source and its label are set before the payment adds the first step.
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::CampaignGachaBox);
  transaction->Analytics_RewardSourceString = kind->idLabel;
  Require(Pay(price, *transaction));
  // The button has already shown the price. So far, the payment is the only step. A free skip has none.
  for (auto* payment : transaction->FindStepsForType<CurrencyTransactionStep>()) payment->Cmd_SetSeen(*events);
  if (analytics->Enabled) analytics->Track(boxes->GenerateAnalyticsEventForSkipOpening(price.Amount, *slot, kind));
  Logger::LogCh(kCampaignBoxesChannel, "Skipping box:", slot->idLabel,
                ", using currency:", price.Currency ? price.Currency->idLabel : "", ", amount:", price.Amount);

  // Adds its steps after the payment has been marked as seen, so the loop above does not touch
  // what the box gives.
  Require(OpenEarly(*slot, price.DurationToSkip, *transaction));
  // With the auto queue, the time skipped for this box is applied to the other boxes as well.
  if (boxes->IsAutoQueueEnabled()) boxes->Cmd_SkipTimeForOtherCampaignBoxes(*slot, price.DurationToSkip);
  // The balance changes are collected after the opening, so they cover the payment and whatever
  // the opening added to the transaction. The event goes out before the transaction completes.
  events->Dispatch(CampaignGachaBoxSlotOpenEvent{
      audit.slotTemplate(), kind, /*WasSkipped=*/true, AuditHelpers::GetBalanceChanges(transaction.get())});
  transaction->Complete();
  return VexorResult::CreateSuccess();
}

// Like the slot status names, these depend on the order of the enum.
static const char* NameOf(CampaignGachaBoxesSystem::AmountToSkipStatus status) {
  static constexpr const char* kNames[] = {
      "Success", "FailedNullSlot", "FailedNotCountingDown", "FailedCountdownFinished", "FailedIsCountingDown"};
  return kNames[int(status)];
}

VexorResult PayToForceOpenCampaignGachaBox_VexorAuditCmd::Execute(
    const commands::PayToForceOpenCampaignGachaBox_VexorAudit& audit) {
  const Slot* slot = audit.slotTemplate();
  CheckHasBox(slot, kNoBoxToSkip);
  // The opposite condition to a skip: a running countdown belongs to the skip command, with its
  // own price. There is no check of the queue here.
  Require(!boxes->IsCountingDown(*slot, audit.timestamp()), ErrorCodes::CampaignBox_CantSkip,
          "This box is counting down, therefore cannot force open.");
  Require(CheckCanOpen(*slot));
  AmountToSkipResult price = boxes->GetAmountToForceOpen(*slot);
  // The status is checked before the payment, because the amount and currency count only if the
  // calculation has succeeded.
  Require(price.IsSuccess(), ErrorCodes::CampaignBox_CantSkip,
          "Skip failed due to the skip amount calculation. Status:", NameOf(price.Status));

  Ptr<model::GachaBoxTO> box = boxes->GetGachaBox(*slot);
  config::GachaBoxTemplate* kind = box->box();
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::CampaignGachaBox);
  transaction->Analytics_RewardSourceString = kind->idLabel;
  Require(Pay(price, *transaction));
  Logger::LogCh(kCampaignBoxesChannel, "Force skipping box:", slot->idLabel,
                ", using currency:", price.Currency ? price.Currency->idLabel : "", ", amount:", price.Amount);
  if (analytics->Enabled) {
    auto purchase = currencies->CreatePurchaseAnalytic("forceOpen", price.Currency, price.Amount);
    // The key consists of the prefix and the slot id, so the event tells which slot held which
    // kind of box.
    purchase->Add(Concat(AnalyticsNames::RecordBox_Slot_Prefix, slot->id), kind->idLabel);
    analytics->Track(purchase);
  }
  // The duration from the price decides whether a hard gate pass comes with the box, just as for a
  // skip.
  Require(OpenEarly(*slot, price.DurationToSkip, *transaction));
  transaction->Complete();
  // Unlike the skip, this completes the transaction before the event. The event holds the price
  // separately, since the balance changes may also include other steps.
  events->Dispatch(CampaignGachaBoxSlotForceOpenedEvent{
      audit.slotTemplate(), kind, AuditHelpers::GetBalanceChanges(transaction.get()), price.Amount});
  return VexorResult::CreateSuccess();
}

VexorResult ContinueWithWishlistBoxOpen_VexorAuditCmd::Execute(
    const commands::ContinueWithWishlistBoxOpen_VexorAudit& audit) {
  // Puts the same prefix before each reason, so the texts below only continue the sentence.
  const auto fail = [](int code, const char* why) {
    return VexorResult::CreateFail(code, Concat("ContinueWithWishlistBoxOpen TransactionStep ", why));
  };
  Require(audit.likeSongsToOpenWishlistTransactionStep, ErrorCodes::Wishlist_NoStep, "Null TransactionStep");
  // The sent step supplies just its uid. Everything after this reads the step found in the
  // profile, so a differing copy from the device has no effect on the reward.
  TransactionStep* found = transactions->FindStepByUid(audit.likeSongsToOpenWishlistTransactionStep->uid);
  if (!found) return fail(ErrorCodes::Wishlist_StepNotInProfile, "not in profile");
  // This keeps the box from being given twice: the step is marked as seen below, and a repeated
  // command ends here.
  if (found->Seen()) return fail(ErrorCodes::Wishlist_StepIsSeen, "in profile is seen");
  // The cast gives null for a step of another type, which the next line reports.
  Ref<LikeSongsToOpenWishlistTransactionStep> step = dynamic_cast<LikeSongsToOpenWishlistTransactionStep*>(found);
  if (!step) return fail(ErrorCodes::Wishlist_StepOfWrongType, "in profile is wrong type");
  if (!step->GachaBox()) return fail(ErrorCodes::Wishlist_StepWithoutBox, "in profile has null box");
  if (!step->GachaBox()->box()) return fail(ErrorCodes::Wishlist_BoxOfUnknownKind, "in profile has null box template");
  // The reference keeps the parent at hand for its source and label, which are read after the step
  // has been marked as seen.
  Ref<Transaction> parent = step->ParentTransaction.get();
  if (!parent) return fail(ErrorCodes::Wishlist_StepWithoutTransaction, "in profile has no parent");

  transactions->MarkTransactionStepSeen(*step);
  // The new transaction takes over the source and label of the first one, so the box is still
  // attributed to where it came from.
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(parent->Source());
  transaction->Analytics_RewardSourceString = parent->Analytics_RewardSourceString;
  // Wraps the kind of the box in a reward, so that it is given through the reward system like
  // other rewards.
  auto reward = New<config::GachaBoxRewardTemplate>(gameConfig->Root());
  reward->set_GachaBox(step->GachaBox()->box());
  rewardSystem->AddRewardFromTemplate(reward.get(), transaction.get());
  transaction->Complete();
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
