/*
 * Sells a song box and opens it within one transaction. The price is taken first, then songs are
 * drawn without repetition and unlocked, and extra rewards are added. Give returns the templates
 * of what it handed out, which Cmd_Buy passes on in the purchase event. The shop is refreshed
 * after the transaction is complete.
 */
#include "logic/shop/offers/SongBoxSale.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/profile/UserRandoms.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/purchases/commands/PurchaseCommands.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

VexorResult SongBoxSale::Cmd_Buy(const SoldSongBox& box, int cantAfford, DateTime when) {
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(box.Source);
  // A price of zero or less skips the charge, so a free box needs no currency. A failed payment
  // returns before any song or reward is given.
  if (box.Price > 0 && !currencies->TryDecrease(box.Currency, box.Price, transaction.get()))
    return VexorResult::CreateFail(
        cantAfford, Concat("Can not afford to buy ", box.NameInErrors.value_or(box.Name), ", cost ", box.Price,
                           ". owned ", currencies->GetActualValue(box.Currency)));
  auto given = Give(box, *transaction);
  if (analytics->Enabled) {
    auto event = currencies->CreatePurchaseAnalytic(box.Name, box.Currency, box.Price);
    currencies->AddCommonCurrenciesToAnalyticEvent(*event);
    analytics->Track(event);
  }
  // The balance changes are read after Give, so they can cover the rewards as well as the price.
  // Listeners receive the transaction before it is completed.
  events->Dispatch(BuyShopItemCompleteEventV2{
      box.UniqueShopId,
      /*IsIAP=*/false,
      AuditHelpers::GetBalanceChanges(transaction.get()),
      {},
      given,
      transaction,
      box.Source});
  transaction->Analytics_RewardSourceString = "Shop";
  transaction->SetCustomAnalyticSourceForType(TypeOf<SongAddedTransactionStep>(), box.Name);
  transaction->SetCustomAnalyticSourceForType(TypeOf<CurrencyTransactionStep>(), box.Name);
  transaction->Analytics_AddBalances = true;
  // The flag has to be set before Cmd_RefreshShop, or offers that depend on it would be refreshed
  // with its old value.
  ftueFlags->SetFlag(box.FlagToSet);
  transaction->Complete();
  shop->Cmd_RefreshShop(when);
  return VexorResult::CreateSuccess();
}

std::vector<Ptr<config::BaseRewardTemplate>> SongBoxSale::Give(const SoldSongBox& box, Transaction& transaction) {
  auto step = New<GenericBoxTransactionStep>(gameConfig->Root(), box.Visual);
  step->ItemId = box.Name;
  transaction.AddStep(step);
  std::vector<Ptr<config::BaseRewardTemplate>> given;
  std::vector<config::BeatmapTemplate*> songs = box.Songs;
  VexorRandom random(randoms->GetNextRandomGachaSeed(), box.SecondSeed);
  // The draw ends early when the songs run out: with Count 3 and two songs, both are given and the
  // loop stops.
  for (int left = box.Count; left > 0 && !songs.empty(); --left) {
    config::BeatmapTemplate* song =
        box.Weight ? SongSelectionWeightingUtils::ChooseWeightedTemplate(songs, box.Weight, random)
                   : songs[std::size_t(random.Range(0, int(songs.size())))];
    // The weighted choice can end without a song, which also ends the draw.
    if (!song) break;
    // Removing the song from the local copy keeps it from being drawn twice. The list in the box
    // stays as it was.
    std::erase(songs, song);
    unlockSong->Cmd_UnlockSong(*song, config::BeatmapRewardSource::ShopRecordBox, &transaction, step.get());
    auto reward = New<config::BeatmapRewardTemplate>(gameConfig->Root());
    reward->Beatmap_id = song->id;
    given.push_back(reward);
  }
  for (config::BaseRewardTemplate& extra : box.ExtraRewards) {
    rewardSystem->AddRewardFromTemplate(&extra, &transaction);
    given.push_back(&extra);
  }
  return given;
}

}  // namespace lumaro::logic
