#pragma once
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/tutorials/IFtueTaggableUi.h"

namespace lumaro {

class FtueUiElements;
class UIButton;

enum class FtueUiElementLook { Visible, Hidden };
class FtueUiElementState final : public TypedFlowMultiToggle<FtueUiElementLook> {
 public:
  using Authored = Fields<TypedFlowMultiToggle<FtueUiElementLook>>;
};

// On a piece of UI that is hidden or locked until the player is ready for it. When that is, says the row of
// GameConfig.FtueUiElements that names its tag. Tutorials can point at it by the same tag.
class FtueUiElement final : public Component, public IFtueTaggableUi {
 public:
  void Refresh();
  void ForceSetVisible(bool visible);        // until the next refresh
  void SetElementId(const std::string& id);  // counts from the next refresh on

  const std::string& FtueTaggableId() const override { return elementTag; }
  SceneObject* FtueTaggableGameObject() const override {
    return (bubbleHighlightElement ? bubbleHighlightElement : Owner()).get();
  }

  void OnStarted() override;
  void OnDestroyed() override;

 private:
  Inject<FtueUiElements> ftueUiElements{optional};
  Inject<FtueTaggedUis> ftueTaggables{optional};

  std::string elementTag;
  Ref<UIButton> button;  // its taps are told under the tag, unless it has an id of its own
  std::vector<Ref<UIButton>> buttonsToMakeNonInteractable;
  Ref<FtueUiElementState> state;  // none: the whole object is switched
  Ref<SceneObject> bubbleHighlightElement;
  bool hiddenByDefault = false;  // where content does not name it

 public:
  using Authored =
      Fields<Component, &FtueUiElement::elementTag, &FtueUiElement::button,
             &FtueUiElement::buttonsToMakeNonInteractable, &FtueUiElement::state,
             &FtueUiElement::bubbleHighlightElement, &FtueUiElement::hiddenByDefault>;
};

}  // namespace lumaro
