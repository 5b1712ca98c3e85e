#pragma once
#include "engine/scene/Component.h"
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"

namespace lumaro {

class FlowListScroll;
class FlowMotion;
class LeagueLeaderboardElement;
class LeagueLeaderboardListElement;
class UIButton;

// Base class of leaderboards that scroll. A leaderboard with only the player counts as empty.
class BaseLeagueLeaderboardView : public Component {
 public:
  const LeaderboardRows& Entries() const { return entries; }
  const std::vector<Ref<LeagueLeaderboardElement>>& ActiveElements() const;  // the visible rows
  bool IsScrolling() const;
  void MoveToPlayer();  // scrolls at once, so that the player is in the middle
  void ScrollToPlayer();
  virtual void Clear() { Show({}); }
  Task<> TransitionIn();
  Task<> TransitionOut();

  std::string AppViewString;  // the name for the analytics

 protected:
  void Show(LeaderboardRows rows);

  Ref<LeagueLeaderboardListElement> leaderboardList;
  Ref<FlowListScroll> flowListScroll;
  std::vector<Ref<SceneObject>> listEmptyGOs;
  Ref<FlowMotion> animateIn, animateOut;  // can be null

 private:
  LeaderboardRows entries;

 public:
  using Self = BaseLeagueLeaderboardView;
  using Authored = Fields<Component, &Self::leaderboardList, &Self::flowListScroll, &Self::listEmptyGOs,
                          &Self::animateIn, &Self::animateOut>;
};

// A short leaderboard has room for buttons to add friends. Shows all of them if the player is the only row, and one
// fewer for each further row.
void ShowAddFriendsButtons(const std::vector<Ref<UIButton>>& buttons, std::size_t rowCount);

}  // namespace lumaro
