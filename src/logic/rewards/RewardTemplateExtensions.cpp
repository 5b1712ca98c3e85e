#include "logic/rewards/RewardTemplateExtensions.h"

#include "logic/rewards/StoredRewardKind.h"
#include "logic/utilities/Queries.h"
#include "model/config/boxes.h"
#include "model/config/shop.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

using namespace config;

// ---- Reward templates

CurrencyRewardTemplate* BaseRewardTemplateExtensions::TryGetCurrencyReward(
    const Rewards& rewards, const CurrencyDefinition* currency) {
  for (Reward& reward : rewards)
    if (auto* money = As<CurrencyRewardTemplate>(&reward); money && (!currency || money->Currency() == currency))
      return money;
  return nullptr;
}

CurrencyRewardTemplate* BaseRewardTemplateExtensions::TryGetCurrencyRewardWithIgnores(
    const Rewards& rewards, const Reward* ignored, const CurrencyDefinition* ignoredCurrency) {
  for (Reward& reward : rewards)
    if (auto* money = As<CurrencyRewardTemplate>(&reward);
        money && money != ignored && money->Currency() != ignoredCurrency)
      return money;
  return nullptr;
}

HardGatePassRewardTemplate* BaseRewardTemplateExtensions::TryGetHardGateReward(const Rewards& rewards) {
  for (Reward& reward : rewards)
    if (auto* pass = As<HardGatePassRewardTemplate>(&reward)) return pass;
  return nullptr;
}

int BaseRewardTemplateExtensions::GetCurrencyAmount(const Reward& reward, const CurrencyDefinition* currency) {
  const auto* money = As<const CurrencyRewardTemplate>(&reward);
  return currency && money && money->Currency() == currency ? money->Amount : 0;
}
int BaseRewardTemplateExtensions::GetCurrencyAmount(const Rewards& rewards, const CurrencyDefinition* currency) {
  int sum = 0;
  for (const Reward& reward : rewards) sum += GetCurrencyAmount(reward, currency);
  return sum;
}

model::CardAndCountTO* BaseRewardTemplateExtensions::TryExtractFixedCards(const GachaBoxRewardTemplate& reward) {
  const GachaBoxTemplate* box = reward.GachaBox();
  const CardGachaBoxOptions* cards = box ? box->DropCards.get() : nullptr;
  return cards && cards->fixedCards.size() == 1 && cards->fixedCards[0].card() ? &cards->fixedCards[0] : nullptr;
}

int BaseRewardTemplateExtensions::GetAmount(const Reward* reward) {
  return reward ? RewardKind::Of(*reward).amount(*reward) : 0;
}

void BaseRewardTemplateExtensions::GetBeatmapRewards(const Reward& reward, BeatmapUsageData& beatmaps) {
  RewardKind::Of(reward).addSongs(reward, beatmaps);
}

BeatmapUsageData BaseRewardTemplateExtensions::GetAllBeatmapRewards(const Rewards& rewards) {
  BeatmapUsageData beatmaps;
  for (const Reward& reward : rewards) GetBeatmapRewards(reward, beatmaps);
  return beatmaps;
}

bool BaseRewardTemplateExtensions::IsValid(const Reward* reward) {
  return reward && RewardKind::Of(*reward).isValid(*reward);
}

std::string BaseRewardTemplateExtensions::GetTypeString(const Reward* reward) {
  if (!reward) return "";
  const std::string_view name = RewardKind::Of(*reward).name;
  return std::string(name.empty() ? reward->Type().name : name);
}

CallingCardTemplate* BaseRewardTemplateExtensions::GetCallingCardRewarded(
    const Reward* reward, std::vector<CallingCardTemplate*>* listToAddTo) {
  const auto* cardReward = As<const CallingCardRewardTemplate>(reward);
  CallingCardTemplate* card = cardReward ? cardReward->callingCard() : nullptr;
  if (card && listToAddTo) listToAddTo->push_back(card);
  return card;
}

GachaBoxTemplate* BaseRewardTemplateExtensions::GetBoxRewarded(const Reward* reward) {
  const auto* box = As<const GachaBoxRewardTemplate>(reward);
  return box ? box->GachaBox() : nullptr;
}

// ---- Reward records

model::CurrencyRewardTO* BaseRewardTOExtensions::GetCurrencyReward(
    const Rewards& rewards, const CurrencyDefinition* currency) {
  for (Reward& reward : rewards) {
    auto* money = As<model::CurrencyRewardTO>(&reward);
    if (money && money->Currency && (!currency || money->Currency->currency() == currency)) return money;
  }
  return nullptr;
}

