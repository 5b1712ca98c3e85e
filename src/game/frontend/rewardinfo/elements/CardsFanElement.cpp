#include "game/frontend/rewardinfo/elements/CardsFanElement.h"

#include "game/ui/images/ContextImages.h"
#include "model/config/boxes.h"
#include "model/config/game.h"

namespace lumaro {

void CardsFanElement::Setup(const config::CardTemplate& card, int count) {
  UnloadDrawn();
  if (largeQtyImage && card.largeQtySprite() && count >= card.largeQtyThreshold)
    return largeQtyImage->SetImage({.imageAsset = card.largeQtySprite()});
  const int index = GetIndexForCount(count);
  if (index < 0) return;
  countsContainer[index]->SetActive(true);
  for (auto* picture : countsContainer[index]->GetComponentsInChildren<DynamicContextImage>(/*includeInactive=*/true))
    picture->SetImage({.imageAsset = card.texture()});
}

void CardsFanElement::UnloadDrawn() {
  if (largeQtyImage) largeQtyImage->SetImage({});
  for (const Ref<SceneObject>& fan : countsContainer) {
    for (auto* picture : fan->GetComponentsInChildren<DynamicContextImage>(/*includeInactive=*/true)) picture->Clear();
    fan->SetActive(false);
  }
}

int CardsFanElement::GetIndexForCount(int count) const {
  int index = count - 1;
  if (gameConfig->CaseSettings && !gameConfig->CaseSettings->cardsFanCounts.empty())
    index = static_cast<int>(
        std::ranges::count_if(gameConfig->CaseSettings->cardsFanCounts, [count](int least) { return least <= count; }));
  return std::min(index, static_cast<int>(countsContainer.size()) - 1);
}

}  // namespace lumaro
