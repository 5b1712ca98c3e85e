#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class LocalisationSystem;
class UIButton;

// The languages of the game. Choosing another one starts the session anew, so that everything speaks it.
class LanguageSelectDialog final : public UIDialog {
 public:
  void Close(Callback<> onComplete = {}) override;
  void OnInjected() override;

 private:
  void Select(const std::string& transifexId);

  Inject<LocalisationSystem> localisationSystem;
  Ref<Transform> rows;
  Ref<UIButton> closeButton;

 public:
  using Authored = Fields<UIDialog, &LanguageSelectDialog::rows, &LanguageSelectDialog::closeButton>;
};

}  // namespace lumaro
