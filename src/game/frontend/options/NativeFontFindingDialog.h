#pragma once
#include "engine/ui/Font.h"
#include "engine/ui/InputField.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class UIButton;

// One row of the list of fonts.
class OSFontButton final : public Component {
 public:
  Ref<UIButton> Button;
  Ref<Label> Text;
  using Authored = Fields<Component, &OSFontButton::Button, &OSFontButton::Text>;
};

// For developers: shows sample texts in each font of the device, to find one for a language that the game's fonts lack.
// While it is open no font borrows letters from another.
class NativeFontFindingDialog final : public UIDialog {
 public:
  static std::string FontNameOf(std::string_view path);  // without folders and extension
  void SetFont(const std::string& fontPath, const std::string& fontName);

  void Enter(Callback<> onTransitionComplete = {}) override;
  void Close(Callback<> onComplete = {}) override;
  void OnInjected() override;
  void OnDestroyed() override;

 private:
  void RestoreFallbackFonts();

  Ref<OSFontButton> textButtonPrefab;
  Ref<Label> CurrentFontNameField;
  std::vector<Ref<Label>> LocalisedTexts;
  Ref<InputField> LocalisedInputField;
  Ref<UIButton> closeButton;
  std::vector<Ref<Font>> fallbackFonts;  // set aside

 public:
  using Self = NativeFontFindingDialog;
  using Authored = Fields<UIDialog, &Self::textButtonPrefab, &Self::CurrentFontNameField, &Self::LocalisedTexts,
                          &Self::LocalisedInputField, &Self::closeButton>;
};

}  // namespace lumaro
