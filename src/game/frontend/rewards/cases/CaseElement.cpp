#include "game/frontend/rewards/cases/CaseElement.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Graphic.h"
#include "game/app/GameObjectUtils.h"
#include "game/config/values/Colours.h"
#include "game/frontend/rewardinfo/effects/SoftLight.h"
#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/frontend/rewards/cases/CardElement.h"
#include "game/frontend/rewards/cases/CaseUnlockDetailsElement.h"
#include "game/text/SwayText.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/widgets/ProgressBar.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/UserCases.h"
#include "model/config/boxes.h"

namespace lumaro {

static constexpr float kBarSeconds = 0.1f;  // short, because one card after another lands in the case

void CaseElement::Setup(config::CaseTemplate& which) {
  Setup(which, userCases->GetCardCountForCase(&which));
  if (state) {
    using State = logic::CasesSystem::CaseStateUI;
    const State now = casesSystem->GetCaseStateForUI(&which);
    state->SetStateActive(CaseLook::CanAdd, now == State::CanAdd);
    state->SetStateActive(CaseLook::AllSongsOwned, now == State::AllSongsOwned);
    state->SetStateActive(CaseLook::SongsNotAvailableYet, now == State::SongsNotAvailableYet);
  }
  if (!noSongsText) return;
  const auto* songs = casesSystem->GetOrCreateUnlockData(&which);
  if (songs && songs->FirstLockedSongAvailableForUI)
    noSongsText->SetLoc(
        SwayLang::GetTranslator("box-from-stars").Bind("stars", songs->FirstLockedSongAvailableForUI->StarsRequired));
  else noSongsText->SetLoc("case-all-songs-owned");
}

void CaseElement::Setup(config::CaseTemplate& which, int count) {
  if (caseName) caseName->SetLoc(which.displayNameLoc());
  if (const config::GachaBoxTemplate* box = which.gachaBoxToGenerate()) {
    if (gachaBoxImage) gachaBoxImage->SetImage({.imageAsset = GachaBoxExtensions::GetGachaBoxBakedImage(*box)});
    const auto colours =
        gachaBoxBackgroundGradient ? GachaBoxExtensions::GetGachaBoxBackedImageBackgroundGradient(box) : std::nullopt;
    if (colours) gachaBoxBackgroundGradient->SetGradient(*colours);
  }
  const config::BoxOpeningVisual* visual = GachaBoxExtensions::GetOpeningVisual(which.gachaBoxToGenerate());
  for (const Ref<Graphic>& graphic : tintWithGachaBox)
    graphic->SetTint(visual ? GetColorFromInt(visual->Tint2) : Color{1, 1, 1, 1});
  SetActiveIfExists(cardForCase, which.card() != nullptr);
  if (cardForCase && which.card()) cardForCase->Setup(*which.card());
  const auto* songs = unlockDetails ? casesSystem->GetOrCreateUnlockData(&which) : nullptr;
  if (songs) unlockDetails->Setup(songs->FirstLockedSongAvailableForUI);
  SetCount(count, userCases->GetLastSeenCardCountRequiredToOpenCase(&which), /*animateBar=*/false);
}

void CaseElement::SetCount(int count, int requiredToOpen, bool animateBar) {
  if (counterAndRequiredCombination)
    counterAndRequiredCombination->SetLoc(
        SwayLang::GetTranslator("case-element-counter-and-required")
            .Bind("counter", count)
            .Bind("required", requiredToOpen));
  if (!progressBar) return;
  const float progress = requiredToOpen < 1 ? 0 : static_cast<float>(count) / static_cast<float>(requiredToOpen);
  Tweens::KillAll(progressBar);
  if (!animateBar) return progressBar->SetValue(progress);
  if (progress < progressBar->Value()) progressBar->SetValue(0);  // the case was emptied, so the bar starts again at 0
  progressBar->MoveTo(progress, kBarSeconds);
}

}  // namespace lumaro
