#pragma once
#include "game/ui/UIDialog.h"

namespace lumaro {

class UIButton;
struct RestartEvent;

// The languages of the game. Choosing another one starts the session anew, so that everything speaks it.
class LanguageSelectDialog final : public UIDialog {
 public:
  void Close(Callback<> onComplete = {}) override;
  void OnInjected() override;

 private:
  void Select(const std::string& transifexId);

  Inject<Signal<RestartEvent>> restart;
  Ref<Transform> rows;
  Ref<UIButton> closeButton;
  bool isRestarting = false;

 public:
  using Authored = Fields<UIDialog, &LanguageSelectDialog::rows, &LanguageSelectDialog::closeButton>;
};

}  // namespace lumaro
