#include "game/frontend/leaderboards/BaseLeagueLeaderboardView.h"

#include "engine/scene/SceneObject.h"
#include "game/app/GameObjectUtils.h"
#include "game/frontend/leaderboards/LeagueLeaderboardElement.h"
#include "game/ui/lists/FlowBaseScroll.h"
#include "game/ui/lists/FlowListScroll.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

// The scroll slows down, so most of the distance is covered in the first second.
static constexpr float kScrollMilliseconds = 10000;

const std::vector<Ref<LeagueLeaderboardElement>>& BaseLeagueLeaderboardView::ActiveElements() const {
  return leaderboardList->ActiveElements();
}

bool BaseLeagueLeaderboardView::IsScrolling() const { return leaderboardList->Scrolling(); }

void BaseLeagueLeaderboardView::Show(LeaderboardRows rows) {
  entries = std::move(rows);
  leaderboardList->RefreshActiveElements();
  leaderboardList->Setup(entries);
  SetAllActive(entries.empty() || (entries.size() == 1 && entries[0]->IsUser), listEmptyGOs);
}

void BaseLeagueLeaderboardView::MoveToPlayer() {
  const int index = IndexOfUser(entries);
  if (index >= 0) flowListScroll->GoToListItem(index, ListAnchor::Middle, ItemAnchor::Beginning);
}

void BaseLeagueLeaderboardView::ScrollToPlayer() {
  const int index = IndexOfUser(entries);
  if (index >= 0)
    flowListScroll->ScrollToListItem(
        index, ListAnchor::Middle, ItemAnchor::Beginning, /*offset=*/0, kScrollMilliseconds);
}

Task<> BaseLeagueLeaderboardView::TransitionIn() {
  if (animateOut) animateOut->Clean();
  if (animateIn) co_await animateIn->PlayCoroutine();
}

Task<> BaseLeagueLeaderboardView::TransitionOut() {
  if (animateOut) co_await animateOut->PlayCoroutine();
}

void ShowAddFriendsButtons(const std::vector<Ref<UIButton>>& buttons, std::size_t rowCount) {
  for (std::size_t i = 0; i < buttons.size(); ++i) buttons[i]->Owner()->SetActive(i + rowCount <= buttons.size());
}

}  // namespace lumaro
