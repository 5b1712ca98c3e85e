#include "game/ui/popups/InfoPopupDialog.h"

#include "game/text/Lang.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/interface.h"

namespace lumaro {

void InfoPopupDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButtons);
}

void InfoPopupDialog::Setup(const sharedlang::Translation* title, const sharedlang::Translation* text) {
  face->SetText(Lang::Tran(title));
  face->SetDetail(Lang::Tran(text));
}

void ShowInfoPopupCommand::Execute(const ShowInfoPopup& event) {
  screenManager->RequestScreen<InfoPopupDialog>(
      {this, [text = event.PopupText](InfoPopupDialog* dialog) {
         if (!dialog) return;
         dialog->Setup(text->TitleLoc(), text->DescriptionLoc());
         dialog->Enter();
       }});
}

}  // namespace lumaro
