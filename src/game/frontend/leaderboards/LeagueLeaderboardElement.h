#pragma once
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"
#include "game/ui/lists/BaseListItem.h"
#include "game/ui/lists/SwayListFiller.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro::logic {
class GradingSystem;
}  // namespace lumaro::logic

namespace lumaro {

class FtueUiElement;
class GradeSummaryEntry;
class ProfileElement;
class ProfileStatsDataProvider;
class SwayText;
class UIButton;
struct FriendNudgeSent;

enum class LeaderboardRowState {
  IsLoading,
  IsUserEntry,
  CanBrag,
  AlreadyBragged,
  RankedUp,
  RankedDown,
  ShowPercentile,
  ShowScore,
  ShowPoints,
  ShowReward,
  ShowBeatmapRanks,
  ShowTotalStars,
  IsShowdown,
  BragBackground,
  ShowGrades
};
class LeagueLeaderboardElementState final : public TypedFlowMultiToggle<LeaderboardRowState> {
 public:
  using State = LeaderboardRowState;
};

// One row of a leaderboard: rank, player and score, and on the right grades, points or a brag button. It works in a
// list or alone. Templates: Managed/leaderboards/Row, and SmallRow for narrow leaderboards.
//   row->SetConfig(record);
class LeagueLeaderboardElement final : public BaseListItem<Ref<LeagueLeaderboardListData>> {
 public:
  void Refresh() override;
  void Clear() override;

  // To animate a change of ranks, call StandWhere() to show this row at another row's place. ComeToPlace() then moves
  // it back.
  void StandWhere(const LeagueLeaderboardElement& other);
  Tween ComeToPlace(float seconds);
  void HideBrag();  // the brag button, or the mark of a sent brag
  Tween ShowBrag();

  void SetFtueUiElementId(const std::string& id);  // tutorials use this id to point at the row

  void OnInjected() override;

 private:
  void SetStates(const LeagueLeaderboardListData& row);
  void ShowGrades(const LeagueLeaderboardListData& row);
  void ShowNumbers(const LeagueLeaderboardListData& row);
  void ShowPodium(int position);
  void Tell(Callback<SocialPlayer&> LeagueLeaderboardListData::* listener) const;
  void OnNudgeSent(const FriendNudgeSent& sent);
  Transform& BragPart() const;

  Inject<ProfileStatsDataProvider> profileStatsDataProvider;
  Inject<logic::GradingSystem> gradingSystem;
  Inject<Signal<FriendNudgeSent>> friendNudgeSentReceiver;

  Ref<ProfileElement> profileElement;
  Ref<LeagueLeaderboardElementState> state;
  Ref<SwayText> positionLabel, percentileLabel, scoreLabel, pointsLabel, rewardsLabel;
  Ref<Graphic> podium;  // a disc behind the numbers 1 to 3; can be null
  Ref<UIButton> bragButton, viewProfileButton;
  Ref<RectTransform> braggedMark;  // shown in place of bragButton after a brag
  // Everything that is drawn; it can move while the row itself keeps its place in the list.
  Ref<RectTransform> visuals;
  std::vector<Ref<GradeSummaryEntry>> grades;  // the highest grade first
  Ref<FtueUiElement> ftueElement;              // can be null

 public:
  using Self = LeagueLeaderboardElement;
  using Authored =
      Fields<BaseListItem<Ref<LeagueLeaderboardListData>>, &Self::profileElement, &Self::state, &Self::positionLabel,
             &Self::percentileLabel, &Self::scoreLabel, &Self::pointsLabel, &Self::rewardsLabel, &Self::podium,
             &Self::bragButton, &Self::braggedMark, &Self::viewProfileButton, &Self::visuals, &Self::grades,
             &Self::ftueElement>;
};

class LeagueLeaderboardListElement final
    : public SwayListFiller<LeagueLeaderboardElement, Ref<LeagueLeaderboardListData>> {};

}  // namespace lumaro
