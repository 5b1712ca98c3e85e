#include "game/componentlibrary/widgets/LockedElement.h"

#include "engine/ui/Graphic.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void LockedElement::OnInjected() {
  if (popuptextId != 0) Initialise(popuptextId);
}

void LockedElement::Initialise(std::uint32_t popupTextId) {
  popuptextId = popupTextId;
  button->ClearListener();  // a tap only explains why it is locked
  button->AddListener({this, &LockedElement::LockedTapped});
  button->SetInteractable(popuptextId != 0);
  if (auto* cover = button->GetComponent<Graphic>()) cover->catchesTouches = popuptextId != 0;
}

void LockedElement::LockedTapped() {
  const config::PopupText* text = gameConfig->GetPopupTextById(popuptextId);
  if (!text) return;
  ShowPopupEvent popup;
  popup.TranslationTitle = text->TitleLoc();
  popup.TranslationDescription = text->DescriptionLoc();
  eventBus->Fire(popup);
}

}  // namespace lumaro
