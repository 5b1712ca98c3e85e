#pragma once
#include "game/frontend/seasons/levels/Season_LevelRewardElement.h"
#include "game/ui/lists/BaseListItem.h"

namespace lumaro {

class Face;
class FlowMotion;
class FlowMultiToggle;

// What the rows need of the dialog that shows them.
class SeasonLevelsController {
 public:
  virtual ~SeasonLevelsController() = default;
  virtual int LastSeenLevelIndex() const = 0;
  virtual void OnRewardClicked(Season_LevelRewardElement& reward) = 0;
};

struct SeasonLevelRowData {
  int LevelIndex = -1;
  bool IsBonusLevel = false;  // it stands for this level and all above
  SeasonLevelsController* Controller = nullptr;
  bool operator==(const SeasonLevelRowData&) const = default;
};

// One level between its two rewards. The bonus row offers the first bonus reward that waits, or else shows the next to
// reach. States: "pastLevel" (the current one too), "currentLevel", "futureLevel".
class Season_LevelsFiller_LevelRowItem final : public BaseListItem<SeasonLevelRowData> {
 public:
  using Data = SeasonLevelRowData;

  Task<> PlayLevelComplete(float speed);
  void UpdateCallingCardLevel(int newLevel);
  void Refresh() override;
  void OnCreated() override;

 private:
  struct Shown {
    int rewardsOf = 0, label = 0;  // levels
    int waiting = 0;               // bonus rewards
  };
  Shown TryPreProcessForBonusLevelRow() const;

  Inject<logic::UserSeasons> userSeasons;
  Ref<Face> levelTxt, numRewardsTxt;
  Ref<Season_LevelRewardElement> freeReward, premiumReward;
  Ref<FlowMultiToggle> state;
  Ref<FlowMotion> levelCompletedAni;

 public:
  using Self = Season_LevelsFiller_LevelRowItem;
  using Authored = Fields<BaseListItem<Data>, &Self::levelTxt, &Self::numRewardsTxt, &Self::freeReward,
                          &Self::premiumReward, &Self::state, &Self::levelCompletedAni>;
};

}  // namespace lumaro
