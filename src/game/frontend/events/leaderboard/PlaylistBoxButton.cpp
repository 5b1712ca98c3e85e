#include "game/frontend/events/leaderboard/PlaylistBoxButton.h"

#include "game/ui/currency/CostElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/shop.h"
#include "model/vantor.model.h"

namespace lumaro {

void PlaylistBoxButton::OnInjected() {
  const auto refresh = [self = Ref<PlaylistBoxButton>(this)] {
    if (self) self->Refresh();  // the event can have ended while the dialog was open
  };
  unlockViaGachaBtn->AddListener(
      {this, [this, refresh] { bundleClient->ShowBox(event, intended, {this, refresh}, whenIntendedGiven); }});
}

void PlaylistBoxButton::UpdateBuyGachaState(
    const EventTemplate& ofEvent, Ptr<config::BeatmapTemplate> intendedSong, Callback<> onIntendedGiven) {
  event = const_cast<EventTemplate*>(&ofEvent);
  intended = std::move(intendedSong);
  whenIntendedGiven = std::move(onIntendedGiven);
  Refresh();
}

// Until the player joins, each song of the day that they can still win has a button of its own.
bool PlaylistBoxButton::HasButtonBesideSong() const {
  const auto* running = events->FindTyped<logic::LiveOpsLeaderboardEvent>(event.get());
  const auto* today = running ? running->GetSegmentNow() : nullptr;
  const bool hasJoined =
      running &&
      (running->InAnActiveLeaderboard() || running->Data().leaderboardSegmentIndex == running->GetSegmentIndexNow());
  if (!today || hasJoined || time->Timestamp() >= running->EventEndTime()) return false;
  for (const auto& set : today->beatmaps)
    if (boxes->CanPotentiallyBuyBeatmap(*event, set.beatmap())) return true;
  return false;
}

void PlaylistBoxButton::Refresh() {
  const bool canBuyPlaylistBox = boxes->HasEligibleSongsToGive(*event);
  Owner()->SetActive(canBuyPlaylistBox);
  if (!canBuyPlaylistBox) return;
  const Ptr<vantor::model::CurrencyAmountTO> cost = boxes->GetCost(*event);
  const int amount = cost ? cost->amount : 0;
  if (giftNotice) {
    giftNotice->SetActive(amount == 0);
    unlockViaGachaBtn->Owner()->SetActive(amount > 0 || !HasButtonBesideSong());
  }
  if (offerNotice) offerNotice->SetActive(amount > 0);
  if (amount > 0) unlockViaGachaBtnCostElement->Initialise(cost, boxes->Settings().defaultBundleCurrencyCost);
  else unlockViaGachaBtnCostElement->SetAsFree();
}

}  // namespace lumaro
