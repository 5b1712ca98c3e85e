#include "logic/seasons/SeasonCmds.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/SongEvents.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserRandoms.h"
#include "logic/profile/UserRoosters.h"
#include "logic/random/VexorRandom.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/Replacements.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/SavedPlaces.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

static constexpr std::size_t kMostUnclaimablePasses = 5;

SeasonPremiumPassUnlockTransactionStep::SeasonPremiumPassUnlockTransactionStep(
    DrovikRoot& root, const LiveOpsSeasonTemplate* season) {
  StepTO = New<model::SeasonPremiumPassUnlockTransansactionStepTO>(root);
  StepTO->season_id = season ? season->id : 0;
}

bool SeasonPremiumPassUnlockTransactionStep::IsRefunded() const {
  return !ParentTransaction->GetChildTransactionSteps(*this, YesNoAny::Any).empty();
}

// ---- Points

void SeasonCmds::Cmd_SongEnded(SongCompletedData& play) {
  if (!play.Beatmap || !seasons->ActiveSeason()) return;
  seasons->PopulateBasicSeasonAnalytics(*play.BeatmapEndAnalyticEvent);
  if (!play.CanRewardSeasonPoints || play.SoftgateWasActive) return;
  int points = seasons->GetPointsPayoutForSongDifficultyAndGrade(
      GetDifficulty(play.BeatmapTemplate()), play.GradeAchieved.get());
  if (points > 0) Cmd_RewardPoints(points, play.Transaction.get());
}

void SeasonCmds::Cmd_RewardPoints(int points, Transaction* transaction) {
  if (!seasons->ActiveSeason()) return;
  currencies->Increase(seasons->SeasonPointsCurrency(), points, transaction);
  Cmd_OnCurrencyGiven(seasons->SeasonPointsCurrency());
}

void SeasonCmds::Cmd_OnCurrencyGiven(const config::CurrencyDefinition* currency) {
  if (!currency || currency != seasons->SeasonPointsCurrency() || !seasons->ActiveSeason()) return;
  int target = seasons->FindLevelIndexForPoints(seasons->SeasonPoints());
  KeepOutOfBonusLevels(target);
  if (seasons->LevelIndex() >= target) return;
  Cmd_SetPassLevel(target);
  events->Dispatch(Season_LeveledUpEvent{seasons->ActiveSeason(), target, /*UsedGems=*/false, {}});
}

// Without the pass, points above the last regular level are lost. If all are bonus levels, the player stays on the
// first one.
void SeasonCmds::KeepOutOfBonusLevels(int& target) {
  std::optional<int> firstBonus = seasons->FirstBonusLevel();
  if (settings->freePassCanGetBonusLevels || seasons->PremiumPassActive() || !firstBonus) return;
  target = std::min(target, *firstBonus - 1);
  if (*firstBonus >= seasons->NumLevels()) return;
  int surplus = seasons->SeasonPoints() - seasons->GetPointsRequiredForIndex(std::max(*firstBonus - 2, 0));
  if (surplus > 0) currencies->Set(seasons->SeasonPointsCurrency(), seasons->SeasonPoints() - surplus, nullptr);
}

void SeasonCmds::Cmd_AddSeasonLevels(int count, Transaction* transaction, TransactionStep* parentStep) {
  if (!seasons->ActiveSeason()) return;
  int from = seasons->LevelIndex(), to = std::min(from + count, seasons->NumLevels() - 1);
  int points = to > from ? seasons->GetPointsRequiredForIndex(to) - seasons->GetPointsRequiredForIndex(from) : 0;
  if (points <= 0) return;
  currencies->Increase(seasons->SeasonPointsCurrency(), points, transaction, parentStep);
  Cmd_OnCurrencyGiven(seasons->SeasonPointsCurrency());
}

