#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"

namespace lumaro {

class DynamicContextImage;

// Cards of one kind: the more there are, the wider the fan. Very many may have a picture of their own.
class CardsFanElement final : public UIElement {
 public:
  void Setup(const config::CardTemplate& card, int count);
  void UnloadDrawn();
  int GetIndexForCount(int count) const;  // of the fan; -1: there is none

 private:
  Inject<config::GameConfig> gameConfig;
  std::vector<Ref<SceneObject>> countsContainer;  // the fans, from narrow to wide, with a picture for each card
  Ref<DynamicContextImage> largeQtyImage;

 public:
  using Authored = Fields<UIElement, &CardsFanElement::countsContainer, &CardsFanElement::largeQtyImage>;
};

}  // namespace lumaro
