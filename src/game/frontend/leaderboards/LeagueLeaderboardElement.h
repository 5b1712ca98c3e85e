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
class LeagueLeaderboardElementState final : public TypedFlowMultiToggle<LeaderboardRowState> {};

// One row of any board: place, player, score, and at the right medals, points or a way to brag. In a list or by itself;
// ready-made: Managed/leaderboards/Row, and SmallRow for boards that stand beside something else.
//   row->SetConfig(record);
class LeagueLeaderboardElement final : public BaseListItem<Ref<LeagueLeaderboardListData>> {
 public:
  void Refresh() override;
  void Clear() override;

  // A change of ranks: the row is first shown where another one stands now, and then comes to its own place.
  void StandWhere(const LeagueLeaderboardElement& other);
  Tween ComeToPlace(float seconds);
  void HideBrag();
  Tween ShowBrag();

  void SetFtueUiElementId(const std::string& id);  // by which tutorials point at the row

  void OnInjected() override;

 private:
  void SetStates(const LeagueLeaderboardListData& row);
  void ShowGrades(const LeagueLeaderboardListData& row);
  void ShowNumbers(const LeagueLeaderboardListData& row);
  void Tell(Callback<SocialPlayer&> LeagueLeaderboardListData::* listener) const;
  void OnNudgeSent(const FriendNudgeSent& sent);

  Inject<ProfileStatsDataProvider> profileStatsDataProvider;
  Inject<logic::GradingSystem> gradingSystem;
  Inject<Signal<FriendNudgeSent>> friendNudgeSentReceiver;

  Ref<ProfileElement> profileElement;
  Ref<LeagueLeaderboardElementState> state;
  Ref<SwayText> positionLabel, percentileLabel, scoreLabel, pointsLabel, rewardsLabel;
  Ref<UIButton> bragButton, viewProfileButton;
  Ref<RectTransform> visuals;                  // all that is seen; the row itself stays where its list has put it
  std::vector<Ref<GradeSummaryEntry>> grades;  // the highest first
  Ref<FtueUiElement> ftueElement;              // may be missing

 public:
  using Self = LeagueLeaderboardElement;
  using Authored =
      Fields<BaseListItem<Ref<LeagueLeaderboardListData>>, &Self::profileElement, &Self::state, &Self::positionLabel,
             &Self::percentileLabel, &Self::scoreLabel, &Self::pointsLabel, &Self::rewardsLabel, &Self::bragButton,
             &Self::viewProfileButton, &Self::visuals, &Self::grades, &Self::ftueElement>;
};

class LeagueLeaderboardListElement final
    : public SwayListFiller<LeagueLeaderboardElement, Ref<LeagueLeaderboardListData>> {};

}  // namespace lumaro
