#include "game/frontend/seasons/levels/SeasonDialogSkipLevelBarElement.h"

#include "engine/scene/RectTransform.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/motion/widgets/FlowTransition.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/seasons/UserSeasons.h"
#include "model/vantor.model.h"

namespace lumaro {

void SeasonDialogSkipLevelBarElement::OnInjected() {
  skipBtn->AddListener({this, [this] { OnSkipLevelSelected(); }});
}

void SeasonDialogSkipLevelBarElement::Refresh() {
  if (const auto* price = userSeasons->TryGetSkipLevelCost()) cost->Initialise(price->currency(), price->amount);
}

void SeasonDialogSkipLevelBarElement::PositionBar(RectTransform* nextLevelRow) {
  const bool isShown = nextLevelRow && userSeasons->TryGetSkipLevelCost();
  if (isShown != transition->IsActive()) transition->SetActive(isShown);
  if (!nextLevelRow) return;
  const Vec3 place = Placement()->Position();
  Placement()->SetPosition({place.x, nextLevelRow->Position().y, place.z});  // the position of a row is its upper edge
}

}  // namespace lumaro
