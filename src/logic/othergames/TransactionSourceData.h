#pragma once
#include "logic/shop/ShopItem.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro::logic {

// The source of a grant, for the screens that show it: a shop item, a season level, or neither.
struct TransactionSourceData {
  using SeasonTemplate = vantor::liveopsseasonsconfig::LiveOpsSeasonTemplate;
  using Level = vantor::liveopsseasonsconfig::LiveOpsSeasonLevel;

  Ptr<config::ShopItemTemplate> ShopItemTemplate;
  std::string ShopItemTitle, ShopItemSubtitle;
  Ptr<SeasonTemplate> Season;
  Ptr<Level> SeasonLevel;
  int SeasonLevelIndex = 0;

  void AddShopItemSourceData(const LegacyShopItem& item) {
    if (!item.GetTemplate()) return;
    ShopItemTemplate = item.GetTemplate();
    ShopItemTitle = item.GetTitleForAudit();
    ShopItemSubtitle = item.GetSubtitleForAudit();
  }
  void AddSeasonData(SeasonTemplate* season, Level* level, int seasonLevelIndex) {
    Season = season;
    SeasonLevel = level;
    SeasonLevelIndex = seasonLevelIndex;
  }
  bool HasSeasonSourceData() const { return bool(Season); }
};

}  // namespace lumaro::logic
