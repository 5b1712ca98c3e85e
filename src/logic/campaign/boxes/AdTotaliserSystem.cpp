#include "logic/campaign/boxes/AdTotaliserSystem.h"

#include "core/collections/ListQueries.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/features/ShopFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/utilities/SavedPlaces.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

static const config::AdTotaliserSettings& Times(const GameConfig& config) {
  static const config::AdTotaliserSettings kNone;
  return config.AdvertTotaliserSettings ? *config.AdvertTotaliserSettings : kNone;
}

AdTotaliserSystem::Totaliser* AdTotaliserSystem::GetTotaliserTemplate(const std::string& profileId, int index) const {
  const auto* settings = SettingsOf(gameConfig->GetVideoAdsProfileById(profileId));
  // Not totalisers(), which leaves out those that are not in the content.
  return settings ? gameConfig->GetTotaliserTemplateById(core::GetSafe(settings->totalisers_id, index)) : nullptr;
}

bool AdTotaliserSystem::AdTotaliserEnabled() const {
  bool isRunning = Data() && !Data()->activeVideoAdsProfileId.empty();
  const auto* settings = SettingsOf(
      isRunning ? gameConfig->GetVideoAdsProfileById(Data()->activeVideoAdsProfileId) : ads->ActiveVideoAdsProfile());
  return ShopFlags(*featureFlags).AdTotaliserEnabled() && settings && settings->enabled &&
         ads->IsRequirementsMet(settings->canShowRequirement.get());
}

AdTotaliserSystem::AdTotaliserState AdTotaliserSystem::GetAdTotaliserState() const {
  if (!CurrentTotaliser()) return AdTotaliserState::Disabled;
  if (time->Timestamp() < Data()->totaliserStartTime()) return AdTotaliserState::OnCooldown;
  return time->Timestamp() > Data()->totaliserEndTime() && Times(*gameConfig).totaliserCanExpire
             ? AdTotaliserState::Expired
             : AdTotaliserState::Active;
}

bool AdTotaliserSystem::ShouldShowAdTotaliser() const {
  return AdTotaliserEnabled() && CurrentTotaliser() && TopReward() && TopReward()->reward &&
         rewardSystem->HasContentToBeRewarded(*TopReward()->reward);
}

config::BeatmapTemplate* AdTotaliserSystem::TopRewardBeatmap() const {
  const auto* box = TopReward() ? As<const model::GachaBoxRewardTO>(TopReward()->reward.get()) : nullptr;
  return box && box->GachaBox && BoxTests::HasSongs(box->GachaBox.get())
             ? box->GachaBox->beatmapSelection->beatmaps().front()
             : nullptr;
}

AdTotaliserSystem::Reward* AdTotaliserSystem::GetNextLevelReward() const {
  if (Data())
    for (Reward& reward : Data()->currentTotaliserRewards)
      if (reward.countRequired == NumberOfAdsWatchedInCurrentTotaliser() + 1) return &reward;
  return nullptr;
}

DateTime AdTotaliserSystem::GetAdTotaliserCooldownEndTime() const {
  if (GetAdTotaliserState() != AdTotaliserState::OnCooldown)
    Logger::WarnCh("VideoAds", "Ad totaliser is not on cooldown - cannot get cooldown end time.");
  return Data() ? Data()->totaliserStartTime() : DateTime();
}

DateTime AdTotaliserSystem::GetAdCooldownEndTime() const {
  return (Data() ? Data()->lastAdViewTime() : DateTime()) + Times(*gameConfig).adViewCooldownDuration();
}
bool AdTotaliserSystem::IsAdOnCooldown() const { return time->Timestamp() < GetAdCooldownEndTime(); }

std::string AdTotaliserSystem::WhyNoAd() const {
  if (!ShouldShowAdTotaliser()) return "Ad totaliser is in invalid state - cannot be shown.";
  if (GetAdTotaliserState() == AdTotaliserState::OnCooldown) return "Ad totaliser is on cooldown.";
  if (IsAdOnCooldown()) return "Ad totaliser - current ad is on cooldown.";
  return NumberOfAdsWatchedInCurrentTotaliser() < TotalAdCountRequired()
             ? ""
             : "Ad totaliser is in invalid state - ads watched cannot exceed total count required.";
}

void AdTotaliserSystem::AddAdTotaliserAnalytics(VexorAnalyticEvent& event) const {
  if (!CurrentTotaliser()) return;
  event.Add(AnalyticsNames::Ad_Totaliser_ID, CurrentTotaliser()->id)
      .Add(AnalyticsNames::Ad_Totaliser_Level, NumberOfAdsWatchedInCurrentTotaliser());
  if (const config::BeatmapTemplate* song = TopRewardBeatmap())
    event.Add(AnalyticsNames::Ad_Totaliser_Beatmap_ID, song->id);
}

// ---- The order of the totalisers

