#pragma once
#include "engine/ui/Font.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

class UIButtonText final : public UIButton {  // a button with a text
 public:
  template <class... A>
  void SetLoc(A&&... text) {
    if (textObject) textObject->SetLoc(std::forward<A>(text)...);
  }
  void ClearLoc() {
    if (textObject) textObject->ClearLoc();
  }
  // An empty text keeps the current one.
  void SetText(std::string_view text) {
    if (textObject && !text.empty()) textObject->SetLocalisedText(text);
  }
  bool HasCharacter(char32_t character) const {
    return textObject && textObject->Typeface() && textObject->Typeface()->HasCharacter(character);
  }

 private:
  Ref<SwayText> textObject;

 public:
  using Authored = Fields<UIButton, &UIButtonText::textObject>;
};

}  // namespace lumaro
