#pragma once
#include "engine/ui/Graphic.h"
#include "logic/Systems.h"

namespace lumaro {

// Whether the grade is for this type of beatmap.
bool BelongsTo(const config::Grade& grade, config::BeatmapVariantType type);

class CurrencyElement;
class DynamicContextImage;
class GradeLight;
class GradientExtension;
class SwayText;

// Shows one grade: its picture, its name, and optionally the required score.
class GradeElement final : public Component {
 public:
  // If `songDifficulty` is set, the required score is shown.
  void Setup(const Ptr<config::Grade>& grade, const Ptr<config::SongDifficulty>& songDifficulty = {},
             bool isPerfectScore = false);
  const Ptr<config::Grade>& Grade() const { return grade; }
  void OnInjected() override;

 private:
  void ShowPicture();
  void ShowColours();

  Inject<config::GameConfig> gameConfig;
  Inject<logic::GradingSystem> grading;
  Inject<logic::UserCurrencies> currencies;
  Ref<DynamicContextImage> gradeImage;
  Ref<GradeLight> gradeLight;
  Ref<CurrencyElement> starsForGrade;
  Ref<SwayText> gradeName, scoreRequired;
  std::vector<Ref<Graphic>> colorTints;
  std::vector<Ref<GradientExtension>> colorGradients;
  std::string nameWithoutGrade;  // a translation id; if empty, the previous name stays
  bool useBorderOnlyIcon = false;

  Ptr<config::Grade> grade;
  Ptr<config::SongDifficulty> songDifficulty;
  bool isPerfectScore = false;

 public:
  using Authored =
      Fields<Component, &GradeElement::gradeImage, &GradeElement::gradeLight, &GradeElement::starsForGrade,
             &GradeElement::gradeName, &GradeElement::scoreRequired, &GradeElement::colorTints,
             &GradeElement::colorGradients, &GradeElement::nameWithoutGrade, &GradeElement::useBorderOnlyIcon>;
};

}  // namespace lumaro
