/*
 * Collects delays and misjudged taps while a song runs and condenses them into an analytics report
 * or log lines. The start event of a song clears the data and its end event writes the log, but
 * the data stays until the next start, so GenerateAnalyticsData can still be called after the end.
 */
#include "game/rhythmgame/input/TouchBugDataRecorder.h"

#include "core/text/Decimals.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/TouchInput.h"
#include "logic/features/SongFlags.h"
#include "model/config/analytics.h"

namespace lumaro {

namespace {

double Average(const std::vector<double>& values) {
  double sum = 0;
  for (double value : values) sum += value;
  // An empty list gives 0 and avoids a division by zero, so a song without touches reports 0.
  return values.empty() ? 0 : sum / static_cast<double>(values.size());
}

double Largest(const std::vector<double>& values) {
  // max_element returns the end of an empty list, which must not be dereferenced.
  return values.empty() ? 0 : *std::max_element(values.begin(), values.end());
}

}  // namespace

void TouchBugDataRecorder::OnInjected() {
  rhythmGameStarted->Add(this, &TouchBugDataRecorder::OnRhythmGameStarted);
  rhythmGameEnded->Add(this, &TouchBugDataRecorder::OnRhythmGameEnded);
  // Starts with empty data even if the start event was sent before this object subscribed.
  StartRecording();
}

void TouchBugDataRecorder::Dispose() {
  // Undoes the two subscriptions of OnInjected, so the signals can't call an object that is gone.
  rhythmGameStarted->Remove(this, &TouchBugDataRecorder::OnRhythmGameStarted);
  rhythmGameEnded->Remove(this, &TouchBugDataRecorder::OnRhythmGameEnded);
}

// A start counts in both lists. With delays of 0.01 at the start, 0.02 for a movement and 0.03 at
// the end, the start average is 0.01, the overall average 0.02 and the overall maximum 0.03.
void TouchBugDataRecorder::OnTouchStart(const TouchInput& touch) {
  data.touchSystemTimeOffsets.push_back(touch.LastSystemTimeDelta);
  data.touchStartSystemTimeOffsets.push_back(touch.LastSystemTimeDelta);
}

void TouchBugDataRecorder::OnDragUpdate(const TouchInput& touch) {
  // Each movement adds an entry, so long drags weigh more in the overall average than short taps.
  data.touchSystemTimeOffsets.push_back(touch.LastSystemTimeDelta);
}

void TouchBugDataRecorder::OnTouchEnd(const TouchInput& touch) {
  data.touchSystemTimeOffsets.push_back(touch.LastSystemTimeDelta);
}

void TouchBugDataRecorder::TapComplete(double offsetDeltaFromPerfect) {
  data.touchOffsetDeltaFromPerfect.push_back(offsetDeltaFromPerfect);
}

void TouchBugDataRecorder::TapMiss(bool causedFailure) {
  ++data.TapMisses;
  // These misses are part of TapMisses, not an addition to it.
  if (causedFailure) ++data.TapMissesThatCausedFailure;
}

void TouchBugDataRecorder::SingleTouchCouldClaimAdjacentInteraction(const Interaction& interaction) {
  // The set keeps each id once, so a note that several touches could have claimed counts as one.
  data.TouchWouldHaveConsumedAdjacentInteraction.insert(interaction.Info().Id);
}

Ptr<config::TouchBugsAnalyticsData> TouchBugDataRecorder::GenerateAnalyticsData() const {
  auto report = New<config::TouchBugsAnalyticsData>();
  report->tap_below_misses_count = data.TapMisses;
  report->tap_below_misses_that_caused_fail_count = data.TapMissesThatCausedFailure;
  report->single_tap_would_have_consumed_adjacent_tile_count =
      static_cast<int>(data.TouchWouldHaveConsumedAdjacentInteraction.size());
  report->average_touch_start_timestamp_offset = Average(data.touchStartSystemTimeOffsets);
  report->max_touch_start_timestamp_offset = Largest(data.touchStartSystemTimeOffsets);
  report->average_touch_timestamp_offset = Average(data.touchSystemTimeOffsets);
  report->max_touch_timestamp_offset = Largest(data.touchSystemTimeOffsets);
  report->touch_offset_delta_from_perfect = Average(data.touchOffsetDeltaFromPerfect);
  return report;
}

void TouchBugDataRecorder::LogData() const {
  // Checks the flag again, since LogData is public and can be called without the end event.
  if (!logic::SongFlags(*featureFlags).EnableTouchBugDataLogging()) return;
  auto line = [](const auto&... pieces) { Logger::LogCh("TouchBugs", Concat(pieces...)); };
  line("-----Touch Bug Rhythm Game Report-----");
  line("Single Touch Multi Claim Count: ", data.TouchWouldHaveConsumedAdjacentInteraction.size());
  line("Tap Below Misses: ", data.TapMisses);
  line("Tap Below Miss Fails: ", data.TapMissesThatCausedFailure);
  line("Touch Timestamp Offsets");
  line("    Start Avg: ", Decimals(Average(data.touchStartSystemTimeOffsets), 4), "s");
  line("    Start Max: ", Decimals(Largest(data.touchStartSystemTimeOffsets), 4), "s");
  line("    Avg: ", Decimals(Average(data.touchSystemTimeOffsets), 4), "s");
  line("    Max: ", Decimals(Largest(data.touchSystemTimeOffsets), 4), "s");
  line("Avg Offset Delta From Perfect: ", Decimals(Average(data.touchOffsetDeltaFromPerfect), 4));
}

}  // namespace lumaro
