#include "game/frontend/options/LanguageSelectDialog.h"

#include "game/frontend/options/SettingsDialog.h"
#include "game/services/language/LocalisationSystem.h"
#include "game/text/SwayLang.h"
#include "game/ui/Widgets.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/UIButton.h"
#include "model/sharedlang.h"

namespace lumaro {

void LanguageSelectDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
  for (const sharedlang::LanguageConfig* language : SwayLang::AvailableLanguages()) {
    if (!language->enabled) continue;
    const bool isSpoken = language->id == Lang::Language();
    auto* button = Widgets::Add("PaperButton", rows, NameOf(*language), isSpoken ? Sign::Check : Sign::None)
                       ->GetComponent<UIButton>();
    ActAtTap(*this, button, {this, [this, id = language->id] { localisationSystem->SetNewLanguage(id); }});
  }
}

std::string LanguageSelectDialog::NameOf(const sharedlang::LanguageConfig& language) {
  const std::string key = Concat("language-", language.id);
  return Lang::HasTran(key) ? Lang::Tran(key) : language.nativeName;
}

// Opens the settings again.
void LanguageSelectDialog::Close(Callback<> onComplete) {
  if (CanClose()) screenManager->RequestDialog<SettingsDialog>();
  UIDialog::Close(std::move(onComplete));
}

}  // namespace lumaro
