#pragma once
#include "game/ui/UIElement.h"
#include "logic/RuleRecords.h"
#include "model/assets.fwd.h"
#include "model/config.fwd.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

class DynamicContextImage;

// Dresses the box that opens: its sheets, their tints and the sign before its window.
class GachaBox3DVisual final : public UIElement {
 public:
  // Without a visual it is plain, in the papers of the selected song. Rare cards give it the tints of their rarity.
  void Setup(const config::BoxOpeningVisual* visual, const logic::model::CardSelectionTO* cards);

 private:
  void ShowCards(const logic::model::CardSelectionTO* cards);

  Inject<assets::AssetsConfig> catalogue;
  Ref<DynamicContextImage> body, lid, window, decal;
  std::vector<Ref<DynamicContextImage>> cardPictures;  // the first kinds of card inside, in place of the sign
  std::string plainBody, plainLid, plainWindow;        // ids of the pictures for a visual that names none

 public:
  using Self = GachaBox3DVisual;
  using Authored = Fields<UIElement, &Self::body, &Self::lid, &Self::window, &Self::decal, &Self::cardPictures,
                          &Self::plainBody, &Self::plainLid, &Self::plainWindow>;
};

}  // namespace lumaro
