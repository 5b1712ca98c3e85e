#pragma once
#include "engine/render/Renderer.h"
#include "game/ui/UIElement.h"
#include "logic/RuleRecords.h"
#include "model/assets.fwd.h"
#include "model/config/boxes.fwd.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

class DynamicContextImage;
class EngineFactory;

// Sets the look of the opening box. It consists of pictures, with a decal on the front, or of meshes.
class GachaBox3DVisual final : public UIElement {
 public:
  // If `visual` is null, the box is plain and has the colours of the selected song. Rare cards give it the colours of
  // their rarity.
  void Setup(const config::BoxOpeningVisual* visual, const vantor::model::CardSelectionTO* cards);

 private:
  void ShowPictures(const config::BoxOpeningVisual* visual, const vantor::model::CardSelectionTO* cards);
  void ShowCards(const vantor::model::CardSelectionTO* cards);
  void SetUpMeshes(const config::BoxOpeningVisual& visual);
  void LoadTexture(std::string name, assets::EngineAsset* asset);

  Inject<assets::AssetsConfig> catalogue;
  Inject<EngineFactory> engineFactory;
  Ref<DynamicContextImage> body, lid, window, inside, decal;
  // The first kinds of cards in the box, shown in place of the decal.
  std::vector<Ref<DynamicContextImage>> cardPictures;
  // Ids of the pictures that are used when the visual names none.
  std::string plainBody, plainLid, plainWindow, plainInside;
  // Meshes that have both colours of the box, and those that have only the second one.
  std::vector<Ref<Renderer>> baseRenderers, shineRenderers;

 public:
  using Self = GachaBox3DVisual;
  using Authored =
      Fields<UIElement, &Self::body, &Self::lid, &Self::window, &Self::inside, &Self::decal, &Self::cardPictures,
             &Self::plainBody, &Self::plainLid, &Self::plainWindow, &Self::plainInside, &Self::baseRenderers,
             &Self::shineRenderers>;
};

}  // namespace lumaro
