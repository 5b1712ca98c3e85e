#include "logic/campaign/SongRemovalSystem.h"

#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/utilities/Queries.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/songconfig.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

// Returns the same song for all players who lack the same songs.
BeatmapTemplate* SongRemovalSystem::ChooseDeluxeBeatmap() {
  std::vector<BeatmapTemplate*> candidates = deluxeBeatmaps->UnlockableDeluxeBeatmaps();
  if (candidates.empty()) return nullptr;
  SortStable(candidates, [](const BeatmapTemplate* a, const BeatmapTemplate* b) { return a->id <=> b->id; });
  return candidates[std::size_t(VexorRandom(1).GetNext()) % candidates.size()];
}

VexorResult SongRemovalSystem::Cmd_ClaimSongRemovalReward(std::uint32_t removedSongId) {
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongRemoval);
  const BeatmapTemplate* removed = songConfig->Beatmaps.ById(removedSongId);
  bool wasDeluxe = GetBeatmapType(removed) == BeatmapVariantType::Promode;
  if (BeatmapTemplate* other = wasDeluxe ? ChooseDeluxeBeatmap() : nullptr) {
    auto song = New<config::BeatmapRewardTemplate>(gameConfig->Root());
    song->Beatmap_id = other->id;
    rewardSystem->AddRewardFromTemplate(song.get(), transaction.get());
  } else {
    const config::Config& settings = *gameConfig->Config;
    config::GachaBoxTemplate* kind =
        settings.SongRemovalGachaBoxReward ? settings.SongRemovalGachaBoxReward->GachaBox() : nullptr;
    if (!kind)
      return VexorResult::CreateFail(ErrorCodes::NullObject, "No SongRemovalGachaBoxReward specified in content.");
    Ptr<model::GachaBoxTO> box = gachaBoxes->GenerateGachaBox(*kind);
    if (BoxTests::HasSongs(box.get())) {
      auto reward = New<model::GachaBoxRewardTO>(gameConfig->Root());
      reward->GachaBox = box;
      reward->Source = RewardSource::SongRemoval;
      rewardSystem->AddRewardFromTO(*reward, transaction.get());
    } else if (settings.SongRemovalFallbackReward) {
      rewardSystem->AddRewardFromTemplate(settings.SongRemovalFallbackReward.get(), transaction.get());
    } else {
      return VexorResult::CreateSuccess();
    }
  }
  transaction->Complete();
  auto songs = transaction->FindStepsForType<SongAddedTransactionStep>(YesNoAny::No);
  events->Dispatch(BeatmapRemovalCompensationEvent{
      removedSongId, songs.empty() ? nullptr : songs[0]->Beatmap(),
      AuditHelpers::GetBalanceChanges(transaction.get())});
  return VexorResult::CreateSuccess();
}

TimeSpan SongRemovalSystem::GetUnlimitedPlayTimeSpanForDisabledSongsCount(int disabledSongsCount) const {
  const auto* settings = gameConfig->SongDisableSettings.get();
  if (!settings) return {};
  return std::min(TimeSpan::FromMilliseconds(settings->unlimitedPlayPerSongDisabledMsecs * disabledSongsCount),
                  settings->maxUnlimitedPlayRewarded());
}

VexorResult SongRemovalSystem::Cmd_ClaimSongsDisabledReward(const std::vector<std::uint32_t>& disabledSongIds) {
  if (disabledSongIds.empty()) return VexorResult::CreateSuccess();
  const TimeSpan unlimited = GetUnlimitedPlayTimeSpanForDisabledSongsCount(int(disabledSongIds.size()));
  config::BaseRewardTemplate* other = gameConfig->Config->SongRemovalFallbackReward.get();
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongRemoval);
  if (unlimited > TimeSpan() || !other) {
    auto reward = New<model::UnlimitedPlayRewardTO>(gameConfig->Root());
    reward->set_unlimitedPlayTime(unlimited);
    rewardSystem->AddRewardFromTO(*reward, transaction.get());
  } else {
    rewardSystem->AddRewardFromTemplate(other, transaction.get());
  }
  transaction->Complete();
  return VexorResult::CreateSuccess();
}

// ---- Checking rewards

