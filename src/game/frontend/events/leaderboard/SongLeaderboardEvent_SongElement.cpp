#include "game/frontend/events/leaderboard/SongLeaderboardEvent_SongElement.h"

#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/currency/CostElement.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/profile/UserBeatmaps.h"

namespace lumaro {

using SongElement = SongLeaderboardEvent_SongElement;

void SongElement::OnInjected() {
  previewBtn->AddListener({this, [this] { appMusicSelector->ToggleMusic(beatmap->Song()); }});
  joinBtn->AddListener({this, [this] { leaderboardEventsFrontEnd->Join(*leaderboardEvent, *beatmap); }});
  buySongBtn->AddListener(
      {this,
       [this] { coroutineRunner->StartCoroutine(leaderboardEventsFrontEnd->BuySong(leaderboardEvent, beatmap)); }});
}

void SongElement::Populate(logic::LiveOpsLeaderboardEvent& game,
                           const liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet& set, bool canJoin) {
  leaderboardEvent = &game;
  beatmap = set.beatmap();
  songElement->Setup(*beatmap);
  const bool owned = beatmaps->IsOwned(beatmap.get());
  joinBtn->Owner()->SetActive(canJoin && owned);
  buySongBtn->Owner()->SetActive(canJoin && !owned && game.CanBuySong(set));
  if (game.GetBuySongCost(set) > 0) cost->Initialise(game.BuySongCurrency(), game.GetBuySongCost(set));
  else cost->SetAsFree();
}

}  // namespace lumaro
