#include "game/frontend/leaderboards/FixedListLeaderboardView.h"

#include "core/collections/ListQueries.h"
#include "engine/tween/Tween.h"
#include "game/frontend/leaderboards/LeagueLeaderboardElement.h"
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"
#include "game/services/social/boards/LastPlayedBeatmapScoreTracking.h"
#include "game/ui/lists/FlowListScroll.h"

namespace lumaro {

Task<> FixedListLeaderboardView::SetupWithRankChangeAnimations(LeaderboardRows records) {
  Setup(std::move(records));
  co_await NextFrame();  // the list gets its size in the first frame,
  co_await NextFrame();  // and creates its rows in the second
  MoveToPlayer();
  flowListScroll->SetNormalizedPosition({0, std::clamp(flowListScroll->NormalizedPosition().y, 0.0f, 1.0f)});
  co_await NextFrame();
  PutRowsAsTheyWere();
  lastBeatmapScore->Reset();
}

void FixedListLeaderboardView::PutRowsAsTheyWere() {
  moving.clear();
  braggable.clear();
  LeagueLeaderboardElement* own = ElementAt(IndexOfUser(Entries()));
  if (!own || !own->Config()->RankedUp) return;

  const LeagueLeaderboardElement* formerPlace = nullptr;
  for (int index = 0; index < std::ssize(Entries()); ++index) {
    LeagueLeaderboardElement* element = ElementAt(index);
    if (!element) continue;
    if (const LeagueLeaderboardElement* above = ElementAt(index - 1); above && element->Config()->RankedDown) {
      element->StandWhere(*above);
      moving.push_back(element);
      formerPlace = element;
    }
    if (element->Config()->CanBragTo || element->Config()->AlreadyBraggedTo) {
      element->HideBrag();
      braggable.push_back(element);
    }
  }
  if (!formerPlace) return;
  own->StandWhere(*formerPlace);
  own->Placement()->SetAsLastSibling();  // draws the player above the rows that they pass
  moving.push_back(own);
}

Task<> FixedListLeaderboardView::PlayRankChange() {
  Tween last;
  for (const Ref<LeagueLeaderboardElement>& element : std::exchange(moving, {}))
    last = element->ComeToPlace(rankChangeSeconds);
  if (last) co_await last.Wait();
  for (const Ref<LeagueLeaderboardElement>& element : std::exchange(braggable, {})) last = element->ShowBrag();
  if (last) co_await last.Wait();
}

LeagueLeaderboardElement* FixedListLeaderboardView::ElementAt(int index) const {
  const Ref<LeagueLeaderboardListData> row = GetSafe(Entries(), index);
  return Find(ActiveElements(),
              [&](const Ref<LeagueLeaderboardElement>& element) { return row && element->Config() == row; })
      .get();
}

}  // namespace lumaro