template <class TReward>
std::string SongLegalStatusUtils::LegalStateResult<TReward>::ErrorMessage() const {
  std::string text = "Reward list contains removed beatmaps: ";
  for (std::uint32_t id : InvalidBeatmapIds) text += Concat(id, ", ");
  return text;
}
template struct SongLegalStatusUtils::LegalStateResult<config::BaseRewardTemplate>;
template struct SongLegalStatusUtils::LegalStateResult<model::BaseRewardTO>;

bool SongLegalStatusUtils::IsInvalid(std::uint32_t beatmapId, Ids& invalid) {
  if (beatmapId == 0 || !campaignSongs->ShouldCompensate(songConfig->Beatmaps.ById(beatmapId))) return false;
  invalid.push_back(beatmapId);
  return true;
}

bool SongLegalStatusUtils::Prune(Ids& beatmaps, Ids& invalid) {
  std::erase_if(beatmaps, [&](std::uint32_t id) { return IsInvalid(id, invalid); });
  return !beatmaps.empty();
}

bool SongLegalStatusUtils::Sanitise(const config::BaseRewardTemplate& reward, Ids& invalid) {
  if (const auto* song = As<const config::BeatmapRewardTemplate>(&reward)) return !IsInvalid(song->Beatmap_id, invalid);
  const auto* featured = As<const config::FeaturedSongRewardTemplate>(&reward);
  if (!featured || !featured->BeatmapPicker) return true;
  std::size_t before = invalid.size();
  for (const auto& group : featured->BeatmapPicker->SelectionGroups)
    for (std::uint32_t id : group.CuratedSongs_id) IsInvalid(id, invalid);
  return invalid.size() == before;
}

bool SongLegalStatusUtils::Sanitise(model::BaseRewardTO& reward, Ids& invalid, bool isInBundle) {
  if (const auto* song = As<model::BeatmapRewardTO>(&reward)) return !IsInvalid(song->Beatmap_id, invalid);
  if (auto* box = As<model::GachaBoxRewardTO>(&reward)) {
    model::BeatmapSelectionTO* selection = box->GachaBox ? box->GachaBox->beatmapSelection.get() : nullptr;
    if (!selection || (isInBundle && selection->beatmapsAreOptions)) return true;
    return Prune(selection->beatmaps_id, invalid) || isInBundle;
  }
  if (isInBundle) return true;
  if (auto* featured = As<model::FeaturedSongRewardTO>(&reward))
    return featured->BeatmapSelection && Prune(featured->BeatmapSelection->beatmaps_id, invalid);
  if (auto* bundle = As<model::LiveOpsBundleRewardTO>(&reward)) {
    for (std::size_t i = bundle->rewards.size(); i-- > 0;)
      if (!Sanitise(bundle->rewards[i], invalid, /*isInBundle=*/true)) bundle->rewards.RemoveAt(i);
    return !bundle->rewards.empty();
  }
  return true;
}

template <class TReward>
static std::optional<SongLegalStatusUtils::LegalStateResult<TReward>> Check(
    const List<TReward>& rewards, auto isValid) {
  SongLegalStatusUtils::LegalStateResult<TReward> result;
  for (TReward& reward : rewards)
    if (isValid(reward, result.InvalidBeatmapIds)) result.SanitisedRewards.Add(&reward);
  if (result.InvalidBeatmapIds.empty()) return {};
  return result;
}

std::optional<SongLegalStatusUtils::LegalStateResult<config::BaseRewardTemplate>>
SongLegalStatusUtils::CheckRewardsLegalState(const config::BaseRewardCollectionTemplate* rewards) {
  if (!rewards) return {};
  return Check(rewards->Rewards, [&](auto& reward, Ids& invalid) { return Sanitise(reward, invalid); });
}

std::optional<SongLegalStatusUtils::LegalStateResult<model::BaseRewardTO>>
SongLegalStatusUtils::CheckRewardsTOLegalState(const model::BaseRewardCollectionTO* rewards) {
  if (!rewards) return {};
  return Check(rewards->Rewards, [&](auto& reward, Ids& invalid) { return Sanitise(reward, invalid); });
}

}  // namespace lumaro::logic
