#pragma once
#include "game/frontend/seasons/levels/Season_LevelsFiller_LevelRowItem.h"
#include "game/ui/lists/SwayListFiller.h"

namespace lumaro {

// The ladder as a list: a row for each level, and one last row for all bonus levels.
class Season_LevelsFiller final
    : public SwayListFiller<Season_LevelsFiller_LevelRowItem, Season_LevelsFiller_LevelRowItem::Data> {
 public:
  using Row = Season_LevelsFiller_LevelRowItem;
  using InteractionController = SeasonLevelsController;

  InteractionController* Controller = nullptr;  // whose part this is

  void Refresh();
  Row* GetLevelElement(int levelIndex) const;  // none while it is out of view
  int HighestLevelInView() const { return GetFlowList()->CalculateHighestVisibleIndex(); }
  void GoToLevel(int levelIndex);
  Task<> ScrollToLevel(int levelIndex, float speed = 1);

 private:
  int RowOf(int levelIndex) const { return std::max(0, std::min(levelIndex, int(Configs().size()) - 1)); }

  Inject<logic::UserSeasons> userSeasons;

 public:
  using Authored = Fields<SwayListFiller<Row, Row::Data>>;
};

}  // namespace lumaro
