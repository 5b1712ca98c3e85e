#include "game/frontend/events/leaderboard/SongLeaderboardEvent_BuySongDialog.h"

#include "game/frontend/events/EventPurchases.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/text/SwayLang.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/theme/Face.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/shop.h"
#include "model/vantor.commands.h"

namespace lumaro {

using BuySongDialog = SongLeaderboardEvent_BuySongDialog;

void BuySongDialog::Setup(logic::LiveOpsLeaderboardEvent& game, const Ptr<config::BeatmapTemplate>& song) {
  SetEvent(game);
  beatmap = song;
  songElement->Setup(*song);
  const auto* set = game.GetBeatmapSetInCurrentSegment(*song);
  price = set ? game.GetBuySongCost(*set) : 0;
  if (price > 0) buyCost->Initialise(logic::CurrencyAmounts::Create(*game.BuySongCurrency(), price));
  else buyCost->SetAsFree();
  const int usual = game.Settings().defaultSongCost ? game.Settings().defaultSongCost->amount : 0;
  const int percentOff = price < usual ? 100 - int(std::nearbyint(float(price) * 100 / float(usual))) : 0;
  buyOffPercentTxt->Owner()->SetActive(percentOff > 0);
  buyOffPercentTxt->SetText(
      SwayLang::GetTranslator("songleaderboard-percentoff").Bind("percent", percentOff).ToString());
  buySongBtn->AddListener({this, [this] {
                             if (CanClose() && !IsOutOfTime()) coroutineRunner->StartCoroutine(Buy());
                           }});
}

bool BuySongDialog::IsOutOfTime() const {
  return EventDialog::IsOutOfTime() ||
         !EventAs<logic::LiveOpsLeaderboardEvent>().GetBeatmapSetInCurrentSegment(*beatmap);
}

Task<> BuySongDialog::Buy() {
  auto buy = New<vantor::commands::BuySongForLeaderboardEvent_VexorAudit>(beatmap->Root());
  buy->set_beatmap(beatmap.get());
  const Ptr<config::CurrencyDefinition> currency = EventAs<logic::LiveOpsLeaderboardEvent>().BuySongCurrency();
  if (co_await purchases->Buy(currency, price, IAPTrafficSource::SongLeaderboardEvent_BuySong, buy)) Close();
}

}  // namespace lumaro
