#include "game/frontend/songinfo/grades/GradeElement.h"

#include "art/Papers.h"
#include "game/app/GameObjectUtils.h"
#include "game/config/values/Colours.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyElement.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/images/GradientExtension.h"
#include "game/ui/widgets/GradeLight.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/interface.h"
#include "model/config/scoring.h"

namespace lumaro {

bool BelongsTo(const config::Grade& grade, config::BeatmapVariantType type) {
  return std::ranges::find(grade.beatmapTypes, type) != grade.beatmapTypes.end();
}

void GradeElement::OnInjected() { SetActiveIfExists(scoreRequired, false); }

void GradeElement::Setup(const Ptr<config::Grade>& newGrade, const Ptr<config::SongDifficulty>& newDifficulty,
                         bool newIsPerfect) {
  const bool isSame = grade == newGrade && songDifficulty == newDifficulty && isPerfectScore == newIsPerfect;
  grade = newGrade;
  songDifficulty = newDifficulty;
  isPerfectScore = newIsPerfect;
  if (gradeLight) gradeLight->SetGrade(grade ? static_cast<float>(grade->rank) : 0);
  if (!grade) {
    if (gradeImage) gradeImage->CancelLoad();
    if (gradeName && !nameWithoutGrade.empty()) gradeName->SetLoc(nameWithoutGrade);
    SetActiveIfExists(scoreRequired, false);
    return;
  }
  if (gradeName) gradeName->SetLoc(grade->nameLoc());
  if (isSame) return;
  ShowPicture();
  ShowColours();
  if (starsForGrade) starsForGrade->Setup(currencies->StarCurrencyDefinition());
  if (!scoreRequired || !songDifficulty) return;
  scoreRequired->SetLoc(grading->GetRequiredScoreForGrade(grade.get(), songDifficulty.get()).absoluteScore);
  scoreRequired->Owner()->SetActive(true);
}

void GradeElement::ShowPicture() {
  if (!gradeImage) return;
  const bool isDeluxe = !grade->beatmapTypes.empty() && !BelongsTo(*grade, config::BeatmapVariantType::Regular);
  const config::FrontEndConfigTemplate& look = *gameConfig->FrontEndConfig;
  Ptr<EngineAsset> icon =
      !isPerfectScore ? nullptr
      : isDeluxe      ? look.perfectDeluxeGradeIcon()
                      : look.perfectGradeIcon();
  if (!icon && useBorderOnlyIcon) icon = grade->iconBorderOnly();
  if (!icon) icon = grade->icon();
  if (icon) gradeImage->SetImage({.imageAsset = icon});
}

void GradeElement::ShowColours() {
  const Color top = GetColorFromHexString(grade->colorTop), bottom = GetColorFromHexString(grade->colorBottom);
  for (auto& gradient : colorGradients)
    if (gradient) gradient->SetColours(top, top, bottom, bottom);
  for (auto& graphic : colorTints)
    if (graphic) graphic->SetTint(Mixed(top, bottom, 0.5f));
}

}  // namespace lumaro
