#include "logic/rewards/transactions/SongTransactionSteps.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/scoring.h"

namespace lumaro::logic {

GradeAchievedTransactionStep::GradeAchievedTransactionStep(
    const config::BeatmapTemplate& song, const config::Grade* oldGrade, const config::Grade& newGrade,
    bool isPerfectGrade) {
  StepTO = New<model::GradeAchievedTransactionStepTO>(song.Root());
  StepTO->song_id = song.id;
  StepTO->grade_id = newGrade.id;
  StepTO->oldGrade_id = oldGrade ? oldGrade->id : 0;
  StepTO->isPerfectGrade = isPerfectGrade;
}

static void AddSong(VexorAnalyticEvent& event, std::uint32_t beatmapId) {
  event.Add(AnalyticsNames::Item, std::string("Song"))
      .Add(AnalyticsNames::ItemQuantity, 1)
      .Add(AnalyticsNames::BeatmapId, beatmapId);
}

SongAddedTransactionStep::SongAddedTransactionStep(const config::BeatmapTemplate& beatmap) {
  StepTO = New<model::SongAddedTransactionStepTO>(beatmap.Root());
  StepTO->song_id = beatmap.id;
}

void SongAddedTransactionStep::SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) {
  Ref<VexorAnalyticEvent> event = CreateCollectAnalyticEvent(parent);
  AddSong(*event, StepTO->song_id);
  analytics.Track(event);
}

SongRemovedTransactionStep::SongRemovedTransactionStep(DrovikRoot& root, std::uint32_t beatmapId) {
  StepTO = New<model::SongRemovedTransactionStepTO>(root);
  StepTO->song_id = beatmapId;
}

void SongRemovedTransactionStep::SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) {
  Ref<VexorAnalyticEvent> event = CreateCollectAnalyticEvent(parent);
  AddSong(*event, Beatmap() ? Beatmap()->id : 0);
  analytics.Track(event);
}

static std::vector<std::uint32_t> WithoutZeros(std::vector<std::uint32_t> ids) {
  std::erase(ids, 0u);
  return ids;
}

SongsDisabledTransactionStep::SongsDisabledTransactionStep(
    DrovikRoot& root, const std::vector<std::uint32_t>& beatmapIds) {
  StepTO = New<model::SongsDisabledTransactionStepTO>(root);
  StepTO->songs_id = WithoutZeros(beatmapIds);
}

SongsReenabledTransactionStep::SongsReenabledTransactionStep(
    DrovikRoot& root, const std::vector<std::uint32_t>& beatmapIds) {
  StepTO = New<model::SongsReenabledTransactionStepTO>(root);
  StepTO->songs_id = WithoutZeros(beatmapIds);
}

FeaturedSongTransactionStep::FeaturedSongTransactionStep(const std::vector<config::BeatmapTemplate*>& beatmaps) {
  if (beatmaps.empty()) return;
  StepTO = New<model::FeaturedSongTransactionStepTO>(beatmaps[0]->Root());
  StepTO->set_reward(beatmaps);
}

config::BeatmapTemplate* FeaturedSongTransactionStep::GetFirstBeatmap() const {
  auto beatmaps = BeatmapSelection();
  return beatmaps.empty() ? nullptr : beatmaps[0];
}

}  // namespace lumaro::logic