int BaseRewardTOExtensions::GetCurrencyAmount(const Reward& reward, const CurrencyDefinition* currency) {
  return currency ? StoredRewardKind::Of(reward).amountOf(reward, *currency) : 0;
}
int BaseRewardTOExtensions::GetCurrencyAmount(const Rewards& rewards, const CurrencyDefinition* currency) {
  int sum = 0;
  for (const Reward& reward : rewards) sum += GetCurrencyAmount(reward, currency);
  return sum;
}

TimeSpan BaseRewardTOExtensions::GetUnlimitedPlayDuration(const Reward& reward) {
  return StoredRewardKind::Of(reward).playTime(reward);
}
TimeSpan BaseRewardTOExtensions::GetUnlimitedPlayDuration(const Rewards& rewards) {
  TimeSpan sum;
  for (const Reward& reward : rewards) sum += GetUnlimitedPlayDuration(reward);
  return sum;
}

model::GachaBoxTO* BaseRewardTOExtensions::GetFilledBox(const Reward& reward) {
  const auto* box = As<const model::GachaBoxRewardTO>(&reward);
  return box && box->GachaBox && box->GachaBox->beatmapSelection ? box->GachaBox.get() : nullptr;
}

// Calls `songsOf` for each box with a selection.
static BeatmapUsageData Collect(const BaseRewardTOExtensions::Rewards& rewards, auto songsOf) {
  BeatmapUsageData beatmaps;
  for (const model::BaseRewardTO& reward : rewards) {
    if (const auto* bundle = As<const model::LiveOpsBundleRewardTO>(&reward)) return Collect(bundle->rewards, songsOf);
    if (const auto* song = As<const model::BeatmapRewardTO>(&reward)) beatmaps.AddBeatmap(song->Beatmap());
    if (const model::GachaBoxTO* box = BaseRewardTOExtensions::GetFilledBox(reward))
      for (BeatmapTemplate* song : songsOf(*box)) beatmaps.AddBeatmap(song);
  }
  return beatmaps;
}

BeatmapUsageData BaseRewardTOExtensions::GetBeatmapRewards(const Rewards& rewards) {
  return Collect(rewards, [](const model::GachaBoxTO& box) { return box.beatmapSelection->beatmaps(); });
}

BeatmapUsageData BaseRewardTOExtensions::GetBeatmapRewardPool(const Rewards& rewards) {
  return Collect(rewards, [](const model::GachaBoxTO& box) { return box.beatmapSelection->beatmapPool(); });
}

BeatmapUsageData BaseRewardTOExtensions::GetFullBeatmapPool(const Rewards& rewards, const PoolOfBox& poolOf) {
  return Collect(rewards, poolOf);
}

bool BaseRewardTOExtensions::GetBeatmapsAreOptions(const Rewards& rewards) {
  for (const Reward& reward : rewards) {
    if (const auto* bundle = As<const model::LiveOpsBundleRewardTO>(&reward))
      return GetBeatmapsAreOptions(bundle->rewards);
    if (const auto* box = GetFilledBox(reward); box && box->beatmapSelection->beatmapsAreOptions) return true;
  }
  return false;
}

// ---- Entries of a displayed list

RewardTemplateWrapper RewardTemplateWrapper::Create(Reward* reward) {
  RewardTemplateWrapper wrapper;
  wrapper.TryAddToCount(reward);
  return wrapper;
}

void RewardTemplateWrapper::AddReward(Reward* reward) {
  if (!reward) return;
  rewards.push_back(reward);
  count += BaseRewardTemplateExtensions::GetAmount(reward);
}

static bool AreOneEntry(const BaseRewardTemplate& a, const BaseRewardTemplate& b) {
  if (&a == &b) return true;  // a replacement can be given several times
  if (&a.Type() != &b.Type()) return false;
  const RewardKind& kind = RewardKind::Of(a);
  const void* key = kind.entryKey(a);
  return key && key == kind.entryKey(b);
}

bool RewardTemplateWrapper::TryAddToCount(Reward* otherReward) {
  if (!BaseRewardTemplateExtensions::IsValid(otherReward)) return false;
  if (!rewards.empty()) {
    if (!AreOneEntry(*rewards[0], *otherReward)) return false;
    if (!RewardKind::Of(*otherReward).entryAddsUp) return true;
  }
  AddReward(otherReward);
  return true;
}

bool RewardTemplateWrapper::AllRewardsPass(const std::function<bool(Reward&)>& test) const {
  return test && !AnyOf(rewards, [&](auto& reward) { return !test(*reward); });
}

void AddToWrappers(BaseRewardTemplate* reward, std::vector<RewardTemplateWrapper>& wrappers, bool collate) {
  if (collate)
    for (RewardTemplateWrapper& wrapper : wrappers)
      if (wrapper.TryAddToCount(reward)) return;
  wrappers.push_back(RewardTemplateWrapper::Create(reward));
}

}  // namespace lumaro::logic
