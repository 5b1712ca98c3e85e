#include "logic/boxes/commands/CampaignBoxCommands.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/boxes/BoxSteps.h"
#include "logic/boxes/GachaBoxSystem.h"
#include "logic/campaign/DeluxeBeatmaps.h"
#include "logic/campaign/LikedBeatmapsSystem.h"
#include "logic/gates/HardGates.h"
#include "logic/milestones/StarMilestoneGachaBoxSystem.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/transactions/UserTransactions.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

template <class TAudit>
VexorResult CampaignBoxCommand<TAudit>::CheckBox(const Slot* slot, std::string_view action) const {
  if (!slot) return VexorResult::CreateFail(ErrorCodes::NullObject, "Slot template is null.");
  const model::GachaBoxTO* box = boxes->GetGachaBox(*slot);
  if (!box || !box->box())
    return VexorResult::CreateFail(
        ErrorCodes::CampaignBox_InvalidState,
        Concat("Trying to ", action, " of campaign gacha box slot that doesn't have a valid BoxTO - ", slot->id));
  if (!gachaBoxes->HasSongToGiveFrom(*box, slot))
    return VexorResult::CreateFail(
        ErrorCodes::CampaignBox_NoSongsLeft, Concat("No more songs left to give in current venue - ", slot->id));
  return boxes->CanClaimGachaBoxSlot(*slot).CreateVexorResult();
}

template <class TAudit>
VexorResult CampaignBoxCommand<TAudit>::PayAndOpen(const Slot& slot, const AmountToSkipResult& price,
                                                   Transaction& transaction, Ref<VexorAnalyticEvent> purchase) const {
  if (!currencies->TryDecrease(price.Currency, price.Amount, &transaction))
    return VexorResult::CreateFail(ErrorCodes::CanNotAfford, "Can't afford campaign gacha box skip cost.");
  if (analytics->Enabled) analytics->Track(purchase);
  if (VexorResult opened = boxes->Cmd_ClaimGachaBoxSlot(slot, &transaction).CreateVexorResult(); !opened.IsSuccessful())
    return opened;
  if (TimeSpan pass = boxes->GetHardGatePassTimeForUnlockingTime(price.DurationToSkip); pass > TimeSpan()) {
    auto reward = New<config::HardGatePassRewardTemplate>(slot.Root());
    reward->set_duration(pass);
    hardGates->Cmd_ConsumeHardGatePassReward(*reward, transaction, nullptr);
  }
  return VexorResult::CreateSuccess();
}

VexorResult StartCountdownOnCampaignGachaBox_VexorAuditCmd::Execute(
    const commands::StartCountdownOnCampaignGachaBox_VexorAudit& audit) {
  const Slot* slot = audit.slotTemplate();
  if (!slot) return VexorResult::CreateFail(ErrorCodes::NullObject, "Slot template is null.");
  if (!boxes->CanCountdownBegin(*slot, audit.timestamp()))
    return VexorResult::CreateFail(ErrorCodes::CampaignBox_NotReadyToCountdown, "Slot not ready to countdown yet.");
  Ptr<model::GachaBoxTO> box = boxes->GetGachaBox(*slot);
  config::GachaBoxTemplate* kind = box ? box->box() : nullptr;
  if (BoxTests::TestIsWishlistBox(kind) && !likedBeatmaps->HasEnoughLikedSongsToOpen())
    return VexorResult::CreateFail(
        ErrorCodes::NotEnoughLikedSongs, Concat("Not enough liked beatmaps to open box - ", kind->idLabel));
  if (!boxes->Cmd_BeginCountdown(*slot))
    return VexorResult::CreateFail(ErrorCodes::CampaignBox_CountdownNotBegun, "Begin countdown failed.");
  starMilestoneBoxes->Cmd_CheckExistingBoxesAreValid();
  events->Dispatch(CampaignGachaBoxSlotStartedUnlockingEvent{audit.slotTemplate(), kind});
  return VexorResult::CreateSuccess();
}

