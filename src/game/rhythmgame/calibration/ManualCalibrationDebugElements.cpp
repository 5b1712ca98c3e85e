/*
 * Shows the beat clock, the last tap and the tap statistics as texts, a histogram and markers on a
 * time bar. Values arrive in two ways: the setters for the last tap only store them, and
 * OnUpdate() displays them while the panel is visible, whereas statistics, feedback and histogram
 * are written at once. StartCurrentStep() must run before AddToHistogram(), because it sizes the
 * data. A beat length or bar width of 0 means that there is nothing to measure, and the methods
 * that divide by them stop first.
 */
#include "game/rhythmgame/calibration/ManualCalibrationDebugElements.h"

#include "game/app/device/DeviceProfile.h"
#include "game/app/events/AutoDetach.h"
#include "game/config/AppConfig.h"
#include "game/rhythmgame/calibration/HistogramElement.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

namespace {

// A missing value gives an empty text, so the line shows just its label.
std::string SecondsText(std::optional<double> seconds) {
  return seconds ? Lang::Number(static_cast<float>(*seconds)).ToString() + "s" : "";
}

template <class... Pieces> void ShowPanelLine(const Ref<SwayText>& label, const Pieces&... pieces) {
  if (label) label->SetLocalisedText(Concat(pieces...));
}

}  // namespace

void ManualCalibrationDebugElements::OnInjected() {
  if (showDebugElementsButton) {
    showDebugElementsButton->Owner()->SetActive(AppConfig::DEBUG());
    showDebugElementsButton->AddListener({this, &ManualCalibrationDebugElements::ToggleShow});
  }
  if (applyCalibrationOffsetButton)
    applyCalibrationOffsetButton->AddListener({this, [this] { setCalibrationEvent->Dispatch({}); }});
  if (nextCalibrationSongButton)
    nextCalibrationSongButton->AddListener({this, [this] { nextStepEvent->Dispatch({}); }});
  AutoSignalDetach::Add(*toggleDebugEvent, {this, [this](ManualCalibrationToggleDebugEvent) { ToggleShow(); }}, *this);
}

void ManualCalibrationDebugElements::ToggleShow() {
  if (debugElementsRoot) debugElementsRoot->SetActive(!debugElementsRoot->ActiveSelf());
}

void ManualCalibrationDebugElements::ResetStateVariables() {
  lastTappedSongTime.reset();
  lastTappedOffset.reset();
  preAdjustedTappedOffset.reset();
  // The data stays empty until the next StartCurrentStep(), and taps added before then are
  // dropped. The bars on screen keep their heights until that call.
  offsetHistogramData.clear();
}

float ManualCalibrationDebugElements::BeatLength() const {
  return beatmapPlayer->BeatmapTemplate() ? beatmapPlayer->BeatIndexToSeconds() : 0;
}

// ---- Taps

void ManualCalibrationDebugElements::StartCurrentStep(Ptr<config::ManualCalibrationStep> step) {
  // Stored before the check for a histogram, because the feedback icon needs the step too.
  currentStep = std::move(step);
  if (!offsetHistogram) return;
  // Resizing keeps the existing values, so the counts continue in the next step unless
  // ResetStateVariables() was called. A negative number of bars would become a huge size without
  // the max.
  offsetHistogramData.resize(static_cast<std::size_t>(std::max(offsetHistogram->GetNumBars(), 0)));
  // Setup() creates the bars with no height, so the kept counts have to be drawn again below.
  offsetHistogram->Setup();
  offsetHistogram->SetupLabels("0.0s", SecondsText(BeatLength()));
  offsetHistogram->UpdateValues(offsetHistogramData, offsetHistogramMaxValue);
}

float ManualCalibrationDebugElements::BinWidth() const {
  const int bars = offsetHistogram ? offsetHistogram->GetNumBars() : 0;
  return bars > 0 ? BeatLength() / static_cast<float>(bars) : 0;
}

void ManualCalibrationDebugElements::AddToHistogram(float value) {
  // The width is also 0 without a histogram, so this check covers the null reference used below.
  if (BinWidth() <= 0) return;
  // With beats of 0.5 s and 8 bars, a bar is 0.0625 s wide. A tap at 0.11 s falls into bar 1, and
  // one at 0.5 s would be bar 8, which does not exist.
  const int bin = ManualCalibrationUtils::FloorToInt(value / BinWidth());
  if (bin < 0 || bin >= std::ssize(offsetHistogramData)) return;
  // With a maximum value of 1, about ten taps fill a bar. Further taps are counted but no longer
  // make it higher.
  offsetHistogramData[bin] += 0.1f;
  offsetHistogram->UpdateValues(offsetHistogramData, offsetHistogramMaxValue);
}

void ManualCalibrationDebugElements::SetDebugFeedbackText(const CharArray& text) {
  if (feedbackText) feedbackText->SetLoc(text);
}

void ManualCalibrationDebugElements::SetRecentFeedback(const CharArray& text, std::optional<Color> colorToSet) {
  if (!offsetMostRecentFeedbackText) return;
  offsetMostRecentFeedbackText->SetLoc(text);
  if (colorToSet) offsetMostRecentFeedbackText->SetTint(*colorToSet);
}

