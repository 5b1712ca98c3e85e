#include "game/frontend/players/stats/ProfileStatsDataProvider.h"

#include "game/services/comms/ConnectionNotice.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/LeaderboardEvents.h"
#include "game/services/social/boards/SocialLeaderboards.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/grades/SkillRatingCalculator.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/cosmetics/LiveOpsConfigExtensions.h"
#include "logic/features/FeatureFlags.h"
#include "logic/friends/LeaderboardNaming.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/beatmaps.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/scoring.h"
#include "model/config/songs.h"
#include "model/vantor.commands/profile.h"
#include "model/vantor.model.h"
#include "model/vantor.model/cosmetics.h"
#include "model/vantor.model/social.h"
#include "model/vexor.model.h"
#include "net/IOnlineStatus.h"

namespace lumaro {

void ProfileStatsDataProvider::OnInjected() {
  listChangedDispatcher->Add(this, &ProfileStatsDataProvider::OnLeaderboardListChanged);
}

bool ProfileStatsDataProvider::PlayerViewingEnabled() const { return featureFlags->PlayerViewingEnabled(); }

// ---- The user's own statistics

const Ref<PublicProfileStatsData>& ProfileStatsDataProvider::UserStatsData() {
  if (!userStatsData) UpdateUserStatsData();
  return userStatsData;
}

void ProfileStatsDataProvider::UpdateUserStatsData() {
  if (!userStatsData) userStatsData = New<PublicProfileStatsData>();
  PopulateSharedDataFor(*userProfileTO, *userStatsData);
  userStatsData->HighestGrades = userGrades->HighestGrades();
  userStatsData->TotalStars = userGrades->TotalStarsEarned();
}

// Any page of a global leaderboard contains the user's own rank, so one row is enough.
void ProfileStatsDataProvider::LoadUserRanks(const Callback<>& onLoaded) {
  for (auto type : {config::BeatmapVariantType::Regular, config::BeatmapVariantType::Promode}) {
    const logic::LeaderboardInfo league = leaderboardNaming->GetGlobalLeaderboardInfo(type, /*friendsOnly=*/false);
    leaderboards->ClearLeaderboardIfExpired(league);
    leaderboards->TryLoadNext(
        league, /*targetTotalListCount=*/1, {this, [onLoaded](const SyncResult&) { onLoaded(); }});
  }
}

void ProfileStatsDataProvider::OnLeaderboardListChanged(const LeaderboardListChangedEvent& event) {
  const config::BeatmapVariantType type = event.Leaderboard.BeatmapType;
  if (!event.PlayerEntry ||
      !event.Leaderboard.AreTheSame(leaderboardNaming->GetGlobalLeaderboardInfo(type, /*friendsOnly=*/false)))
    return;
  PublicProfileStatsData& stats = *UserStatsData();
  PublicProfileStatsSubData& half = type == config::BeatmapVariantType::Promode ? stats.DeluxeStats : stats.NormalStats;
  half.SetGlobalStats(event.PlayerEntry->Position, event.PlayerEntry->Percentile);
}

// ---- Other players' statistics

void ProfileStatsDataProvider::LoadDataFor(const std::string& clide, Callback<Ref<PublicProfileStatsData>> callback) {
  if (clide == socialPlayers->User().Clide) {
    UpdateUserStatsData();
    return callback(userStatsData);
  }
  if (onlineStatus->IsMocked()) {  // simulated players have only a number of stars
    auto stats = New<PublicProfileStatsData>();
    stats->TotalStars = socialPlayers->GetOrCreatePlayer(clide).TotalStars();
    return callback(stats);
  }
  if (!connection->ServerAnswers()) return callback(nullptr);
  coroutineRunner->StartCoroutine(AskServerFor(clide, std::move(callback)));
}

Task<> ProfileStatsDataProvider::AskServerFor(std::string clide, Callback<Ref<PublicProfileStatsData>> callback) {
  co_await vexorGameClient->Answered();
  auto request = New<commands::GetPublicProfile_VexorRpcReq>(gameConfig->Root());
  request->clide = clide;
  vexorGameClient->Request(
      request, {this, [this, callback](const logic::VexorResponseResult& answer) {
                  callback(StatsOf(*Cast<commands::GetPublicProfile_VexorRpcResp>(answer.Response.get())));
                }});
}

Ref<PublicProfileStatsData> ProfileStatsDataProvider::StatsOf(
    const commands::GetPublicProfile_VexorRpcResp& answer) const {
  if (!answer.profile) return nullptr;
  auto stats = New<PublicProfileStatsData>();
  PopulateSharedDataFor(*answer.profile, *stats);
  PopulateOtherPlayerGradeData(*answer.profile, *stats);
  if (const auto& place = answer.leaderboardInfo) stats->NormalStats.SetGlobalStats(place->position, place->percentile);
  if (const auto& place = answer.deluxeLeaderboardInfo)
    stats->DeluxeStats.SetGlobalStats(place->position, place->percentile);
  return stats;
}

void ProfileStatsDataProvider::PopulateOtherPlayerGradeData(
    const model::MyProfileTO& profileTO, PublicProfileStatsData& stats) const {
  if (!profileTO.beatmaps) return;
  const model::BeatmapsTO& songs = *profileTO.beatmaps;
  const auto totals = gradingSystem->CalculateTotalStarsAndMedalsFromSongs({&songs.beatmaps, &songs.disabledBeatmaps});
  stats.TotalStars = totals.Stars;
  for (const auto& [grade, count] : totals.Medals) {
    auto medal = New<model::GradeCountTO>(gameConfig->Root());
    medal->grade_id = grade->id;
    medal->count = count;
    stats.HighestGrades.Add(medal);
  }
}

// ---- Counting

static void CountCosmetics(const model::MyProfileTO& profileTO, PublicProfileStatsData& stats) {
  auto countOf = [](const auto& list) { return static_cast<int>(list.size()); };
  const auto* emojis = profileTO.Root().GetDb<liveopsemojiconfig::LiveOpsEmojiConfig>();
  stats.Emojis = logic::LiveOpsConfigExtensions::GetNumberOfUnlockedEmojis(emojis, &profileTO);
  if (profileTO.callingCards) stats.CallingCards = countOf(profileTO.callingCards->unlockedCallingCards);
  for (model::BaseSubProfileTO& part : profileTO.subProfileTOs) {
    if (auto* skins = As<model::PlayerTrackSkinsTO>(&part)) stats.TrackSkins = countOf(skins->owned_id);
    if (auto* icons = As<model::PlayerProfileIconsTO>(&part)) stats.ProfileImages = countOf(icons->owned_id);
  }
}

void ProfileStatsDataProvider::PopulateSharedDataFor(
    const model::MyProfileTO& profileTO, PublicProfileStatsData& stats) const {
  if (profileTO.vexorData) stats.CreationTime = profileTO.vexorData->creationTime();
  CountCosmetics(profileTO, stats);

  stats.RecentlyLikedSongs.clear();
  std::vector<BeatmapTemplate*> liked;
  if (profileTO.likedBeatmaps) liked = profileTO.likedBeatmaps->likedBeatmaps();
  for (auto song = liked.rbegin(); song != liked.rend() && stats.RecentlyLikedSongs.size() < MaxSongs; ++song)
    if (*song && campaignSongs->IsUserPlayable(*song)) stats.RecentlyLikedSongs.push_back(*song);

  if (!profileTO.beatmaps) return;
  const List<model::BeatmapTO>& songs = profileTO.beatmaps->beatmaps;
  CountSongs(songs, /*deluxe=*/false, stats.NormalStats);
  CountSongs(songs, /*deluxe=*/true, stats.DeluxeStats);

  std::vector<const model::BeatmapTO*> byPlays;
  stats.TotalPlays = 0;
  for (const model::BeatmapTO& song : songs) {
    if (song.template_() && song.PlayedCount > 0) byPlays.push_back(&song);
    if (campaignSongs->IsUserPlayable(song.template_())) stats.TotalPlays += song.PlayedCount;
  }
  SortStable(
      byPlays, [](const model::BeatmapTO* a, const model::BeatmapTO* b) { return b->PlayedCount <=> a->PlayedCount; });
  stats.MostPlayedSongs.clear();
  for (std::size_t i = 0; i < std::min(MaxSongs, byPlays.size()); ++i)
    stats.MostPlayedSongs.push_back(byPlays[i]->template_());
}

void ProfileStatsDataProvider::CountSongs(
    const List<model::BeatmapTO>& songs, bool deluxe, PublicProfileStatsSubData& half) const {
  half = {.GlobalStatsSet = half.GlobalStatsSet,
          .GlobalPosition = half.GlobalPosition,
          .GlobalPercentile = half.GlobalPercentile};
  const config::CommonDefines& defines = *gameConfig->CommonDefines;
  const struct {
    const config::SongDifficulty* difficulty;
    int &best, &average;
  } levels[] = {{defines.NormalDifficulty(), half.BestScoreNormal, half.AverageScoreForNormalSongs},
                {defines.HardDifficulty(), half.BestScoreHard, half.AverageScoreForHardSongs},
                {defines.ExtremeDifficulty(), half.BestScoreExtreme, half.AverageScoreForExtremeSongs}};
  for (const auto& level : levels)
    level.average =
        skillRatingCalculator->CalculateSkillRatingWithBeatmaps(songs, level.difficulty, deluxe)->Score->absoluteScore;

  for (const model::BeatmapTO& song : songs) {
    const BeatmapTemplate* beatmap = song.template_();
    if (!beatmap || deluxe != (logic::GetBeatmapType(beatmap) == config::BeatmapVariantType::Promode)) continue;
    half.NumPerfectScores += song.HighestScore && song.HighestScore->normalizedScore >= 1;
    if (!campaignSongs->IsUserPlayable(beatmap)) continue;
    const int score = song.HighestScore ? song.HighestScore->absoluteScore : 0;
    ++half.SongCount;
    half.NumCompletions += song.HighestCheckpoint >= logic::GetNumStars(beatmap);
    half.TotalScore += score;
    for (const auto& level : levels)
      if (level.difficulty == logic::GetDifficulty(beatmap)) level.best = std::max(level.best, score);
  }
}

}  // namespace lumaro
