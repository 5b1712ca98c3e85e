#include "game/frontend/seasons/levels/Season_LevelsFiller.h"

namespace lumaro {

static constexpr float kScrollMilliseconds = 350;

void Season_LevelsFiller::Refresh() {
  const int firstBonus = userSeasons->FirstBonusLevel().value_or(userSeasons->NumLevels() + 1) - 1;
  std::vector<Row::Data> entries;
  for (int level = 0; level < userSeasons->NumLevels() && level <= firstBonus; ++level)
    entries.push_back({level, level == firstBonus, Controller});
  if (entries == Configs()) RefreshActiveElements();
  else Setup(std::move(entries));
}

Season_LevelsFiller::Row* Season_LevelsFiller::GetLevelElement(int levelIndex) const {
  for (const Ref<Row>& row : ActiveElements())
    if (row && row->Config().LevelIndex == RowOf(levelIndex)) return row.get();
  return nullptr;
}

void Season_LevelsFiller::GoToLevel(int levelIndex) {
  if (!Configs().empty()) GetFlowList()->GoToListItem(RowOf(levelIndex), ListAnchor::Middle, ItemAnchor::Middle);
}

Task<> Season_LevelsFiller::ScrollToLevel(int levelIndex, float speed) {
  GetFlowList()->ScrollToListItem(
      RowOf(levelIndex), ListAnchor::Middle, ItemAnchor::Middle, /*offset=*/0, kScrollMilliseconds / speed);
  do co_await NextFrame();
  while (ActiveInHierarchy() && Scrolling());
}

}  // namespace lumaro