// An author can add, remove and move totalisers. The player goes on with theirs, or else with the one in its place. A
// totaliser can be listed twice. With `skipsMissing`, the next one takes the place of one that has left the content.
void AdTotaliserSystem::FollowTotaliser(bool skipsMissing) {
  const auto* settings = SettingsOf(gameConfig->GetVideoAdsProfileById(Data()->activeVideoAdsProfileId));
  if (!settings || settings->totalisers_id.empty()) return;
  const std::vector<std::uint32_t>& ids = settings->totalisers_id;
  int& place = Data()->profileTotaliserIndex;
  place = std::clamp(place, 0, int(ids.size()) - 1);
  const auto known = std::ranges::find(ids, Data()->currentTotaliser_id);
  if (ids[std::size_t(place)] != Data()->currentTotaliser_id && known != ids.end()) place = int(known - ids.begin());
  const auto isMissing = [&] { return !gameConfig->GetTotaliserTemplateById(ids[std::size_t(place)]); };
  while (skipsMissing && place + 1 < int(ids.size()) && isMissing()) ++place;
  Data()->currentTotaliser_id = ids[std::size_t(place)];
}

// The song stays the first reward. Each of the others goes to the step that is most like it. What was given goes to one
// that the player has reached, so that it is not given again. SavedPlaces compares that in place of checksums.
bool AdTotaliserSystem::TakeChangedSteps(const Totaliser& totaliser) {
  List<Reward>& rewards = Data()->currentTotaliserRewards;
  bool isSame = rewards.size() == totaliser.rewards.size();
  for (std::size_t i = 0; isSame && i < rewards.size(); ++i)
    isSame = rewards[i].countRequired == totaliser.rewards[i].countRequired;
  if (isSame) return false;
  std::vector<Ptr<Reward>> old, steps(totaliser.rewards.size());
  for (Reward& reward : rewards) old.push_back(&reward);
  SavedPlaces::Rewards known, now;
  for (std::size_t i = 1; i < old.size(); ++i)
    known.push_back(SavedPlaces::Describe(old[i]->countRequired, old[i]->collected));
  for (std::size_t i = 1; i < steps.size(); ++i) {
    const int required = totaliser.rewards[i].countRequired;
    now.push_back(SavedPlaces::Describe(required, required <= NumberOfAdsWatchedInCurrentTotaliser()));
  }
  const SavedPlaces places(known, std::move(now));
  if (!old.empty() && !steps.empty()) steps[0] = old[0];
  for (std::size_t i = 1; i < old.size(); ++i)
    if (const std::optional<int> place = places.Find(int(i) - 1)) steps[std::size_t(*place) + 1] = old[i];
  rewards.Clear();
  for (std::size_t i = 0; i < steps.size(); ++i) {
    if (!steps[i]) steps[i] = New<Reward>(profileTO->Root());
    steps[i]->countRequired = totaliser.rewards[i].countRequired;
    rewards.Add(steps[i]);
  }
  return true;
}

// An author can change the rewards, or give the profile of the ads another id. The watched ads always count.
void AdTotaliserSystem::TakeChangedContent() {
  model::AdTotaliserTO* data = profileTO->adTotaliser.get();
  if (!data || data->activeVideoAdsProfileId.empty()) return;
  if (!gameConfig->GetVideoAdsProfileById(data->activeVideoAdsProfileId) && ads->ActiveVideoAdsProfile())
    data->activeVideoAdsProfileId = ads->ActiveVideoAdsProfile()->id;
  FollowTotaliser(/*skipsMissing=*/true);
  const Totaliser* totaliser = CurrentTotaliser();
  if (!totaliser) {
    profileTO->adTotaliser = New<model::AdTotaliserTO>(profileTO->Root());
    return;
  }

  const auto* song = TopReward() ? As<const model::GachaBoxRewardTO>(TopReward()->reward.get()) : nullptr;
  const bool lacksSongs = song && BoxTests::LacksSongs(song->GachaBox.get());
  if (!TakeChangedSteps(*totaliser) && !lacksSongs) return;
  GenerateRewardsIfInvalid();
  ClaimValidRewards();
  if (NumberOfAdsWatchedInCurrentTotaliser() >= TotalAdCountRequired()) Cmd_MoveToNextTotaliser();
}

void AdTotaliserSystem::Cmd_OnSessionStarted() {
  TakeChangedContent();
  bool isExpired = GetAdTotaliserState() == AdTotaliserState::Expired;
  if (AdTotaliserEnabled()) {
    if (!CurrentTotaliser() || isExpired) Cmd_MoveToNextTotaliser();
  } else if (isExpired) {
    profileTO->adTotaliser = nullptr;
  }
}

