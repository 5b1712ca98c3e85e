#pragma once
#include "game/frontend/seasons/levels/Season_LevelsFiller_LevelRowItem.h"
#include "game/ui/lists/SwayListFiller.h"

namespace lumaro {

// The list of season levels. It has one row for each level, and one last row for all bonus levels.
class Season_LevelsFiller final
    : public SwayListFiller<Season_LevelsFiller_LevelRowItem, Season_LevelsFiller_LevelRowItem::Data> {
 public:
  using Row = Season_LevelsFiller_LevelRowItem;
  using InteractionController = SeasonLevelsController;

  InteractionController* Controller = nullptr;  // the dialog that contains the list

  void Refresh();
  Row* GetLevelElement(int levelIndex) const;  // null if the row is not visible
  int HighestLevelInView() const { return GetFlowList()->CalculateHighestVisibleIndex(); }
  void GoToLevel(int levelIndex);
  Task<> ScrollToLevel(int levelIndex, float speed = 1);

  void OnCreated() override;

 private:
  Ref<Row> GetItemPrefab(int index) override;
  int RowOf(int levelIndex) const { return std::max(0, std::min(levelIndex, int(Configs().size()) - 1)); }

  Inject<logic::UserSeasons> userSeasons;

  // If one of these is null, the list's own row template is used.
  Ref<Row> levelRowPremiumSeasonPassPrefab, levelRowWithEliteBannerPrefab, levelRowBonusLevelPrefab;

 public:
  using Self = Season_LevelsFiller;
  using Authored = Fields<SwayListFiller<Row, Row::Data>, &Self::levelRowPremiumSeasonPassPrefab,
                          &Self::levelRowWithEliteBannerPrefab, &Self::levelRowBonusLevelPrefab>;
};

}  // namespace lumaro
