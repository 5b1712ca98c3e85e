#include "game/ui/tutorials/FtueUiElement.h"

#include "game/ui/tutorials/FtueUiElements.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void FtueUiElement::OnStarted() {
  if (!ftueUiElements || !ftueTaggables) return;
  ftueUiElements->RegisterElement(this);
  ftueTaggables->Register(this);
  if (button && button->FtueTaggableId().empty()) button->SetFtueTriggerId(elementTag);
  Refresh();
}

void FtueUiElement::OnDestroyed() {
  if (ftueUiElements) ftueUiElements->UnregisterElement(this);
  if (ftueTaggables) ftueTaggables->Unregister(this);
}

void FtueUiElement::Refresh() {
  if (ftueUiElements) ForceSetVisible(ftueUiElements->CanShowElementId(elementTag, !hiddenByDefault));
}

void FtueUiElement::ForceSetVisible(bool visible) {
  if (state) {
    state->SetStateActive(FtueUiElementLook::Visible, visible);
    state->SetStateActive(FtueUiElementLook::Hidden, !visible);
  } else {
    Owner()->SetActive(visible);
  }
  for (const Ref<UIButton>& locked : buttonsToMakeNonInteractable)
    if (locked) locked->SetLocked(!visible);
}

void FtueUiElement::SetElementId(const std::string& id) {
  if (button && button->FtueTaggableId() == elementTag) button->SetFtueTriggerId(id);
  elementTag = id;
}

}  // namespace lumaro
