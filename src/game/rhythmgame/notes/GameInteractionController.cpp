/*
 * Creates the notes of a song from its beatmap and drives their logic and visuals.
 * CreateInteractions replaces the earlier notes and collects the times at which points can change.
 * TickLogic then steps through those times in order before it ticks the frame's own time, while
 * the visuals get only the frame's time. A jump or a rewind looks up the place in the sorted times
 * again, so nextSongTimeIndex has to match lastSongTime after each call.
 */
#include "game/rhythmgame/notes/GameInteractionController.h"

#include "game/config/values/MathEngineUtils.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/GameInteractionSummaryGenerator.h"
#include "game/rhythmgame/notes/InteractionInfoBuilder.h"
#include "game/rhythmgame/notes/InteractionUtils.h"
#include "game/rhythmgame/notes/NoteKind.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/song/GameSetup.h"
#include "model/config/gameplay.h"

namespace lumaro {

static constexpr double kShortestScoringStep = 0.01f;  // seconds; times that are closer together share one tick
// Authors give a beatmap variant this id to read in the log when its last note ends.
static constexpr std::uint32_t kVariantWithEndTimeLog = 1000;

void GameInteractionController::CreateInteractions() {
  CleanupInteractions();
  InteractionInfoBuilder builder(
      *beatmapInstance, *trackSplineData, *trackSplineBeatmapData, *gameConfig, featureFlags);
  latestTimeReleventToInteractions = 0;
  for (InteractionInfo& info : builder.Build(gameInteractionData->GenerousTapAreas())) {
    interactions.push_back(CreateInteraction(std::move(info)));
    // The maximum is needed because a long hold can end after notes that start later.
    latestTimeReleventToInteractions =
        std::max(latestTimeReleventToInteractions, interactions.back()->HitZoneEndTime());
  }
  CollectScoringTimes();
  MarkStars();
  if (totaliserEventTiles) totaliserEventTiles->PopulateInteractions(interactions);
  CreateIntroInteractions();
  if (*GameInteractionSummaryGenerator::GenerateSummary) WriteSummary();
}

void GameInteractionController::WriteSummary() const {
  using Summary = GameInteractionSummaryGenerator;
  Summary::RefreshGenerator();
  Summary::Setup(beatmapInstance->BeatmapTemplate(), gameSetup->BeatmapOverrideTemplate);
  for (const Ref<Interaction>& note : interactions)
    Summary::RecordTimingWindows(note->Info(), *beatmapInstance, *gameConfig);
  Summary::OutputData();
}

void GameInteractionController::CleanupInteractions() {
  for (auto* notes : {&interactions, &introInteractions}) {
    // Each note is disposed before its reference is dropped, from the last to the first. This also
    // empties the lists for the next CreateInteractions.
    for (; !notes->empty(); notes->pop_back()) notes->back()->Dispose();
  }
}

void GameInteractionController::PassOverUntil(double songTime) {
  // A note that starts exactly at songTime is still to be played. The search below treats times
  // the same way: one equal to songTime stays the next to be ticked.
  for (const Ref<Interaction>& note : interactions)
    if (note->Info().StartExecuteTime < songTime) note->PassOver();
  const std::vector<double>& times = interactionScoringTimes;
  nextSongTimeIndex = std::lower_bound(times.begin(), times.end(), songTime) - times.begin();
  lastSongTime = songTime;
}

Ref<Interaction> GameInteractionController::CreateInteraction(InteractionInfo info) {
  const Ref<Interaction> note = info.Kind().create(*injector);
  note->Setup({std::move(info)});
  return note;
}

void GameInteractionController::CollectScoringTimes() {
  std::vector<double> all;
  for (const Ref<Interaction>& note : interactions) note->Info().AddScoringTimes(all);
  // The comparison returns a negative number, zero or a positive number, not a bool as for
  // std::sort.
  SortStable(all, [](double a, double b) { return a < b ? -1 : a > b; });
  interactionScoringTimes.clear();
  // Each time is compared with its neighbour in the full list, not with the last one kept. Times
  // of 1.000, 1.006 and 1.012 therefore leave only 1.000.
  for (std::size_t i = 0; i < all.size(); ++i)
    if (i == 0 || all[i] - all[i - 1] > kShortestScoringStep) interactionScoringTimes.push_back(all[i]);
  lastSongTime = 0;
  nextSongTimeIndex = 0;
  logsEndTime = beatmapInstance->BeatmapTemplate()->BeatmapVariantReference_id == kVariantWithEndTimeLog;
}

// Adds a star to the last tap or hold that starts at or before the star's beat.
void GameInteractionController::MarkStars() {
  const auto& stars = logic::GetStars(beatmapInstance->BeatmapTemplate().get());
  // The loop runs from the last star to the first, so if two stars find the same note, the earlier
  // one is set last. Testing before the decrement also covers a beatmap without stars, as the
  // index is unsigned.
  for (std::size_t star = stars.size(); star-- > 0;) {
    // The search starts at the back, so the first match is the latest suitable note. If no note
    // fits, the star is left out.
    auto note = std::find_if(interactions.rbegin(), interactions.rend(), [&](const Ref<Interaction>& each) {
      return InteractionUtils::IsInteractionSuitableForStageMarker(each->Info().InteractionType) &&
             each->Info().StartBeatIndex <= stars[star].BeatIndex;
    });
    if (note != interactions.rend()) (*note)->SetIsStar(static_cast<int>(star));
  }
}

void GameInteractionController::CreateIntroInteractions() {
  // Lane indexes 0 and 2 become tracks 1 and 3. These notes go into their own list after the
  // scoring times are collected, so they add no ticks to the song.
  introInteractions.push_back(CreateInteraction(CreateIntroInfo(-1, 0)));
  introInteractions.push_back(CreateInteraction(CreateIntroInfo(-2, 2)));
}

InteractionInfo GameInteractionController::CreateIntroInfo(int id, int laneIndex) const {
  auto point = New<config::InteractionPoint>();
  point->ScreenPosition = MathEngineUtils::Vector2ToVec2({0.5f, 0.5f});
  auto tap = New<config::TapInteractionData>();
  tap->InteractionPoint = point;
  auto data = New<config::InteractionData>();
  data->InteractionType = config::InteractionType::Tap;
  data->Track = laneIndex + 1;
  data->TapInteractionData = tap;

  InteractionInfo info;
  info.Id = id;
  info.Data = data;
  // The configured time covers the whole hit area, so half lies on each side: 0.4 s gives 0.2 s
  // before and 0.2 s after.
  info.HalfTimeForHit = info.HalfTimeForScoring = gameConfig->TopOfFunnelConfig->HitAreaDefaultTime * 0.5f;
  info.TimePerBeat = beatmapInstance->BeatIndexToSeconds();
  auto size =
      InteractionUtils::GetInteractionVisualDefaultSizeInformation(info, *trackSplineData, *trackSplineBeatmapData);
  // No beatmap neighbours limit this tile, so the start and end of its default size serve as
  // borders. They are filled in before info is passed on for the final size.
  info.SquaredBorderWithPreviousBeatOnLane = size.VisualStartTimeInSeconds;
  info.SquaredBorderWithUpcomingBeatOnLane = size.VisualEndTimeInSeconds;
  info.VisualSizeInformation =
      InteractionUtils::GetInteractionVisualSizeInformation(info, *trackSplineData, *trackSplineBeatmapData);
  return info;
}

void GameInteractionController::TickVisuals(double songTime) {
  for (const Ref<Interaction>& note : interactions) note->TickVisual(songTime);
}

void GameInteractionController::TickLogic(double songTime) {
  const std::vector<double>& times = interactionScoringTimes;
  // After a rewind the passed times have to be ticked again, so the index goes back to the first
  // time that is not before songTime.
  if (songTime < lastSongTime)
    nextSongTimeIndex = std::lower_bound(times.begin(), times.end(), songTime) - times.begin();
  lastSongTime = songTime;
  if (logsEndTime && !times.empty())
    Logger::Log(Concat("InteractionsEndTime: ", songTime - 1, ", interactionScoringTimes.Last(): ", times.back()));
  // With times 1.0, 1.5 and 2.0 and a frame that goes from 0.9 to 1.6, the notes are ticked at
  // 1.0, 1.5 and 1.6.
  for (; nextSongTimeIndex < times.size() && times[nextSongTimeIndex] < songTime; ++nextSongTimeIndex)
    DoLogicTick(times[nextSongTimeIndex]);
  // A scoring time equal to songTime is covered by the tick below. Without this step the next
  // frame would tick it a second time.
  if (nextSongTimeIndex < times.size() && times[nextSongTimeIndex] == songTime) ++nextSongTimeIndex;
  DoLogicTick(songTime);
}

void GameInteractionController::DoLogicTick(double songTime) {
  // While the music seeks, the notes stay as they are, but TickLogic still moves its index on.
  if (musicPlayerPlaybackTime && musicPlayerPlaybackTime->IsSeeking()) return;
  for (const Ref<Interaction>& note : interactions) note->TickLogic(songTime);
}

}  // namespace lumaro
