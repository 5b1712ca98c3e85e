#include "game/frontend/players/looks/CallingCardVisualsElement.h"

#include "game/text/Lang.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/widgets/CmsModifiableElement.h"
#include "game/ui/widgets/Face.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/cosmetics.h"
#include "model/vantor.model.h"
#include "model/vantor.model/cosmetics.h"

namespace lumaro {

void CallingCardVisualsElement::Setup(
    const CallingCardTemplate& callingCardTemplate, const model::CallingCardTO* callingCard) {
  if (streamableImage && callingCardTemplate.streamedImage) streamableImage->Load(callingCardTemplate.streamedImage);
  for (CmsModifiableElement* element : Owner()->GetComponentsInChildren<CmsModifiableElement>(/*includeInactive=*/true))
    for (const auto& modifier : callingCardTemplate.visualModifiers) element->TryApplyModification(modifier);
  if (!seasonLevelLabel) return;
  seasonLevelLabel->Owner()->SetActive(callingCardTemplate.showsSeasonLevel);
  seasonLevelLabel->SetText(
      Lang::Number((callingCard ? callingCard->seasonLevel : userSeasons->LevelIndex()) + 1).ToString());
}

}  // namespace lumaro
