#include "game/frontend/options/NativeFontFindingDialog.h"

#include "engine/ui/Label.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

std::string NativeFontFindingDialog::FontNameOf(std::string_view path) {
  if (const std::size_t slash = path.rfind('/'); slash != path.npos && slash > 0) path.remove_prefix(slash + 1);
  const std::size_t dot = path.rfind('.');
  return std::string(dot > 0 ? path.substr(0, dot) : path);
}

void NativeFontFindingDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
  const std::vector<std::string> paths = Font::DeviceFonts();
  if (paths.empty()) return;
  for (const std::string& path : paths) {
    OSFontButton* row = engineFactory->InstantiateFromPrefab(textButtonPrefab, textButtonPrefab->Placement()->Parent());
    const std::string fontName = FontNameOf(path);
    row->SetName(fontName);
    row->Text->SetText(fontName);
    row->Button->AddListener({this, [this, path, fontName] { SetFont(path, fontName); }});
  }
  textButtonPrefab->Owner()->SetActive(false);
}

void NativeFontFindingDialog::SetFont(const std::string& fontPath, const std::string& fontName) {
  const Ref<Font> font = Font::FromFile(
      fontPath, /*size=*/16, /*padding=*/4, GlyphMode::Distance, /*atlasWidth=*/256,
      /*atlasHeight=*/256, /*dynamic=*/true, /*severalAtlases=*/false);
  if (!font) return CurrentFontNameField->SetText(Concat(fontName, " cannot be read"));
  for (const Ref<Label>& sample : LocalisedTexts) sample->SetTypeface(font);
  LocalisedInputField->SetTypeface(font);
  CurrentFontNameField->SetText(fontName);
}

void NativeFontFindingDialog::Enter(Callback<> onTransitionComplete) {
  std::ranges::copy(std::exchange(Font::GlobalFallbacks(), {}), std::back_inserter(fallbackFonts));
  UIDialog::Enter(std::move(onTransitionComplete));
}

void NativeFontFindingDialog::Close(Callback<> onComplete) {
  RestoreFallbackFonts();
  UIDialog::Close(std::move(onComplete));
}

void NativeFontFindingDialog::OnDestroyed() {
  RestoreFallbackFonts();
  UIDialog::OnDestroyed();
}

void NativeFontFindingDialog::RestoreFallbackFonts() {
  std::ranges::copy(std::exchange(fallbackFonts, {}), std::back_inserter(Font::GlobalFallbacks()));
}

}  // namespace lumaro
