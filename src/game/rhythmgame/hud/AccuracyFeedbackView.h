#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"
#include "game/rhythmgame/feedback/MissedFeedbackController.h"
#include "game/rhythmgame/hud/Popup.h"
#include "game/rhythmgame/scoring/ScoreInteractionResult.h"
#include "model/sharedlang.fwd.h"

namespace lumaro::logic {
class CacheScoreTypeNames;
class UserPlayerCustomisations;
}  // namespace lumaro::logic

namespace lumaro {

class AccuracyFeedbackText;
class DeveloperSettings;
class FlowMotion;
class RhythmGameColours;
class SwayText;
class VantorFeatureScaling;

// The texts that appear during a song: judgements, streaks and stages. If there are several judgements in a frame, it
// shows the last one. A miss is shown after it.
class AccuracyFeedbackView final : public Component {
 public:
  void Setup();
  void Show() { visible = true; }  // fades in the whole view
  void Hide();
  void UpdateFeedback(ScoreType scoreType, ScoreTypeTiming timing, int streakCount);
  void ShowMissedFeedback(const MissedFeedbackData& missed);  // shows the same text for all types of misses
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
  void MakeFeedbackText(ScoreType scoreType, const sharedlang::Translation* translation, float kerning);
  void TryPopUpdateFeedback();
  void ShowWord(Word word, Color tint);
  void FadeMaster(float deltaTime);
  const sharedlang::Translation* TranslationFor(Word word) const;
  bool TellsEarlyFromLate() const;
  bool IsCelebrated(ScoreType scoreType) const;

  // seconds
  float feedbackNonActivityHideTime = 1, streakNonActivityHideTime = 2, missStreakNonActivityHideTime = 0.8f;
  Ref<AccuracyFeedbackText> feedbackTextPrefab;
  float masterFadeInTime = 0.4f, masterFadeOutTime = 0.2f;  // seconds
  float textFadeInTime = 0.4f, textPulseTime = 0.4f;        // seconds; a text also fades out in textFadeInTime
  float pulseScale = 1.4f;                                  // the size of a text when it changes
  Ref<SwayText> streakText, multiplierText, stageCompleteLabel;
  Ref<CanvasGroup> mainFader, streakCanvasGroup, stageCanvasGroup;
  // Shown next to every judgement.
  Ref<CanvasGroup> besideWord;
  Ref<SwayText> streakCountText;
  Ref<SceneObject> missSign;
  std::vector<Ref<Graphic>> feedbackGraphicsToTint;
  Ref<FlowMotion> bestAnimation;  // underlines the best judgements; can be null
  std::vector<lumaro::ScoreType> scoresTypeForBestAnimation;
  float streakTextSizeMaximumScale = 2.5f;  // the size for the highest milestones
  Color colorForMissStreak{1, 0.42f, 0.3f, 1};

  Inject<config::GameConfig> gameConfig;
  Inject<DeveloperSettings> developerSettings;
  Inject<logic::GameSetup> gameSetup;
  Inject<logic::CacheScoreTypeNames> scoreTypeNames;
  Inject<logic::UserPlayerCustomisations> customisations{optional};
  Inject<RhythmGameColours> rhythmGameColours;
  Inject<VantorFeatureScaling> featureScaling{optional};

  OrderedMap<const sharedlang::Translation*, Ref<AccuracyFeedbackText>> feedbackTexts;
  Ref<AccuracyFeedbackText> activeFeedbackText;
  Popup feedbackPopup, streakPopup, stagePopup;
  std::optional<Word> queuedWord;
  Color feedbackTextWrongLaneColour;
  bool visible = true;
  std::optional<MissedFeedbackData> queuedMiss;
  std::int64_t queuedFrame = 0;

 public:
  using Authored =
      Fields<Component, &AccuracyFeedbackView::feedbackNonActivityHideTime,
             &AccuracyFeedbackView::streakNonActivityHideTime, &AccuracyFeedbackView::missStreakNonActivityHideTime,
             &AccuracyFeedbackView::feedbackTextPrefab, &AccuracyFeedbackView::streakText,
             &AccuracyFeedbackView::multiplierText, &AccuracyFeedbackView::stageCompleteLabel,
             &AccuracyFeedbackView::streakCanvasGroup, &AccuracyFeedbackView::stageCanvasGroup,
             &AccuracyFeedbackView::bestAnimation, &AccuracyFeedbackView::scoresTypeForBestAnimation,
             &AccuracyFeedbackView::colorForMissStreak, &AccuracyFeedbackView::masterFadeInTime,
             &AccuracyFeedbackView::masterFadeOutTime, &AccuracyFeedbackView::textFadeInTime,
             &AccuracyFeedbackView::textPulseTime, &AccuracyFeedbackView::pulseScale, &AccuracyFeedbackView::mainFader,
             &AccuracyFeedbackView::besideWord, &AccuracyFeedbackView::streakCountText, &AccuracyFeedbackView::missSign,
             &AccuracyFeedbackView::feedbackGraphicsToTint, &AccuracyFeedbackView::streakTextSizeMaximumScale>;
};

}  // namespace lumaro