void SeasonCmds::Cmd_SetPassLevel(int levelIndex) {
  for (int level = std::max(seasons->LevelIndex(), -1) + 1; level <= levelIndex; ++level)
    roosters->Cmd_Add(UserSeasons::GetNewSeasonLevelRoosterQueryFor(level));
  seasons->Data().levelIndex = levelIndex;
  if (!seasons->ActiveSeason()) return;
  for (const LiveOpsSeasonLevel& level : seasons->ActiveSeason()->levels)
    for (const config::BaseRewardTemplate* reward : {level.freeReward.get(), level.premiumReward.get()})
      if (const auto* card = BaseRewardTemplateExtensions::GetCallingCardRewarded(reward))
        callingCards->Cmd_SetCallingCardSeasonLevel(*card, levelIndex);
}

// An author can add, remove and move levels while the season runs. What the player has claimed follows its reward. They
// keep their points, and get more if they had reached a reward that needs more now.
void SeasonCmds::Cmd_FollowLevels() {
  if (!seasons->ActiveSeason()) return;
  model::PlayerSeasonsTO& data = seasons->Data();
  bool haveMoved = false;
  int points = seasons->SeasonPoints();
  for (const UserSeasons::RewardType type : {UserSeasons::RewardType::Free, UserSeasons::RewardType::Premium}) {
    const bool isPremium = type == UserSeasons::RewardType::Premium;
    SavedPlaces::Rewards rewards;
    for (const LiveOpsSeasonLevel& level : seasons->ActiveSeason()->levels)
      rewards.push_back(
          SavedPlaces::Describe(level.pointsRequired, isPremium ? level.premiumReward.get() : level.freeReward.get()));
    const SavedPlaces places(isPremium ? data.knownPremiumRewards : data.knownFreeRewards, std::move(rewards));
    FollowClaims(places, type);
    haveMoved |= places.HaveMoved();
    points = std::max(points, places.RaisePoints(seasons->SeasonPoints()));
  }
  if (!haveMoved) return;
  currencies->Set(seasons->SeasonPointsCurrency(), points, nullptr);
  Cmd_SetPassLevel(seasons->FindLevelIndexForPoints(points));
}

// Levels with an id of their own are stored by it.
void SeasonCmds::FollowClaims(const SavedPlaces& places, UserSeasons::RewardType type) {
  std::vector<std::uint32_t> followed;
  for (const std::uint32_t id : seasons->GetClaimedListToUse(type)) {
    const bool isOwnId =
        AnyOf(seasons->ActiveSeason()->levels, [&](const auto& level) { return level.migratedID == id && id != 0; });
    if (isOwnId) followed.push_back(id);
    else if (const std::optional<int> place = places.Find(int(id)))
      followed.push_back(seasons->CreateRewardPointer(*place, type).GetLevelIdForStorage());
  }
  seasons->GetClaimedListToUse(type) = std::move(followed);
}

int SeasonCmds::CountClaimable() const {
  const auto count = [&](const SavedPlaces::Rewards& rewards, UserSeasons::RewardType type) {
    return SavedPlaces::CountClaimable(rewards, seasons->SeasonPoints(), seasons->GetClaimedListToUse(type));
  };
  const int free = count(seasons->Data().knownFreeRewards, UserSeasons::RewardType::Free);
  if (!seasons->PremiumPassActive()) return free;
  return free + count(seasons->Data().knownPremiumRewards, UserSeasons::RewardType::Premium);
}

void SeasonCmds::Cmd_OnSessionStarted() {
  const int claimable = CountClaimable();
  Cmd_FollowLevels();
  KeepLevel();
  // Claims of levels with an id of their own do not tell which reward of the last session they were for.
  const bool hasOwnIds =
      seasons->ActiveSeason() &&
      AnyOf(seasons->ActiveSeason()->levels, [](const auto& level) { return level.migratedID != 0; });
  const int withdrawn = hasOwnIds ? 0 : claimable - CountClaimable();
  Cmd_GiveReplacements(*rewardSystem, RewardSource::SeasonLevelFreeReward, withdrawn);
}

