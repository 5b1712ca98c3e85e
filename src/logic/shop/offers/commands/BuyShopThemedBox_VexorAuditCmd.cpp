/*
 * Handles the purchase of a themed box. It accepts only a box that the shop system offers at the
 * moment and that still has songs to win. Then it describes the box to SongBoxSale, which takes
 * the price, opens the box and refreshes the shop.
 */
#include "logic/shop/offers/commands/BuyShopThemedBox_VexorAuditCmd.h"

#include "logic/campaign/songs/BeatmapFilterSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/Require.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/requirements/Requirements.h"
#include "logic/shop/offers/SongBoxSale.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/TimeCycleUtils.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"

namespace lumaro::logic {

VexorResult BuyShopThemedBox_VexorAuditCmd::Execute(const commands::BuyShopThemedBox_VexorAudit& audit) {
  const config::ShopThemedBoxTemplate* box = audit.themeBox();
  Require(box, ErrorCodes::ShopThemedBoxes_NoBox, "Null themeBox in audit.");
  Ref<ThemedBoxShopItem> offer;
  std::string offered;
  for (const Ref<ThemedBoxShopItem>& item : boxes->GetShopItemsNow()) {
    // The loop goes on after a match, because it also collects the labels of all offered boxes for
    // the error message.
    if (item->Template.get() == box) offer = item;
    offered += (offered.empty() ? "" : ", ") + item->Template->idLabel;
  }
  Require(offer, ErrorCodes::ShopThemedBoxes_NotOffered, "ThemedBox ", box->idLabel, " is not eligible at time ",
          audit.timestamp().ToString(), ". Eligible bundles: ", offered);
  // The sale draws from this list, so owned and reserved songs are left out of the box.
  std::vector<config::BeatmapTemplate*> songs = boxes->GetEligibleBeatmapsInBundle(*box);
  Require(!songs.empty(), ErrorCodes::ShopThemedBoxes_NoMatches, "Nothing matched in filter to reward.");

  // Without a currency the price becomes 0 as well: a cost of 50 with no currency makes the box
  // free instead of failing the payment.
  config::CurrencyDefinition* currency = box->cost ? box->cost->currency() : nullptr;
  return sale->Cmd_Buy(
      {.UniqueShopId = offer->UniqueShopId(),
       .Name = Concat("theme-box-", box->id, "-", box->idLabel),
       .Visual = box->boxVisual() ? box->boxVisual()->OpeningVisual : nullptr,
       .Songs = songs,
       .Count = box->pickCount,
       .Weight = SongSelectionWeightingUtils::gacha,
       .ExtraRewards = box->extraRewards,
       .Currency = currency,
       .Price = currency ? box->cost->amount : 0,
       .Source = RewardSource::ShopThemedBox,
       .SecondSeed = 0,
       .NameInErrors = "ThemedBox"},
      ErrorCodes::ShopThemedBoxes_CanNotAfford, audit.timestamp());
}

}  // namespace lumaro::logic
