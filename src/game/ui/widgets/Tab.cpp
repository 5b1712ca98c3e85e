/*
 * Paints the tab's own face by whether it is chosen, and shows the badge only while its text is
 * not empty.
 */
#include "game/ui/widgets/Tab.h"

#include "game/ui/widgets/Face.h"

namespace lumaro {

void Tab::SetChosen(bool value) {
  chosen = value;
  Apply();
}

void Tab::SetWaiting(std::string_view number) {
  waiting = number;
  Apply();
}

void Tab::Apply() {
  if (auto* face = GetComponent<Face>()) face->Paint(chosen ? Ink::Lamp : Ink::Soft);
  if (!badge) return;
  badge->SetText(waiting);
  badge->Owner()->SetActive(!waiting.empty());
}

}  // namespace lumaro
