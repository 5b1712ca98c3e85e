#include "game/ui/widgets/TimeLeft.h"

#include "game/ui/widgets/Face.h"

namespace lumaro {

void TimeLeft::SetState(State value) {
  state = value;
  Apply();
}

void TimeLeft::Apply() {
  const Ink ink = state == State::LastHour ? Ink::Lamp : state == State::Ended ? Ink::Faint : Ink::Chalk;
  if (auto* face = GetComponent<Face>()) face->Paint(ink);
}

}  // namespace lumaro
