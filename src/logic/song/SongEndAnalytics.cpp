#include "logic/song/SongEndAnalytics.h"

#include "logic/analytics/AnalyticsUtils.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/friends/LeaderboardNaming.h"
#include "logic/profile/SongEvents.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/requirements/Requirements.h"
#include "model/config/analytics.h"
#include "model/config/campaign.h"
#include "model/config/game.h"
#include "model/config/notes.h"
#include "model/config/onboarding.h"
#include "model/vantor.commands/song.h"

namespace lumaro::logic {

void SongEndAnalytics::AddResult(const SongCompletedData& play) const {
  if (!analytics->Enabled) return;
  const commands::RhythmGameEnded_VexorAudit& audit = *play.Data;
  VexorAnalyticEvent& event = *play.BeatmapEndAnalyticEvent;
  event.Add(AnalyticsNames::MaxStreak, audit.maxStreak)
      .Add(AnalyticsNames::MultiplierMaximum, double(audit.maxStreakMultiplier))
      .Add(AnalyticsNames::StageIndex, audit.checkpointReached)
      .Add(AnalyticsNames::PlayId, play.SongUid)
      .Add(AnalyticsNames::BeatmapId, audit.song_id)
      .Add(AnalyticsNames::PointsScored, audit.score->absoluteScore)
      .Add(AnalyticsNames::Rank_Beatmap,
           Concat(audit.currentBeatmapLeaderboardRank, ":", audit.currentBeatmapLeaderboardNumEntries))
      .Add(AnalyticsNames::NotesMiss, audit.numOfMissTaps);
  AnalyticsUtils::AddInteractionScoresToEvent(
      event, audit.scoreTypeCounts, audit.numOfLateOkScoreTypes, audit.numOfTooEarlyScores,
      audit.deluxeInteractionScores.get());
  currencies->AddCommonCurrenciesToAnalyticEvent(event);
}

void SongEndAnalytics::TrackNewGrade(const SongCompletedData& play, const config::Grade& grade) const {
  if (!analytics->Enabled) return;
  auto collected = New<VexorAnalyticEvent>(AnalyticsNames::CollectEvent);
  collected->Add(AnalyticsNames::RewardSource, "SongEnd")
      .Add(AnalyticsNames::Item, grade.idLabel)
      .Add(AnalyticsNames::ItemQuantity, 1)
      .Add(AnalyticsNames::BeatmapId, play.Data->song_id)
      .Add(AnalyticsNames::PlayId, play.SongUid);
  deluxeBeatmaps->PopulateCollectAnalytics(*collected);
  analytics->Track(collected);
}

void SongEndAnalytics::TrackOwnedSong(const SongCompletedData& play) const {
  if (!analytics->Enabled) return;
  using enum config::BeatmapVariantType;
  TrackTouchBugs(play);
  auto progress = New<VexorAnalyticEvent>(AnalyticsNames::RecordBox_Progress);
  progress->Add(AnalyticsNames::PlayId, play.SongUid);
  campaignGachaBoxes->AddBoxIdsIntoAnalytic(*progress);
  analytics->Track(progress);

  VexorAnalyticEvent& ended = *play.BeatmapEndAnalyticEvent;
  ended.Add(AnalyticsNames::LeaderboardRegularScoreTotal, beatmaps->CalculateTotalSongsScore(Regular)->absoluteScore)
      .Add(AnalyticsNames::LeaderboardDeluxeScoreTotal, beatmaps->CalculateTotalSongsScore(Promode)->absoluteScore)
      .Add(AnalyticsNames::LeaderboardId, leaderboards->GetGlobalLeaderboardName(Regular))
      .Add(AnalyticsNames::DeluxeLeaderboardId, leaderboards->GetGlobalLeaderboardName(Promode));
  grades->PopulateTotalMedalAnalytics(ended);
  deluxeBeatmaps->PopulateRhythmGameEndedAnalytics(ended);
  TrackKindsOfNotes(play);
}

void SongEndAnalytics::TrackTouchBugs(const SongCompletedData& play) const {
  const config::TouchBugsAnalyticsData* touches = play.Data->touchBugAnalyticsData.get();
  if (!touches) return;
  auto event = New<VexorAnalyticEvent>(AnalyticsNames::TouchBugEvent);
  event->Add(AnalyticsNames::BeatmapId, play.Data->song_id)
      .Add(AnalyticsNames::PlayId, play.SongUid)
      .Add(AnalyticsNames::TouchBug_TapBelowMissesCount, touches->tap_below_misses_count)
      .Add(AnalyticsNames::TouchBug_TapBelowMissesThatCausedFailCount, touches->tap_below_misses_that_caused_fail_count)
      .Add(AnalyticsNames::TouchBug_SingleTapWouldHaveConsumedAdjacentTileCount,
           touches->single_tap_would_have_consumed_adjacent_tile_count)
      .Add(AnalyticsNames::TouchBug_AverageTouchStartTimestampOffset, touches->average_touch_start_timestamp_offset)
      .Add(AnalyticsNames::TouchBug_MaxTouchStartTimestampOffset, touches->max_touch_start_timestamp_offset)
      .Add(AnalyticsNames::TouchBug_AverageTouchTimestampOffset, touches->average_touch_timestamp_offset)
      .Add(AnalyticsNames::TouchBug_MaxTouchTimestampOffset, touches->max_touch_timestamp_offset)
      .Add(AnalyticsNames::TouchBug_TouchOffsetDeltaFromPerfect, touches->touch_offset_delta_from_perfect);
  analytics->Track(event);
}

// The content decides for which players this is of interest.
void SongEndAnalytics::TrackKindsOfNotes(const SongCompletedData& play) const {
  if (!gameConfig->FtueConfig ||
      !requirements->IsRequirementsMet(gameConfig->FtueConfig->sendFullInteractionTypeAnalyticsRequirement()))
    return;
  using enum config::GameInteractionType;
  static constexpr struct {
    const char* name;
    config::GameInteractionType type;
  } kKinds[] = {
      {AnalyticsNames::BeatmapGameplayTapEvent, Tap},
      {AnalyticsNames::BeatmapGameplaySwipeEvent, Flick},
      {AnalyticsNames::BeatmapGameplayHoldEvent, Hold},
      {AnalyticsNames::BeatmapGameplayHoldSwipeEvent, HoldFlick}};
  for (auto& kind : kKinds) {
    for (auto& entry : play.Data->interactionTypeAndCountPerStreakMultiplier) {
      if (entry.InteractionType != kind.type) continue;
      auto event = New<VexorAnalyticEvent>(kind.name);
      event->Add(AnalyticsNames::PlayId, play.SongUid);
      AnalyticsUtils::AddInteractionScoresToEvent(
          *event, entry.ScoreTypeCounts, entry.NumOfLateOkScoreTypes, 0, nullptr);
      analytics->Track(event);
      break;
    }
  }
}

void SongEndAnalytics::TrackEnd(const SongCompletedData& play) const {
  if (!analytics->Enabled) return;
  play.BeatmapEndAnalyticEvent->Add(AnalyticsNames::GradeId, play.GradeAchieved ? play.GradeAchieved->id : 0u);
  analytics->Track(play.BeatmapEndAnalyticEvent);
}

}  // namespace lumaro::logic
