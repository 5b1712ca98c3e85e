#pragma once
#include "game/ui/screens/UIDialog.h"
#include "model/sharedlang.fwd.h"

namespace lumaro {

class LocalisationSystem;
class UIButton;

// Lists the languages of the game. The session restarts with the one that the player selects, even if it is the current
// one: a language that waits for the next start can be taken back.
class LanguageSelectDialog final : public UIDialog {
 public:
  void Close(Callback<> onComplete = {}) override;
  void OnInjected() override;
  // Returns the text "language-" + id. If there is none, it returns the language's name in itself.
  static std::string NameOf(const sharedlang::LanguageConfig& language);

 private:
  Inject<LocalisationSystem> localisationSystem;
  Ref<Transform> rows;
  Ref<UIButton> closeButton;

 public:
  using Authored = Fields<UIDialog, &LanguageSelectDialog::rows, &LanguageSelectDialog::closeButton>;
};

}  // namespace lumaro
