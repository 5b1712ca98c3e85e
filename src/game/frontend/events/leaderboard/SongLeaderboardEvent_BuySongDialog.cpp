#include "game/frontend/events/leaderboard/SongLeaderboardEvent_BuySongDialog.h"

#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

using BuySongDialog = SongLeaderboardEvent_BuySongDialog;

void BuySongDialog::Setup(logic::LiveOpsLeaderboardEvent& game, const Ptr<config::BeatmapTemplate>& song,
                          Callback<> onBuy) {
  SetEvent(game);
  beatmap = song;
  songElement->Setup(*song);
  if (const auto* beatmapSet = game.GetBeatmapSetInCurrentSegment(*song)) DrawCost(game, *beatmapSet);
  buySongBtn->AddListener({this, [this, onBuy] {
                             if (!CanClose() || IsOutOfTime()) return;
                             onBuy();
                             Close();
                           }});
}

bool BuySongDialog::IsOutOfTime() const {
  return EventDialog::IsOutOfTime() ||
         !EventAs<logic::LiveOpsLeaderboardEvent>().GetBeatmapSetInCurrentSegment(*beatmap);
}

// The saving is shown as "25 % off" or "1.3 times cheaper".
void BuySongDialog::DrawCost(const logic::LiveOpsLeaderboardEvent& game,
                             const liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet& beatmapSet) {
  const int cost = game.GetBuySongCost(beatmapSet);
  const Ptr<vantor::model::CurrencyAmountTO>& fullPrice = game.Settings().defaultSongCost;
  const int full = fullPrice ? fullPrice->amount : 0;
  const bool isFree = cost < 1, hasDiscount = !isFree && cost < full;
  if (isFree) buyCost->SetAsFree();
  else buyCost->Initialise(logic::CurrencyAmounts::Create(*game.BuySongCurrency(), cost));
  if (hasDiscount) fullPriceBuySongCost->Initialise(fullPrice->currency(), full);
  state->SetStateActive("freeForFtue", isFree && beatmapSet.buyCost > 0);
  state->SetStateActive("hasDiscount", hasDiscount);
  buyOffPercentTxt->Owner()->SetActive(isFree || hasDiscount);
  const int percent = isFree ? 100 : 100 - int(std::nearbyint(float(cost) * 100 / float(std::max(full, 1))));
  const float multiplier = isFree ? 100 : std::nearbyint(float(full) * 10 / float(cost)) / 10;
  buyOffPercentTxt->SetLoc(
      SwayLang::GetTranslator("songleaderboard-percentoff")
          .Bind("percent", percent)
          .Bind("multiplier", Concat(multiplier)));
}

}  // namespace lumaro
