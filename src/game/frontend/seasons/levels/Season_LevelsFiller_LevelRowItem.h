#pragma once
#include "game/frontend/seasons/levels/Season_LevelRewardElement.h"
#include "game/ui/lists/BaseListItem.h"

namespace lumaro {

class Face;
class FlowMotion;
class FlowMultiToggle;

// Implemented by the dialog that contains the rows.
class SeasonLevelsController {
 public:
  virtual ~SeasonLevelsController() = default;
  virtual int LastSeenLevelIndex() const = 0;
  virtual bool IsLitByPass(int levelIndex) const = 0;  // false: the pass's reward waits in the dark for its animation
  virtual void OnRewardClicked(Season_LevelRewardElement& reward) = 0;
};

struct SeasonLevelRowData {
  int LevelIndex = -1;
  bool IsBonusLevel = false;  // the row stands for this level and all higher levels
  SeasonLevelsController* Controller = nullptr;
  bool operator==(const SeasonLevelRowData&) const = default;
};

// One season level, between its two rewards. The bonus row offers the first unclaimed bonus reward. If there is none,
// it shows the next one to reach. States: "pastLevel" (includes the current level), "currentLevel", "futureLevel".
class Season_LevelsFiller_LevelRowItem final : public BaseListItem<SeasonLevelRowData> {
 public:
  using Data = SeasonLevelRowData;

  Task<> PlayLevelComplete(float speed);
  void PlayPassReward(float speed) { premiumReward->PlayUnlockedAnimation(speed); }
  void UpdateCallingCardLevel(int newLevel);
  void Refresh() override;
  void OnCreated() override;

 private:
  struct Shown {
    int rewardsOf = 0, label = 0;  // levels
    int waiting = 0;               // the number of unclaimed bonus rewards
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