// The price of levels may have changed. The player keeps the level, and the points are adjusted to fit it.
void SeasonCmds::KeepLevel() {
  int points = seasons->SeasonPoints(), level = seasons->LevelIndex(),
      byPoints = seasons->FindLevelIndexForPoints(points);
  if (!seasons->ActiveSeason() || points <= 0 || !seasons->GetLevelAtIndex(level) || byPoints == level) return;
  int right =
      byPoints < level ? seasons->GetPointsRequiredForIndex(level)
      : seasons->GetLevelAtIndex(level + 1)
          ? std::max(seasons->GetPointsRequiredForIndex(level + 1) - 1, seasons->GetPointsRequiredForIndex(level))
          : points;
  currencies->Set(seasons->SeasonPointsCurrency(), right, nullptr);
}

// ---- Songs and the premium pass

std::vector<config::BeatmapTemplate*> SeasonCmds::SongsToGive() {
  std::vector<config::BeatmapTemplate*> songs =
      seasons->ActiveSeason() ? seasons->ActiveSeason()->beatmaps() : std::vector<config::BeatmapTemplate*>();
  std::erase_if(songs, [&](auto* song) {
    return !campaignSongs->IsUserPlayable(song) || beatmaps->IsOwned(song) || purchases->IsTrackingBeatmap(song);
  });
  return songs;
}

void SeasonCmds::Cmd_ClaimSeasonSongReward(Transaction* transaction, TransactionStep* parentStep) {
  std::vector<config::BeatmapTemplate*> songs = SongsToGive();
  if (songs.empty()) return;
  config::BeatmapTemplate* song =
      songs[std::size_t(VexorRandom(randoms->GetNextRandomGachaSeed()).Range(0, int(songs.size())))];
  unlockSong->Cmd_UnlockSong(*song, config::BeatmapRewardSource::ShopRecordBox, transaction, parentStep);
  for (SongAddedTransactionStep* step : transaction->FindStepsForType<SongAddedTransactionStep>())
    if (step->Beatmap() == song) return step->SetGachaBoxVisual(settings->seasonBoxVisual());
}

void SeasonCmds::Cmd_SetPremiumPassActive(bool active) {
  seasons->Data().premiumPassActive = active;
  visuals->Cmd_SetPremiumSeason(active && seasons->ActiveSeason() ? seasons->ActiveSeason()->id : 0);
  events->Dispatch(BasicProfileInfoChangedEvent{});
}

// The store can confirm a pass after its season has ended. It is then used for the current season. If that is not
// possible, it is stored, so that the support can help. For a second pass of the same season, the player gets gems.
void SeasonCmds::Cmd_ClaimPremiumPass(const config::SeasonPremiumPassRewardTemplate& reward, Transaction* transaction,
                                      TransactionStep* parentStep, RewardSource source) {
  LiveOpsSeasonTemplate* season = seasons->ActiveSeason();
  const bool isForThisSeason =
      season && (reward.season_id == 0 || reward.season_id == season->id || !seasons->PremiumPassActive());
  const model::CurrencyAmountTO* refund =
      isForThisSeason && seasons->PremiumPassActive() ? settings->ownedPassCurrencyRefund.get() : nullptr;
  auto step =
      New<SeasonPremiumPassUnlockTransactionStep>(gameConfig->Root(), isForThisSeason && !refund ? season : nullptr);
  if (transaction) transaction->AddStep(step, parentStep, source);
  if (refund) {
    currencies->Increase(refund->currency(), refund->amount, transaction, step.get());
  } else if (isForThisSeason) {
    Cmd_SetPremiumPassActive(true);
    roosters->Cmd_Add(UserSeasons::GetPremiumPassNotSeenQuery());
    events->Dispatch(Season_PremiumPassClaimed{});
  } else {
    auto& missed = seasons->Data().unclaimablePremiumPassSeasons_id;
    missed.push_back(reward.season_id);
    if (missed.size() > kMostUnclaimablePasses) missed.erase(missed.begin());
  }
}

}  // namespace lumaro::logic
