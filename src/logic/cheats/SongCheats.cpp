#include "logic/cheats/SongCheats.h"

#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/BeatmapTOExtensions.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/SongEvents.h"
#include "logic/utilities/Queries.h"

namespace lumaro::logic {

void SongCheats::Unlock(BeatmapTemplate* song, Transaction& transaction) {
  if (song && !beatmaps->IsOwned(song))
    unlockSong->Cmd_UnlockSong(*song, config::BeatmapRewardSource::Cheat, &transaction, nullptr);
}

void SongCheats::UnlockFirst(const Beatmaps& songs, int count, Transaction& transaction) {
  for (int i = 0; i < std::min(count, int(songs.size())); ++i) Unlock(songs[std::size_t(i)], transaction);
}

void SongCheats::UnlockAllButFirst(int countToLeaveLocked, std::uint32_t genreTag, bool onlyInUserRank,
                                   Transaction& transaction) {
  Beatmaps locked;
  for (BeatmapTemplate* song : campaignSongs->AllUserPlayableBeatmaps().Beatmaps()) {
    bool isOfGenre = genreTag == 0 || (song->Song() && Contains(song->Song()->GenreTags_id, genreTag));
    if (isOfGenre && !IsTutorial(song) && !beatmaps->IsOwned(song) &&
        (!onlyInUserRank || campaignSongs->IsSongAvailableInUserRank(song)))
      locked.push_back(song);
  }
  for (std::size_t i = std::size_t(std::max(0, countToLeaveLocked)); i < locked.size(); ++i)
    Unlock(locked[i], transaction);
  if (!beatmaps->Songs().empty())
    frontend->SetSelectedBeatmap(beatmaps->Songs()[beatmaps->Songs().size() - 1].template_());
}

void SongCheats::Lock(std::uint32_t song) {
  beatmaps->SubCmd_LockSong(song);
  events->Dispatch(SongCollectionDataChanged{.OwnedListChanged = true});
}

// ---- Scores

config::Grade* SongCheats::FindGrade(const BeatmapTemplate& song, auto isWanted) {
  for (config::Grade* grade : grading->GetSortedGradesAscending(GetBeatmapType(&song)))
    if (isWanted(*grade)) return grade;
  return nullptr;
}

void SongCheats::Complete(const BeatmapTemplate* song, int gradeRank, bool perfectScore, Transaction& transaction) {
  transaction.Setup(RewardSource::SongEnd);
  model::BeatmapTO* owned = beatmaps->GetOwnedBeatmap(song);
  config::Grade* grade =
      owned ? FindGrade(*song, [&](const config::Grade& each) { return each.rank == gradeRank; }) : nullptr;
  if (!grade) return;
  bool isPerfect = owned->HighestScore && owned->HighestScore->normalizedScore >= 1;
  if (BeatmapTOExtensions::HasAlreadyAchievedGrade(owned, *grade) && (!perfectScore || isPerfect)) return;

  GradingSystem::BeatmapScoreStruct reached = grading->GetRequiredScoreForGrade(grade, GetDifficulty(song));
  if (perfectScore)
    reached = {1, BeatmapScoreExtensions::ConvertNormalizedScoreToAbsoluteScore(1, GetDifficulty(song), *gameConfig)};
  auto score = New<config::BeatmapScore>(owned->Root());
  score->normalizedScore = reached.normalizedScore;
  score->absoluteScore = reached.absoluteScore;
  owned->HighestScore = score;
  owned->HighestGrade_id = grade->id;
  ++owned->PlayedCount;
  owned->AbsoluteLifetimeScore += score->absoluteScore;
  owned->NormalizedLifetimeScore += score->normalizedScore;

  int starsBefore = grades->TotalStarsEarned();
  grades->Recalculate(&transaction);
  starMilestones->Cmd_CalculateMilestoneChanges(transaction, starsBefore, grades->TotalStarsEarned());
  RhythmGameEndedEvent ended;
  ended.BeatmapTemplate = owned->template_();
  deluxeBeatmaps->Cmd_HandleRhythmGameEnded(ended);
  TellOfChange();
}

void SongCheats::AddStars(int count, Transaction& transaction) {
  while (count > 0) {
    for (std::size_t i = 0; i < beatmaps->Songs().size(); ++i) {
      const model::BeatmapTO& owned = beatmaps->Songs()[i];
      const BeatmapTemplate* song = owned.template_();
      if (!song || IsTutorial(song)) continue;
      for (; count > 0; --count) {
        int stars = BeatmapTOExtensions::GetTotalStarsAchieved(&owned);
        const config::Grade* next =
            FindGrade(*song, [&](const config::Grade& grade) { return grade.starsForAchievingGrade == stars + 1; });
        if (!next) break;
        Complete(song, next->rank, /*perfectScore=*/false, transaction);
        if (BeatmapTOExtensions::GetTotalStarsAchieved(&owned) <= stars) break;
      }
    }
    Beatmaps locked = campaignSongs->GetUnownedBeatmapsInUserRank();
    if (count < 1 || locked.empty()) return;
    Unlock(locked[0], transaction);
  }
}

void SongCheats::SetBestScore(const BeatmapTemplate* song, int absoluteScore) {
  model::BeatmapTO* owned = beatmaps->GetOwnedBeatmap(song);
  if (!owned || absoluteScore <= (owned->HighestScore ? owned->HighestScore->absoluteScore : 0)) return;
  owned->HighestScore =
      BeatmapScoreExtensions::CreateFromAbsoluteScore(absoluteScore, GetDifficulty(song), *gameConfig);
  owned->set_HighestGrade(grading->CalculateGradeFromScore(owned->HighestScore.get(), *song));
  grades->Recalculate(nullptr);
  TellOfChange();
}

void SongCheats::TellOfChange() {
  events->Dispatch(SongCollectionDataChanged{.SongDetailChanged = true});
  events->Dispatch(BasicProfileInfoChangedEvent{});
}

}  // namespace lumaro::logic