void ManualCalibrationDebugElements::SetStatistics(float mean, float median, int mostRecentCount, float mostRecentMin,
                                                   float mostRecentMax, float mostRecentRange, float mostRecentTotal) {
  ShowPanelLine(offsetHistoryMeanText, "Offset history mean (average): ", SecondsText(mean));
  ShowPanelLine(offsetHistoryMedianText, "Offset history median (middle): ", SecondsText(median));
  const std::string range = Lang::Number(mostRecentRange).ToString();
  ShowPanelLine(offsetMostRecentRangeText, "Recent ", mostRecentCount, " taps. Min: ", SecondsText(mostRecentMin),
                " Max: ", SecondsText(mostRecentMax), " Range: ", range);
  ShowPanelLine(offsetMostRecentStatsText, "Recent total: ", SecondsText(mostRecentTotal));

  if (!GetSettings()) return ShowPanelLine(fullSummaryText, "No settings.");
  // This only announces which value the settings select. Nothing is stored here.
  switch (GetSettings()->ValueToSetCalibrationWith) {
    case config::ManualCalibrationValueToUse::Mean:
      return ShowPanelLine(fullSummaryText, "Going to set offset to mean:\n", SecondsText(mean));
    case config::ManualCalibrationValueToUse::Median:
      return ShowPanelLine(fullSummaryText, "Going to set offset to median: \n", SecondsText(median));
    default: return ShowPanelLine(fullSummaryText, "No 'value to use' set.");
  }
}

// ---- Update

void ManualCalibrationDebugElements::OnUpdate() {
  // Without a root object the panel counts as visible. A hidden panel skips the work, but its
  // setters still record values for when it is shown.
  if (!debugElementsRoot || debugElementsRoot->ActiveSelf()) UpdateNow();
}

void ManualCalibrationDebugElements::UpdateNow() {
  ShowMode();
  const float calibration = deviceProfile->AudioCalibration();
  ShowPanelLine(songTime, "SongTime: ", SecondsText(beatmapPlayer->SongTime()));
  ShowPanelLine(beatIndex, "Beat index: ", beatmapPlayer->BeatIndex);
  ShowPanelLine(beatIndexMod4, "Beat index mod4: ", beatmapPlayer->BeatIndex % 4);
  ShowPanelLine(currentCalibrationOffset, "Current offset: ", SecondsText(calibration));
  ShowPanelLine(preAdjustedLastTappedOffset, "Pre-adjusted last tap offset: ", SecondsText(preAdjustedTappedOffset));
  ShowPanelLine(lastTappedOffsetText, "Last tap offset: ", SecondsText(lastTappedOffset));
  ShowPanelLine(
      barDescriptionText, calibration == 0 ? "Bar should show latency" : "Bar should be exactly on the lines");
  ShowTapFeedbackIcon();

  PlaceOnTimeBar(timeBarMarker, beatmapPlayer->SongTime());
  // A tap before the start of the song has a negative time and is treated as no tap, which hides
  // its marker.
  const bool hasTapped = lastTappedSongTime && *lastTappedSongTime >= 0;
  if (hasTapped) PlaceOnTimeBar(timeBarTappedMarker, *lastTappedSongTime);
  if (timeBarTappedMarker) timeBarTappedMarker->Owner()->SetActive(hasTapped);
}

// Without taps, the index of the highest bar is -1.
void ManualCalibrationDebugElements::ShowMode() {
  if (BinWidth() <= 0) return;
  // If several bars are equally high, the first one wins. The text shows the start of that bar, so
  // bar 1 with a width of 0.0625 s stands for 0.0625 s.
  const auto fullest = std::ranges::max_element(offsetHistogramData);
  const bool hasTaps = fullest != offsetHistogramData.end() && *fullest > 0;
  const auto index = hasTaps ? fullest - offsetHistogramData.begin() : -1;
  ShowPanelLine(
      offsetHistoryModeText, "Offset history mode (most freq): ", SecondsText(BinWidth() * static_cast<float>(index)));
}

void ManualCalibrationDebugElements::ShowTapFeedbackIcon() {
  constexpr float kGoodOffset = 0.1f;  // seconds
  if (!lastTappedFeedbackIcon) return;
  // The icon judges the offset from one beat only, so it is hidden in steps that also consider the
  // upcoming beat.
  const bool isShown = GetSettings() && lastTappedOffset && currentStep && !currentStep->ConsiderPercentToUpcomingBeat;
  lastTappedFeedbackIcon->Owner()->SetActive(isShown);
  if (isShown)
    lastTappedFeedbackIcon->SetPicture(
        std::abs(*lastTappedOffset) <= kGoodOffset ? lastTappedFeedbackIconGood : lastTappedFeedbackIconBad);
}

// The time bar shows timeBarBars beats. When they are over, it shows the next ones.
void ManualCalibrationDebugElements::PlaceOnTimeBar(const Ref<RectTransform>& marker, double time) const {
  // timeBarMarker is needed for the other marker too, because both take their height from it.
  if (!marker || !timeBarMarker || !timeBarContainer || timeBarBars <= 0 || BeatLength() <= 0) return;
  // The integer division finds the first beat of the current group. With 4 beats of 0.5 s, beat 6
  // belongs to the group from beat 4, which starts at 2 s. A time of 3.25 s then gives (3.25 - 2)
  // / 2 = 0.625 of the width. A tap from an earlier group gets a negative share and lies left of
  // the bar's start.
  const int firstBeat = beatmapPlayer->BeatIndex / timeBarBars * timeBarBars;
  const double share =
      (time - BeatLength() * static_cast<float>(firstBeat)) / (BeatLength() * static_cast<float>(timeBarBars));
  marker->SetAnchoredPosition(
      {timeBarContainer->Rect().width * static_cast<float>(share), timeBarMarker->AnchoredPosition().y});
}

}  // namespace lumaro