VexorResult OpenCampaignGachaBox_VexorAuditCmd::Execute(const commands::OpenCampaignGachaBox_VexorAudit& audit) {
  const Slot* slot = audit.slotTemplate();
  if (!slot) return VexorResult::CreateFail(ErrorCodes::NullObject, "Slot template is null.");
  SlotStatus status = boxes->GetSlotStatus(*slot, audit.timestamp());
  if (status != SlotStatus::Claimable) {
    static constexpr const char* kNames[] = {
        "Claimable", "SlotTemplateIdNotFound", "SlotNotCountingDown", "SlotCountdownNotFinished"};
    std::string text =
        Concat("Trying to claim campaign box in invalid state.  Slot: ", slot->id, ", Reason: ", kNames[int(status)]);
    if (status == SlotStatus::SlotCountdownNotFinished)
      text += Concat(
          ", CurrentTime: ", audit.timestamp().ToString(), ", StartTime: ",
          boxes->GetCountdownStartTime(*slot).ToString(), ", EndTime: ", boxes->GetCountdownEndTime(*slot).ToString());
    return VexorResult::CreateFail(ErrorCodes::CampaignBox_InvalidState, text);
  }
  if (VexorResult valid = CheckBox(slot, "begin countdown"); !valid.IsSuccessful()) return valid;

  Ptr<model::GachaBoxTO> box = boxes->GetGachaBox(*slot);
  config::GachaBoxTemplate* kind = box->box();
  if (analytics->Enabled) Track(*slot, *kind);
  if (VexorResult opened = boxes->Cmd_ClaimGachaBoxSlot(*slot, nullptr).CreateVexorResult(); !opened.IsSuccessful())
    return opened;

  // A beginner who cannot choose songs yet plays what came out of the box.
  bool canChooseSongs =
      !gameConfig->FtueConfig || requirements->IsRequirementsMet(gameConfig->FtueConfig->songCollectionUnlockedReq());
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
  analytics->Track(event);
}

VexorResult SkipOpeningOfCampaignGachaBox_VexorAuditCmd::Execute(
    const commands::SkipOpeningOfCampaignGachaBox_VexorAudit& audit) {
  const Slot* slot = audit.slotTemplate();
  DateTime now = audit.timestamp();
  auto when = [&] { return Concat(now.ToString(), ", ticks:", now.Ticks()); };
  if (VexorResult valid = CheckBox(slot, "skip"); !valid.IsSuccessful()) return valid;
  if (!boxes->IsCountingDownWithSkipThresholdWindow(*slot, now))
    return VexorResult::CreateFail(
        ErrorCodes::CampaignBox_CantSkip,
        Concat("Not in the counting down state, therefore cannot skip. Audit timestamp: ", when()));
  if (!boxes->IsFirstInCountingDownQueue(*slot, now))
    return VexorResult::CreateFail(
        ErrorCodes::CampaignBox_CantSkip,
        Concat("Not first in the countdown queue, therefore cannot skip. Audit timestamp: ", when()));
  AmountToSkipResult price;
  if (boxes->IsCountingDown(*slot, now)) price = boxes->GetAmountToSkip(*slot, now);
  else price.Currency = boxes->GetCurrencyToSkip();

  Ptr<model::GachaBoxTO> box = boxes->GetGachaBox(*slot);
  config::GachaBoxTemplate* kind = box->box();
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::CampaignGachaBox);
  transaction->Analytics_RewardSourceString = kind->idLabel;
  auto purchase = boxes->GenerateAnalyticsEventForSkipOpening(price.Amount, *slot, kind);
  if (VexorResult opened = PayAndOpen(*slot, price, *transaction, purchase); !opened.IsSuccessful()) return opened;
  if (auto payments = transaction->FindStepsForType<CurrencyTransactionStep>(YesNoAny::No); !payments.empty())
    payments[0]->Cmd_SetSeen(*events);  // the price stood on the button
  if (boxes->IsAutoQueueEnabled()) boxes->Cmd_SkipTimeForOtherCampaignBoxes(*slot, price.DurationToSkip);
  events->Dispatch(CampaignGachaBoxSlotOpenEvent{
      audit.slotTemplate(), kind, /*WasSkipped=*/true, AuditHelpers::GetBalanceChanges(transaction.get())});
  transaction->Complete();
  return VexorResult::CreateSuccess();
}

