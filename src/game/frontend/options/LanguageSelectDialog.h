#pragma once
#include "game/ui/screens/UIDialog.h"
#include "model/sharedlang.fwd.h"

namespace lumaro {

class LocalisationSystem;
class UIButton;

// Lists the languages of the game. If the player selects another language, the session restarts with it.
class LanguageSelectDialog final : public UIDialog {
 public:
  void Close(Callback<> onComplete = {}) override;
  void OnInjected() override;
  // Returns the text "language-" + id. If there is none, it returns the language's name in itself.
  static std::string NameOf(const sharedlang::LanguageConfig& language);

 private:
  void Select(const std::string& languageId);

  Inject<LocalisationSystem> localisationSystem;
  Ref<Transform> rows;
  Ref<UIButton> closeButton;

 public:
  using Authored = Fields<UIDialog, &LanguageSelectDialog::rows, &LanguageSelectDialog::closeButton>;
};

}  // namespace lumaro
