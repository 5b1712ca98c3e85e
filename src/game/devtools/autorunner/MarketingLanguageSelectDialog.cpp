#include "game/devtools/autorunner/MarketingLanguageSelectDialog.h"

#include "game/frontend/options/LanguageSelectDialog.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void MarketingLanguageDialogElement::Setup(
    const Ptr<sharedlang::LanguageConfig>& languageConfig, Selected selectedCallback) {
  language = languageConfig;
  onSelected = std::move(selectedCallback);
  title->SetLocalisedText(LanguageSelectDialog::NameOf(*language));
  tick->SetActive(false);
  button->AddListener({this, &MarketingLanguageDialogElement::OnTapped});
}

void MarketingLanguageDialogElement::OnTapped() {
  selected = !selected;
  if (onSelected) onSelected(language.get(), selected);
  tick->SetActive(selected);
}

void MarketingLanguageSelectDialog::OnInjected() {
  UIDialog::OnInjected();
  languageDialogElement->Owner()->SetActive(false);
  for (sharedlang::LanguageConfig* language : SwayLang::AvailableLanguages())
    if (language->enabled) AddSetting(language);
  CloseAtTap(*this, closeButton);
}

void MarketingLanguageSelectDialog::AddSetting(const Ptr<sharedlang::LanguageConfig>& langConfig) {
  auto* row = engineFactory->InstantiateFromPrefab(languageDialogElement, languageDialogElement->Placement()->Parent());
  row->Owner()->SetActive(true);  // active before Setup, because the button writes its own text when it becomes active
  row->Setup(langConfig, {this, &MarketingLanguageSelectDialog::Selected});
}

void MarketingLanguageSelectDialog::Selected(sharedlang::LanguageConfig* languageConfig, bool active) {
  const Ptr<sharedlang::LanguageConfig> language(languageConfig);
  if (active) selectedLanguages.push_back(language);
  else std::erase(selectedLanguages, language);
}

}  // namespace lumaro
