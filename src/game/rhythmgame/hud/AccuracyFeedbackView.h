#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/hud/Popup.h"
#include "game/rhythmgame/scoring/ScoreInteractionResult.h"
#include "model/sharedlang.fwd.h"

namespace lumaro::logic {
class CacheScoreTypeNames;
class UserPlayerCustomisations;
}  // namespace lumaro::logic

namespace lumaro {

class AccuracyFeedbackText;
class DeviceSettings;
class RhythmGameColours;
class SwayText;
class VantorFeatureScaling;

// The words over the track: how exact a touch was, streaks won and lost, stages reached.
// Of several judgements in one frame the last is shown; a miss waits for them.
class AccuracyFeedbackView final : public Component {
 public:
  void Setup();
  void UpdateFeedback(ScoreType scoreType, ScoreTypeTiming timing, int streakCount);
  void ShowMissedFeedback();
  void UpdateStreak(const StreakColorData& streak, int streakAmount);
  void ReduceStreak(const StreakColorData& streak);
  void ClearStreak() { streakPopup.Hide(); }
  void ShowStageComplete(int stage);
  void OnUpdate() override;

 private:
  struct Word {
    lumaro::ScoreType ScoreType{};
    ScoreTypeTiming Timing{};
    int StreakCount = 0;
  };
  void MakeFeedbackText(ScoreType scoreType, const sharedlang::Translation* translation);
  void TryPopUpdateFeedback();
  void ShowWord(Word word);
  const sharedlang::Translation* TranslationFor(Word word) const;
  bool TellsEarlyFromLate() const;
  bool IsCelebrated(ScoreType scoreType) const;

  // seconds
  float feedbackNonActivityHideTime = 1, streakNonActivityHideTime = 2, missStreakNonActivityHideTime = 0.8f;
  Ref<AccuracyFeedbackText> feedbackTextPrefab;
  Ref<SwayText> streakText, multiplierText, stageCompleteLabel;
  Ref<CanvasGroup> streakCanvasGroup, stageCanvasGroup;
  std::vector<lumaro::ScoreType> scoresTypeForBestAnimation;
  float streakTextSizeMaximumScale = 2.5f;  // of the greatest milestones
  Color colorForMissStreak{1, 0.42f, 0.3f, 1};

  Inject<config::GameConfig> gameConfig;
  Inject<DeviceSettings> deviceSettings;
  Inject<logic::GameSetup> gameSetup;
  Inject<logic::CacheScoreTypeNames> scoreTypeNames;
  Inject<logic::UserPlayerCustomisations> customisations{optional};
  Inject<RhythmGameColours> rhythmGameColours;
  Inject<VantorFeatureScaling> featureScaling{optional};

  OrderedMap<const sharedlang::Translation*, Ref<AccuracyFeedbackText>> feedbackTexts;
  Ref<AccuracyFeedbackText> activeFeedbackText;
  Popup feedbackPopup, streakPopup, stagePopup;
  std::optional<Word> queuedWord;
  bool queuedMiss = false;
  std::int64_t queuedFrame = 0;

 public:
  using Authored = Fields<
      Component, &AccuracyFeedbackView::feedbackNonActivityHideTime, &AccuracyFeedbackView::streakNonActivityHideTime,
      &AccuracyFeedbackView::missStreakNonActivityHideTime, &AccuracyFeedbackView::feedbackTextPrefab,
      &AccuracyFeedbackView::streakText, &AccuracyFeedbackView::multiplierText,
      &AccuracyFeedbackView::stageCompleteLabel, &AccuracyFeedbackView::streakCanvasGroup,
      &AccuracyFeedbackView::stageCanvasGroup, &AccuracyFeedbackView::scoresTypeForBestAnimation,
      &AccuracyFeedbackView::colorForMissStreak, &AccuracyFeedbackView::streakTextSizeMaximumScale>;
};

}  // namespace lumaro
