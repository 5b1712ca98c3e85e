#include "game/ui/UIButton.h"

#include "game/ui/UIInteractionComponent.h"

namespace lumaro {

void UIButton::OnCreated() {
  if (inputComponent) inputComponent->AddTapListener({this, &UIButton::OnTapped});
}

}  // namespace lumaro
