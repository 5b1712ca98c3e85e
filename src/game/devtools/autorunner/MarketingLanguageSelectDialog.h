#pragma once
#include "game/ui/screens/UIDialog.h"
#include "model/sharedlang.h"

namespace lumaro {

class FlowImage;
class SwayText;
class UIButton;

// A language in MarketingLanguageSelectDialog. A tap selects it or removes the selection.
class MarketingLanguageDialogElement final : public Component {
 public:
  using Selected = Callback<sharedlang::LanguageConfig*, bool>;

  void Setup(const Ptr<sharedlang::LanguageConfig>& languageConfig, Selected selectedCallback);

 private:
  void OnTapped();

  Ref<SwayText> title;
  Ref<UIButton> button;
  Ref<SceneObject> tick;
  Ptr<sharedlang::LanguageConfig> language;
  Selected onSelected;
  bool selected = false;

 public:
  using Self = MarketingLanguageDialogElement;
  using Authored = Fields<Component, &Self::title, &Self::button, &Self::tick>;
};

// Selects the languages in which marketing films are recorded.
class MarketingLanguageSelectDialog final : public UIDialog {
 public:
  // In the order in which they were selected.
  const std::vector<Ptr<sharedlang::LanguageConfig>>& SelectedLanguages() const { return selectedLanguages; }
  void OnInjected() override;

 private:
  void AddSetting(const Ptr<sharedlang::LanguageConfig>& langConfig);
  void Selected(sharedlang::LanguageConfig* languageConfig, bool active);

  Ref<MarketingLanguageDialogElement> languageDialogElement;
  Ref<UIButton> closeButton;
  std::vector<Ptr<sharedlang::LanguageConfig>> selectedLanguages;

 public:
  using Self = MarketingLanguageSelectDialog;
  using Authored = Fields<UIDialog, &Self::languageDialogElement, &Self::closeButton>;
};

}  // namespace lumaro
