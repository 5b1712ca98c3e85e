#include "game/frontend/events/totaliser/songs/TotaliserEvent_SwapSongDialog.h"

#include "game/frontend/ads/RewardedAdButton.h"
#include "game/frontend/events/totaliser/LiveOpsTotaliserEventsFrontEnd.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/game.h"
#include "model/vantor.model/ads.h"

namespace lumaro {

using SwapDialog = TotaliserEvent_SwapSongDialog;

void SwapDialog::OnInjected() {
  EventDialog::OnInjected();
  gemBtn->AddListener({this, [this] {
                         if (CanClose()) RunToTheEnd(SwapForGems());
                       }});
}

void SwapDialog::Setup(logic::LiveOpsTotaliserEvent& event, config::BeatmapTemplate& beatmap, Callback<> onSwapped) {
  SetTotaliser(event);
  beatmapTemplate = &beatmap;
  onSuccess = std::move(onSwapped);
  song->Setup(beatmap);
  const int price = event.Template().singleSongSwapGemCost;
  gemBtn->Owner()->SetActive(price > 0);
  gemCost->Initialise(logic::CurrencyAmounts::Create(*gameConfig->CommonCurrencies->HardCurrency(), price));
  adBtn->Offer(
      {.Place = VideoAdInProgressType::TotaliserEventSongReroll,
       .CanWatch = totaliserEventsFrontEnd->CanSwapSongViaAd(event),
       .ShowAd = {this, [this] { return totaliserEventsFrontEnd->SwapSongViaAd(Totaliser(), *beatmapTemplate); }},
       .OnWatched = {this, [this](const Ref<logic::Transaction>&) { OnSuccess(); }}});
}

Task<> SwapDialog::SwapForGems() {
  if (!co_await totaliserEventsFrontEnd->SwapSongViaGem(&Totaliser(), beatmapTemplate)) co_return;
  OnSuccess();
}

void SwapDialog::OnSuccess() {
  onSuccess();
  if (CanClose()) Close();
}

}  // namespace lumaro
