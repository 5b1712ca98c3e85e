#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardEndedDialog.h"

#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/frontend/leaderboards/LeagueLeaderboardElement.h"
#include "game/frontend/rewardinfo/effects/PaperFlakes.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

void SongLeaderboardEvent_LeaderboardEndedDialog::Setup(logic::LiveOpsLeaderboardEvent& game) {
  SetEvent(game);
  const LeaderboardRows rows = leaderboardEvents->GetDataProvider(game).GetLatestLeaderboardSynced();
  for (std::size_t i = 0; i < topRows.size(); ++i) {
    topRows[i]->Owner()->SetActive(i < rows.size());
    if (i < rows.size()) topRows[i]->SetConfig(rows[i]);
  }
  const int own = IndexOfUser(rows);
  const bool isBelow = own >= std::ssize(topRows);
  ownRow->Owner()->SetActive(isBelow);
  if (isBelow) ownRow->SetConfig(rows[std::size_t(own)]);
  const int position = game.Data().endedPosition;
  face->SetText(SwayLang::GetTranslator(position == 1 ? "songleaderboard-ended-first" : "songleaderboard-ended-rank")
                    .Bind("rank", position)
                    .ToString());
  // The player may see this days later.
  const config::BeatmapTemplate* song = game.Data().leaderboardBeatmap();
  face->SetDetail(
      Concat(Lang::Tran(game.Template().nameTxt), song ? Concat(" · ", Lang::Tran(song->Song()->SongTitleLoc())) : ""));
  face->SetSign(position == 1 ? Sign::Trophy : Sign::Ticket);
  ticketCountTxt->SetText(
      SwayLang::GetTranslator("songleaderboard-tickets-won")
          .Bind("count", game.GetTicketRewardCountForPosition(position))
          .ToString());
  if (game.CanEndEventNow() && !leaderboardEventsFrontEnd->HasSomethingLeft(game))
    continueBtn->SetText(Lang::Tran("reward-continue"));
  leaderboardBtn->AddListener(
      {this, [this] {
         RunToTheEnd(leaderboardEventsFrontEnd->OpenLeaderboard(&EventAs<logic::LiveOpsLeaderboardEvent>()));
       }});
}

void SongLeaderboardEvent_LeaderboardEndedDialog::OnTransitionInComplete() {
  EventDialog::OnTransitionInComplete();
  if (HasEvent() && EventAs<logic::LiveOpsLeaderboardEvent>().Data().endedPosition == 1) flakes->Burst(60);
}

}  // namespace lumaro
