#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro::logic {
class GradingSystem;
}  // namespace lumaro::logic

namespace lumaro {

class GradeElement;
class ScreenManager;
class SongDifficultyElement;
class UIButton;

// Lists the scores that the player needs for each grade at one difficulty. The highest grade comes first.
class ScoreToMedalsBreakdownInfoDialog final : public UIDialog {
 public:
  // If `difficulty` is null, the normal difficulty is shown.
  static void Open(ScreenManager& screens, config::BeatmapVariantType type,
                   const Ptr<config::SongDifficulty>& difficulty = {});
  void Setup(config::BeatmapVariantType type, Ptr<config::SongDifficulty> difficulty);

  void OnInjected() override;

 private:
  Inject<logic::GradingSystem> gradingSystem;

  Ref<SongDifficultyElement> difficultyUi;
  std::vector<Ref<GradeElement>> gradePtElements;
  std::vector<Ref<UIButton>> closeBtns;

 public:
  using Self = ScoreToMedalsBreakdownInfoDialog;
  using Authored = Fields<UIDialog, &Self::difficultyUi, &Self::gradePtElements, &Self::closeBtns>;
};

}  // namespace lumaro
