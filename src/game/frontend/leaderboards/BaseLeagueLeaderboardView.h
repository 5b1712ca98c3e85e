#pragma once
#include "engine/scene/Component.h"
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"

namespace lumaro {

class FlowListScroll;
class LeagueLeaderboardElement;
class LeagueLeaderboardListElement;
class UIButton;

// A board that scrolls. One on which the player stands alone counts as empty.
class BaseLeagueLeaderboardView : public Component {
 public:
  const LeaderboardRows& Entries() const { return entries; }
  const std::vector<Ref<LeagueLeaderboardElement>>& ActiveElements() const;  // the rows in view
  bool IsScrolling() const;
  void MoveToPlayer();  // into the middle
  void ScrollToPlayer();
  virtual void Clear() { Show({}); }

  std::string AppViewString;  // what analytics call it

 protected:
  void Show(LeaderboardRows rows);

  Ref<LeagueLeaderboardListElement> leaderboardList;
  Ref<FlowListScroll> flowListScroll;
  std::vector<Ref<SceneObject>> listEmptyGOs;

 private:
  LeaderboardRows entries;

 public:
  using Self = BaseLeagueLeaderboardView;
  using Authored = Fields<Component, &Self::leaderboardList, &Self::flowListScroll, &Self::listEmptyGOs>;
};

// Ways to more friends stand in the room that a short board leaves: all beside the player alone, one fewer for each
// friend.
void ShowAddFriendsButtons(const std::vector<Ref<UIButton>>& buttons, std::size_t rowCount);

}  // namespace lumaro
