#pragma once
#include "game/text/SwayText.h"
#include "game/ui/UIElement.h"

namespace lumaro {

// The base of the parts of a debug screen over the game.
class DebugOverlayScreenElement : public UIElement {
 public:
  Ref<RectTransform> ElementTransform;
  using Authored = Fields<Component, &DebugOverlayScreenElement::ElementTransform>;
};

// A line of text on a debug screen. It is the same in every language. Template: Managed/devtools/DebugText.
class DebugOverlayScreenTextElement final : public DebugOverlayScreenElement {
 public:
  void Setup(std::string_view text) {
    if (Text) Text->SetLocalisedText(text);
  }
  void OnCreated() override {
    if (!Text) return;
    Text->SetDontLocalise(true);
    Text->SetDontLocaliseFont(true);
  }

 private:
  Ref<SwayText> Text;

 public:
  using Authored = Fields<DebugOverlayScreenElement, &DebugOverlayScreenTextElement::Text>;
};

}  // namespace lumaro