void AdTotaliserSystem::Cmd_MoveToNextTotaliser() {
  if (!AdTotaliserEnabled())
    return Logger::ErrorCh(
        "AdTotaliser", ErrorCodes::AdTotaliserInvalidStateToStart, "Invalid state to start totaliser");
  const UserVideoAds::Profile* profile = ads->ActiveVideoAdsProfile();
  Ptr<model::AdTotaliserTO> old = profileTO->adTotaliser;
  bool wasRunning = CurrentTotaliser();
  profileTO->adTotaliser = nullptr;
  if (!SettingsOf(profile) || SettingsOf(profile)->totalisers_id.empty()) return;

  auto next = profileTO->adTotaliser = New<model::AdTotaliserTO>(profileTO->Root());
  next->activeVideoAdsProfileId = profile->id;
  int last = int(SettingsOf(profile)->totalisers_id.size()) - 1;
  if (old && old->activeVideoAdsProfileId == profile->id)
    next->profileTotaliserIndex = std::min(old->profileTotaliserIndex + 1, last);
  FollowTotaliser(/*skipsMissing=*/false);  // phones with older rules do not skip any
  next->set_totaliserStartTime(
      time->Timestamp() + (wasRunning ? Times(*gameConfig).totaliserCooldownDuration() : TimeSpan()));
  next->set_totaliserEndTime(next->totaliserStartTime() + Times(*gameConfig).totaliserDuration());
  next->set_lastAdViewTime(DateTime());  // the first ad is available at once
  GenerateRewardsIfInvalid();
}

void AdTotaliserSystem::Cmd_OnFtueSkipped() {
  profileTO->adTotaliser = nullptr;
  if (AdTotaliserEnabled()) Cmd_MoveToNextTotaliser();
  events->Dispatch(AdTotaliserUpdatedEvent{});
}

void AdTotaliserSystem::Cmd_OnSongsChanged() {
  if (!CurrentTotaliser()) return;
  GenerateRewardsIfInvalid();
  events->Dispatch(AdTotaliserUpdatedEvent{});
}

// ---- The rewards

void AdTotaliserSystem::GenerateRewardsIfInvalid() {
  const Totaliser* totaliser = CurrentTotaliser();
  if (!totaliser)
    return Logger::ErrorCh("AdTotaliser", ErrorCodes::AdTotaliserNoTotaliserSetCantGenerateRewards,
                           "Can't generate rewards as no totaliser is currently active");
  auto& rewards = Data()->currentTotaliserRewards;
  for (std::size_t i = 0; i < totaliser->rewards.size(); ++i) {
    const config::TotaliserReward& tier = totaliser->rewards[i];
    if (i >= rewards.size()) {
      auto created = New<Reward>(profileTO->Root());
      created->countRequired = tier.countRequired;
      rewards.Add(created);
    }
    Reward& entry = rewards[i];
    if (entry.collected || (entry.reward && rewardSystem->HasContentToBeRewarded(*entry.reward))) continue;
    if (Ptr<model::BaseRewardTO> reward =
            i == 0 ? GenerateTopReward(*totaliser) : rewardSystem->CalculateRewardTOFromTemplate(tier.reward.get()))
      entry.reward = reward;
  }
}

Ptr<model::BaseRewardTO> AdTotaliserSystem::GenerateTopReward(const Totaliser& totaliser) {
  config::GachaBoxTemplate* kind = BaseRewardTemplateExtensions::GetBoxRewarded(totaliser.rewards[0].reward.get());
  if (!kind) {
    Logger::ErrorCh("AdTotaliser", ErrorCodes::AdTotaliserTopRewardIsntSong,
                    Concat(totaliser.idLabel, " totaliser's top reward is not a gachabox template"));
    return {};
  }
  Ptr<model::GachaBoxTO> box = gachaBoxes->GenerateGachaBox(*kind);
  if (!box || !BoxTests::HasSongs(box.get())) return FindOtherTopReward();
  auto reward = New<model::GachaBoxRewardTO>(profileTO->Root());
  reward->GachaBox = box;
  return reward;
}

// A player who has won all songs gets something else for the ads that they have watched.
Ptr<model::BaseRewardTO> AdTotaliserSystem::FindOtherTopReward() {
  if (NumberOfAdsWatchedInCurrentTotaliser() == 0 || gachaBoxes->GetNumCampaignSongsLeft() > 0) return {};
  return rewardSystem->CalculateRewardTOFromTemplate(rewardSystem->TryFindSongReplacementReward().get());
}

void AdTotaliserSystem::ClaimValidRewards() {
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::AdTotaliserReward);
  bool isAnyClaimed = false;
  for (Reward& entry : Data()->currentTotaliserRewards) {
    if (entry.collected || !entry.reward || entry.countRequired > NumberOfAdsWatchedInCurrentTotaliser()) continue;
    const auto* box = As<const model::GachaBoxRewardTO>(entry.reward.get());
    if (box && box->GachaBox && BoxTests::IsFilledWhenOpened(box->GachaBox->box()))
      gachaBoxes->EvaluateGachaBoxBeatmaps(*box->GachaBox);
    rewardSystem->AddRewardFromTO(*entry.reward, transaction.get());
    entry.collected = true;
    isAnyClaimed = true;
  }
  if (isAnyClaimed) transaction->Complete();
}

void AdTotaliserSystem::Cmd_AdWatched() {
  ++Data()->numberOfAdsWatchedInCurrentTotaliser;
  Data()->set_lastAdViewTime(time->Timestamp());
  ClaimValidRewards();
  if (NumberOfAdsWatchedInCurrentTotaliser() >= TotalAdCountRequired()) Cmd_MoveToNextTotaliser();
  events->Dispatch(AdTotaliserUpdatedEvent{});
}

}  // namespace lumaro::logic