static const char* NameOf(CampaignGachaBoxesSystem::AmountToSkipStatus status) {
  static constexpr const char* kNames[] = {
      "Success", "FailedNullSlot", "FailedNotCountingDown", "FailedCountdownFinished", "FailedIsCountingDown"};
  return kNames[int(status)];
}

VexorResult PayToForceOpenCampaignGachaBox_VexorAuditCmd::Execute(
    const commands::PayToForceOpenCampaignGachaBox_VexorAudit& audit) {
  const Slot* slot = audit.slotTemplate();
  if (VexorResult valid = CheckBox(slot, "skip"); !valid.IsSuccessful()) return valid;
  if (boxes->IsCountingDown(*slot, audit.timestamp()))
    return VexorResult::CreateFail(
        ErrorCodes::CampaignBox_CantSkip, "This box is counting down, therefore cannot force open.");
  AmountToSkipResult price = boxes->GetAmountToForceOpen(*slot);
  if (!price.IsSuccess())
    return VexorResult::CreateFail(
        ErrorCodes::CampaignBox_CantSkip,
        Concat("Skip failed due to the skip amount calculation. Status:", NameOf(price.Status)));

  Ptr<model::GachaBoxTO> box = boxes->GetGachaBox(*slot);
  config::GachaBoxTemplate* kind = box->box();
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::CampaignGachaBox);
  transaction->Analytics_RewardSourceString = kind->idLabel;
  auto purchase = currencies->CreatePurchaseAnalytic("forceOpen", price.Currency, price.Amount);
  purchase->Add(Concat(AnalyticsNames::RecordBox_Slot_Prefix, slot->id), kind->idLabel);
  if (VexorResult opened = PayAndOpen(*slot, price, *transaction, purchase); !opened.IsSuccessful()) return opened;
  transaction->Complete();
  events->Dispatch(CampaignGachaBoxSlotForceOpenedEvent{
      audit.slotTemplate(), kind, AuditHelpers::GetBalanceChanges(transaction.get()), price.Amount});
  return VexorResult::CreateSuccess();
}

VexorResult ContinueWithWishlistBoxOpen_VexorAuditCmd::Execute(
    const commands::ContinueWithWishlistBoxOpen_VexorAudit& audit) {
  const auto fail = [](int code, const char* why) {
    return VexorResult::CreateFail(code, Concat("ContinueWithWishlistBoxOpen TransactionStep ", why));
  };
  if (!audit.likeSongsToOpenWishlistTransactionStep)
    return VexorResult::CreateFail(ErrorCodes::Wishlist_NoStep, "Null TransactionStep");
  TransactionStep* found = transactions->FindStepByUid(audit.likeSongsToOpenWishlistTransactionStep->uid);
  if (!found) return fail(ErrorCodes::Wishlist_StepNotInProfile, "not in profile");
  if (found->Seen()) return fail(ErrorCodes::Wishlist_StepIsSeen, "in profile is seen");
  Ref<LikeSongsToOpenWishlistTransactionStep> step = dynamic_cast<LikeSongsToOpenWishlistTransactionStep*>(found);
  if (!step) return fail(ErrorCodes::Wishlist_StepOfWrongType, "in profile is wrong type");
  if (!step->GachaBox()) return fail(ErrorCodes::Wishlist_StepWithoutBox, "in profile has null box");
  if (!step->GachaBox()->box()) return fail(ErrorCodes::Wishlist_BoxOfUnknownKind, "in profile has null box template");
  Ref<Transaction> parent = step->ParentTransaction.get();
  if (!parent) return fail(ErrorCodes::Wishlist_StepWithoutTransaction, "in profile has no parent");

  transactions->MarkTransactionStepSeen(*step);
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(parent->Source());
  transaction->Analytics_RewardSourceString = parent->Analytics_RewardSourceString;
  auto reward = New<config::GachaBoxRewardTemplate>(gameConfig->Root());
  reward->set_GachaBox(step->GachaBox()->box());
  rewardSystem->AddRewardFromTemplate(reward.get(), transaction.get());
  transaction->Complete();
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
