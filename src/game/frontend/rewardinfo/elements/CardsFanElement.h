#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "model/assets.fwd.h"
#include "model/config/boxes.fwd.h"
#include "model/config/game.fwd.h"

namespace lumaro {

class DynamicContextImage;

// Shows cards of one kind as a fan. More cards make the fan wider. A card template can have its own picture for a large
// number.
class CardsFanElement final : public UIElement {
 public:
  void Setup(const config::CardTemplate& card, int count);
  void UnloadDrawn();
  int GetIndexForCount(int count) const;  // the index of the fan; -1: there is none

 private:
  void ShowFan(int index, assets::EngineAsset* picture);  // -1: hides all fans

  Inject<config::GameConfig> gameConfig;
  std::vector<Ref<SceneObject>> countsContainer;  // the fans, from narrow to wide; each has one picture per card
  Ref<DynamicContextImage> largeQtyImage;

 public:
  using Authored = Fields<UIElement, &CardsFanElement::countsContainer, &CardsFanElement::largeQtyImage>;
};

}  // namespace lumaro
