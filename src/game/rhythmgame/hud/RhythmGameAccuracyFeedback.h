#pragma once
#include "engine/scene/RectTransform.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class AccuracyFeedbackView;
struct MissedFeedbackData;

// The screen with the texts in front of the track. It is open during the whole song.
class RhythmGameAccuracyFeedback final
    : public UIScreen,
      public IRhythmGameAccuracyFeedback,
      public IRhythmGameTweakablesChangeListener {
 public:
  BackKey OnBackKey() override { return BackKey::NotMine; }
  void Setup() override;
  void Tick(double) override {}
  void ShowFeedback(Interaction& interaction, ScoreType scoreType, ScoreTypeTiming timing, int streakCount) override;
  void ShowWrongLaneFeedback() override;
  void ShowCompletelyMissedInteractionFeedback(const std::vector<Ref<Interaction>>& missedInteractions) override;
  void ShowFailedToCompleteInteractionFeedback(const std::vector<Ref<Interaction>>& interactions) override;
  void ShowStageComplete(int stage) override;
  void ShowStreakMilestone(const StreakColorData& streak, int streakAmount) override;
  void ShowStreakReduction(const StreakColorData& streak) override;
  void ShowStreakReset() override;

  RectTransform* SpawnPosition() const override { return spawnPosition.get(); }
  void RefreshForTrack() { PlaceSpawnPosition(); }
  void StreakMilestoneViewComplete(AccuracyFeedbackView& view);
  void RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) override;
  void OnStarted() override;

 private:
  void ShowMissedFeedback(const MissedFeedbackData& missed);
  void PlaceSpawnPosition();

  Ref<SceneObject> visualRoot;
  Ref<RectTransform> spawnPosition;
  Ref<AccuracyFeedbackView> accuracyFeedbackView;
  Inject<RhythmGameTweakables> rhythmGameTweakables;
  bool processingEnabled = true;

 public:
  using Authored = Fields<UIScreen, &RhythmGameAccuracyFeedback::visualRoot, &RhythmGameAccuracyFeedback::spawnPosition,
                          &RhythmGameAccuracyFeedback::accuracyFeedbackView>;
};

}  // namespace lumaro
