#include "game/frontend/seasons/levels/Season_LevelsFiller.h"

#include "logic/rewards/RewardTemplateExtensions.h"
#include "model/config/cosmetics.h"
#include "model/config/rewards.h"
namespace lumaro {

static constexpr float kScrollMilliseconds = 350;

static bool RewardIsSeasonPassGachaBox(const config::BaseRewardTemplate* reward) {
  return As<const config::SeasonSongRewardTemplate>(reward) != nullptr;
}

static bool RewardIsSeasonCallingCard(const config::BaseRewardTemplate* reward) {
  const auto* card = logic::BaseRewardTemplateExtensions::GetCallingCardRewarded(reward);
  return card && card->showsSeasonLevel;
}

void Season_LevelsFiller::OnCreated() {
  SwayListFiller::OnCreated();
  for (const Ref<Row>& original :
       {levelRowPremiumSeasonPassPrefab, levelRowWithEliteBannerPrefab, levelRowBonusLevelPrefab})
    if (original) original->Owner()->SetActive(false);
}

Ref<Season_LevelsFiller::Row> Season_LevelsFiller::GetItemPrefab(int index) {
  const Row::Data& row = *GetConfig(index);
  const Ptr<config::BaseRewardTemplate> premium = userSeasons->FindRewardToGive(
      userSeasons->CreateRewardPointer(row.LevelIndex, logic::UserSeasons::RewardType::Premium));
  Ref<Row> special;
  if (row.IsBonusLevel) special = levelRowBonusLevelPrefab;
  else if (RewardIsSeasonPassGachaBox(premium.get())) special = levelRowPremiumSeasonPassPrefab;
  else if (RewardIsSeasonCallingCard(premium.get())) special = levelRowWithEliteBannerPrefab;
  return special ? special : prefab;
}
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
