#pragma once
#include "core/callbacks/Callback.h"
#include "core/objects/Ref.h"
#include "game/ui/screens/CloseButtons.h"

namespace lumaro {

class UIButton;
class UIScreen;

// Closes the screen at a tap on the button. A tap during one of the screen's transitions does nothing: a dialog that is
// shown while the input lock is lifted can be tapped before it has opened.
void CloseAtTap(UIScreen& screen, const Ref<UIButton>& button);
void CloseAtTap(UIScreen& screen, const std::vector<Ref<UIButton>>& buttons);

// The same for a button that does more: the action closes the screen itself.
void ActAtTap(UIScreen& screen, const Ref<UIButton>& button, Callback<> action);

}  // namespace lumaro
