#pragma once
#include "game/ui/UIElement.h"
#include "logic/RuleRecords.h"
#include "model/assets.fwd.h"
#include "model/config/boxes.fwd.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

class DynamicContextImage;

// Sets the pictures of the opening box: its body and lid, their colours, and the decal on its front.
class GachaBox3DVisual final : public UIElement {
 public:
  // If `visual` is null, the box is plain and has the colours of the selected song. Rare cards give it the colours of
  // their rarity.
  void Setup(const config::BoxOpeningVisual* visual, const vantor::model::CardSelectionTO* cards);

 private:
  void ShowCards(const vantor::model::CardSelectionTO* cards);

  Inject<assets::AssetsConfig> catalogue;
  Ref<DynamicContextImage> body, lid, window, inside, decal;
  // The first kinds of cards in the box, shown in place of the decal.
  std::vector<Ref<DynamicContextImage>> cardPictures;
  // Ids of the pictures that are used when the visual names none.
  std::string plainBody, plainLid, plainWindow, plainInside;

 public:
  using Self = GachaBox3DVisual;
  using Authored =
      Fields<UIElement, &Self::body, &Self::lid, &Self::window, &Self::inside, &Self::decal, &Self::cardPictures,
             &Self::plainBody, &Self::plainLid, &Self::plainWindow, &Self::plainInside>;
};

}  // namespace lumaro
