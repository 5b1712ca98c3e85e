#pragma once
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/IFtueTaggableUi.h"

namespace lumaro {

class FtueUiElements;
class UIButton;

enum class FtueUiElementLook { Visible, Hidden };
class FtueUiElementState final : public TypedFlowMultiToggle<FtueUiElementLook> {
 public:
  using Authored = Fields<TypedFlowMultiToggle<FtueUiElementLook>>;
};

// Hides or locks a widget until the player has reached a certain progress. GameConfig.FtueUiElements contains the
// requirement for each tag. Tutorials can also use this tag to point at the widget.
class FtueUiElement final : public Component, public IFtueTaggableUi {
 public:
  void Refresh();
  void ForceSetVisible(bool visible);        // until the next refresh
  void SetElementId(const std::string& id);  // takes effect in the next refresh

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
  Ref<UIButton> button;  // taps on it are reported with elementTag, unless it has its own id
  std::vector<Ref<UIButton>> buttonsToMakeNonInteractable;
  Ref<FtueUiElementState> state;  // null: activates and deactivates the whole object
  Ref<SceneObject> bubbleHighlightElement;
  bool hiddenByDefault = false;  // used for tags that are not in the configuration

 public:
  using Authored =
      Fields<Component, &FtueUiElement::elementTag, &FtueUiElement::button,
             &FtueUiElement::buttonsToMakeNonInteractable, &FtueUiElement::state,
             &FtueUiElement::bubbleHighlightElement, &FtueUiElement::hiddenByDefault>;
};

}  // namespace lumaro
