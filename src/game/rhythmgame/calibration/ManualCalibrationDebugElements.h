#pragma once
#include "engine/scene/RectTransform.h"
#include "engine/ui/Image.h"
#include "game/rhythmgame/calibration/ManualCalibrationUtils.h"
#include "game/rhythmgame/play/ManualCalibrationEvents.h"

namespace lumaro {

class BeatmapPlayer;
class DeviceProfile;
class HistogramElement;
class SwayText;
class UIButton;

// A panel for developers in the calibration dialog. It shows the beat clock, the last tap and statistics of all taps.
// The code that uses ManualCalibrationLogic must pass the values to it. All references can be null, and the texts are
// not translated.
class ManualCalibrationDebugElements final : public Component {
 public:
  void ToggleShow();
  void ResetStateVariables();
  void StartCurrentStep(Ptr<config::ManualCalibrationStep> step);

  void SetLastTappedSongTime(float seconds) { lastTappedSongTime = seconds; }
  void SetLastTappedOffset(float seconds) { lastTappedOffset = seconds; }
  void SetPreAdjustedTappedOffset(float seconds) { preAdjustedTappedOffset = seconds; }
  void AddToHistogram(float value);  // seconds since the start of the beat; ignores values outside the beat
  void SetDebugFeedbackText(const CharArray& text);
  void SetRecentFeedback(const CharArray& text, std::optional<Color> colorToSet = {});
  void SetStatistics(float mean, float median, int mostRecentCount, float mostRecentMin, float mostRecentMax,
                     float mostRecentRange, float mostRecentTotal);
  config::ManualCalibrationCommonSettings* GetSettings() const { return ManualCalibrationUtils::Settings(*gameConfig); }

  void UpdateNow();
  void OnInjected() override;
  void OnUpdate() override;

 private:
  float BeatLength() const;  // seconds; 0 without a beatmap
  float BinWidth() const;    // seconds; 0 without a beatmap or bars
  void ShowMode();
  void ShowTapFeedbackIcon();
  void PlaceOnTimeBar(const Ref<RectTransform>& marker, double time) const;

  Inject<config::GameConfig> gameConfig;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<DeviceProfile> deviceProfile;
  Inject<Signal<ManualCalibrationNextStepEvent>> nextStepEvent;
  Inject<Signal<ManualCalibrationSetCalibrationEvent>> setCalibrationEvent;
  Inject<Signal<ManualCalibrationToggleDebugEvent>> toggleDebugEvent;

  Ref<SceneObject> debugElementsRoot;
  Ref<UIButton> showDebugElementsButton, applyCalibrationOffsetButton, nextCalibrationSongButton;
  Ref<SwayText> songTime, beatIndex, beatIndexMod4, currentCalibrationOffset, preAdjustedLastTappedOffset,
      lastTappedOffsetText, feedbackText, barDescriptionText;
  Ref<SwayText> offsetHistoryMeanText, offsetHistoryMedianText, offsetHistoryModeText, offsetMostRecentRangeText,
      offsetMostRecentStatsText, offsetMostRecentFeedbackText, fullSummaryText;
  Ref<Image> lastTappedFeedbackIcon;
  Ref<Sprite> lastTappedFeedbackIconGood, lastTappedFeedbackIconBad;
  Ref<RectTransform> timeBarContainer, timeBarMarker, timeBarTappedMarker;
  int timeBarBars = 4;  // the number of beats in the time bar
  Ref<HistogramElement> offsetHistogram;
  float offsetHistogramMaxValue = 1;

  Ptr<config::ManualCalibrationStep> currentStep;
  std::vector<float> offsetHistogramData;  // one value for each bar
  std::optional<float> lastTappedSongTime, lastTappedOffset, preAdjustedTappedOffset;

 public:
  using Self = ManualCalibrationDebugElements;
  using Authored =
      Fields<Component, &Self::debugElementsRoot, &Self::showDebugElementsButton, &Self::applyCalibrationOffsetButton,
             &Self::nextCalibrationSongButton, &Self::songTime, &Self::beatIndex, &Self::beatIndexMod4,
             &Self::currentCalibrationOffset, &Self::preAdjustedLastTappedOffset, &Self::lastTappedOffsetText,
             &Self::feedbackText, &Self::barDescriptionText, &Self::offsetHistoryMeanText,
             &Self::offsetHistoryMedianText, &Self::offsetHistoryModeText, &Self::offsetMostRecentRangeText,
             &Self::offsetMostRecentStatsText, &Self::offsetMostRecentFeedbackText, &Self::fullSummaryText,
             &Self::lastTappedFeedbackIcon, &Self::lastTappedFeedbackIconGood, &Self::lastTappedFeedbackIconBad,
             &Self::timeBarContainer, &Self::timeBarMarker, &Self::timeBarTappedMarker, &Self::timeBarBars,
             &Self::offsetHistogram, &Self::offsetHistogramMaxValue>;
};

}  // namespace lumaro
