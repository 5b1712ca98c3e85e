#pragma once
#include "engine/ui/Font.h"
#include "engine/ui/InputField.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class UIButton;

// One row in the list of fonts.
class OSFontButton final : public Component {
 public:
  Ref<UIButton> Button;
  Ref<Label> Text;
  using Authored = Fields<Component, &OSFontButton::Button, &OSFontButton::Text>;
};

// For developers: shows sample texts in each font of the device, to find a font for languages that the game's own fonts
// do not cover. While the dialog is open, fonts do not take missing characters from fallback fonts.
class NativeFontFindingDialog final : public UIDialog {
 public:
  static std::string FontNameOf(std::string_view path);  // removes folders and extension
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
  std::vector<Ref<Font>> fallbackFonts;  // switched off while the dialog is open

 public:
  using Self = NativeFontFindingDialog;
  using Authored = Fields<UIDialog, &Self::textButtonPrefab, &Self::CurrentFontNameField, &Self::LocalisedTexts,
                          &Self::LocalisedInputField, &Self::closeButton>;
};

}  // namespace lumaro
