#pragma once
#include "game/app/events/EventBusCommand.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/UIDialog.h"
#include "model/sharedlang.fwd.h"

namespace lumaro {

class Face;
class UIButton;

// Shows an explanation with a title and a text.
class InfoPopupDialog final : public UIDialog {
 public:
  void Setup(const sharedlang::Translation* title, const sharedlang::Translation* text);
  void OnInjected() override;

 private:
  Ref<Face> face;
  std::vector<Ref<UIButton>> closeButtons;

 public:
  using Authored = Fields<UIDialog, &InfoPopupDialog::face, &InfoPopupDialog::closeButtons>;
};

class ShowInfoPopupCommand final : public EventBusCommand<ShowInfoPopup> {
 public:
  void Execute(const ShowInfoPopup& event) override;

 private:
  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
