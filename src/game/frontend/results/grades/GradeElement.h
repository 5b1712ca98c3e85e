#pragma once
#include "engine/ui/Graphic.h"
#include "logic/Systems.h"
#include "model/config/gameplay.h"

namespace lumaro {

bool BelongsTo(const config::Grade& grade, config::BeatmapVariantType type);  // it says so itself

class CurrencyElement;
class DynamicContextImage;
class GradeRings;
class GradientExtension;
class SwayText;

// One grade: its picture, what it is called, and perhaps the score that it takes.
class GradeElement final : public Component {
 public:
  // With a difficulty the required score is shown, too.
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
  Ref<GradeRings> rings;  // the theme's own picture of a grade
  Ref<CurrencyElement> starsForGrade;
  Ref<SwayText> gradeName, scoreRequired;
  std::vector<Ref<Graphic>> colorTints;
  std::vector<Ref<GradientExtension>> colorGradients;
  std::string nameWithoutGrade;  // a translation; empty: the last name stays
  bool useBorderOnlyIcon = false;

  Ptr<config::Grade> grade;
  Ptr<config::SongDifficulty> songDifficulty;
  bool isPerfectScore = false;

 public:
  using Authored =
      Fields<Component, &GradeElement::gradeImage, &GradeElement::rings, &GradeElement::starsForGrade,
             &GradeElement::gradeName, &GradeElement::scoreRequired, &GradeElement::colorTints,
             &GradeElement::colorGradients, &GradeElement::nameWithoutGrade, &GradeElement::useBorderOnlyIcon>;
};

}  // namespace lumaro
