#include "game/frontend/events/leaderboard/SongLeaderboardEvent_SongElement.h"

#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"
#include "game/frontend/events/leaderboard/PlaylistBoxButton.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/text/Lang.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

using SongElement = SongLeaderboardEvent_SongElement;

void SongElement::OnInjected() {
  previewBtn->AddListener({this, [this] { preview(*beatmap); }});
  joinBtn->AddListener({this, [this] { leaderboardEventsFrontEnd->Join(*leaderboardEvent, *beatmap); }});
  buySongBtn->AddListener({this, [this] { coroutineRunner->StartCoroutine(BuySong()); }});
}

void SongElement::Populate(logic::LiveOpsLeaderboardEvent& game, BeatmapSet& set, bool canJoin,
                           Callback<config::BeatmapTemplate&> onPreview) {
  leaderboardEvent = &game;
  beatmapSet = &set;
  beatmap = set.beatmap();
  isOpen = canJoin;
  preview = std::move(onPreview);
  songElement->Setup(*beatmap);
  UpdateState();
}

void SongElement::UpdateState() {
  const bool owned = beatmaps->IsOwned(beatmap.get()), canBuy = leaderboardEvent->CanBuySong(*beatmapSet);
  state->SetStateActive("owned", owned);
  state->SetStateActive("notbuyable", !owned);
  joinBtn->Owner()->SetActive(isOpen && owned);
  buySongBtn->Owner()->SetActive(isOpen && !owned && canBuy);
  playlistBox->Owner()->SetActive(false);
  if (isOpen && !owned && !canBuy)
    playlistBox->UpdateBuyGachaState(
        leaderboardEvent->Template(), beatmap, {this, [this] { coroutineRunner->StartCoroutine(ShowBoughtSong()); }});
  if (!owned && songBoughtAni) songBoughtAni->RestoreToOriginalState();
  const int price = leaderboardEvent->GetBuySongCost(*beatmapSet);
  if (price > 0) cost->Initialise(logic::CurrencyAmounts::Create(*leaderboardEvent->BuySongCurrency(), price));
  else cost->SetAsFree();
}

// The contest's card, and this row with it, can disappear while a dialog is open.
Task<> SongElement::BuySong() {
  const Ref<SongElement> self = this;
  const bool bought = co_await leaderboardEventsFrontEnd->BuySong(leaderboardEvent, beatmap);
  if (self && bought) co_await ShowBoughtSong();
}

Task<> SongElement::ShowBoughtSong() {
  const Ref<SongElement> self = this;
  if (songBoughtAni) {
    const InteractionLock lock(*eventBus, /*lockId=*/"");
    co_await songBoughtAni->PlayCoroutine();
  }
  if (!self) co_return;
  UpdateState();
  if (leaderboardEvent->Settings().autoJoinAfterBuyingSong)
    leaderboardEventsFrontEnd->Join(*leaderboardEvent, *beatmap);
}

}  // namespace lumaro
