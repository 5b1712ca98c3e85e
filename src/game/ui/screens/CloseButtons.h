#pragma once
#include "core/callbacks/Callback.h"
#include "core/objects/Ref.h"
#include "game/ui/screens/CloseButtons.h"

namespace lumaro {

class UIButton;
class UIScreen;

// Makes a button close the screen. A tap during a transition of the screen does nothing. This can happen when a dialog
// opens while the input is unlocked.
void CloseAtTap(UIScreen& screen, const Ref<UIButton>& button);
void CloseAtTap(UIScreen& screen, const std::vector<Ref<UIButton>>& buttons);

// The same for a button that does more: the action closes the screen itself.
void ActAtTap(UIScreen& screen, const Ref<UIButton>& button, Callback<> action);

}  // namespace lumaro
