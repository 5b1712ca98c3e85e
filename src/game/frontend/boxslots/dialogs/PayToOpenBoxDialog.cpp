#include "game/frontend/boxslots/dialogs/PayToOpenBoxDialog.h"

#include "game/app/GameObjectUtils.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/text/Lang.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/platform/VexorTime.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

using Status = logic::CampaignGachaBoxesSystem::AmountToSkipStatus;

DateTime PayToOpenBoxDialog::Now() const { return vexorTime->ExecutionTimestamp(); }

void PayToOpenBoxDialog::Setup(const Ptr<config::CampaignGachaBoxSlotTemplate>& slot, Callback<> onSkipConfirmed) {
  slotTemplate = slot;
  shown.reset();
  canBePaidFor = CanBePaidFor();
  CampaignGachaBoxDialog::Setup(campaignGachaBoxesSystem->GetGachaBox(*slot), std::move(onSkipConfirmed));
  ShowPrice();
}

void PayToOpenBoxDialog::ShowPrice() {
  if (!slotTemplate || confirmed) return;
  const Price price = GetPrice();
  confirmationButton->SetInteractable(
      canBePaidFor && (price.IsSuccess() || price.Status == Status::FailedCountdownFinished));
  const int amount = price.IsSuccess() ? price.Amount : 0;
  const TimeSpan passTime = campaignGachaBoxesSystem->GetHardGatePassTimeForUnlockingTime(price.DurationToSkip);
  if (const std::pair now(amount, passTime); std::exchange(shown, now) == now) return;
  if (amount > 0) cost->Initialise(logic::CurrencyAmounts::Create(*price.Currency, amount));
  else if (price.Status == Status::FailedCountdownFinished) cost->SetLocalisedPrice(Lang::Tran("box-dialog-open"));
  else cost->SetAsFree();

  SetActiveIfExists(hardGatePass, passTime > TimeSpan());
  if (hardGatePassTime) hardGatePassTime->Initialise(passTime);
}

void PayToOpenBoxDialog::OnConfirmPressed() {
  const Price price = GetPrice();
  if (price.Status == Status::FailedCountdownFinished) {
    Logger::LogCh("CampaignGachaBoxes", "The countdown was already finished. Asking to close now.");
    return ConfirmAndClose();
  }
  if (price.IsSuccess()) RunToTheEnd(ConfirmIfAffordable());
}

Task<> PayToOpenBoxDialog::ConfirmIfAffordable() {
  const auto answer = co_await buyingHelper->CanAffordOrShowDialog(cost->currencyAmountTO(), TrafficSource());
  if (answer != BuyingHelper::PurchaseResult::Success) co_return;
  const char* what = TrafficSource() == IAPTrafficSource::SkipBoxUnlock ? "skip" : "force open";
  Logger::LogCh("CampaignGachaBoxes", Concat("Could afford ", what, ". Asking to close now."));
  ConfirmAndClose();
}

}  // namespace lumaro
