#include "game/frontend/rewardinfo/elements/CardsFanElement.h"

#include "game/ui/images/ContextImages.h"
#include "model/config/boxes.h"
#include "model/config/game.h"

namespace lumaro {

void CardsFanElement::Setup(const config::CardTemplate& card, int count) {
  const bool isLarge = largeQtyImage && card.largeQtySprite() && count >= card.largeQtyThreshold;
  if (largeQtyImage) largeQtyImage->SetImage({.imageAsset = isLarge ? card.largeQtySprite() : nullptr});
  ShowFan(isLarge ? -1 : GetIndexForCount(count), card.texture());
}

void CardsFanElement::UnloadDrawn() {
  if (largeQtyImage) largeQtyImage->SetImage({});
  ShowFan(/*index=*/-1, /*picture=*/nullptr);
}

void CardsFanElement::ShowFan(int index, assets::EngineAsset* picture) {
  for (int fan = 0; fan < static_cast<int>(countsContainer.size()); ++fan) {
    const bool isShown = fan == index;
    countsContainer[fan]->SetActive(isShown);
    for (auto* card : countsContainer[fan]->GetComponentsInChildren<DynamicContextImage>(/*includeInactive=*/true)) {
      if (isShown) card->SetImage({.imageAsset = picture});
      else card->Clear();
    }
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
