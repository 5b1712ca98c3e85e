/*
 * Turns a judgement's kind and count into an ink, 4 to 0 bars, a share of all notes and a text.
 */
#include "game/ui/widgets/JudgementRow.h"

#include "engine/ui/Label.h"
#include "game/ui/widgets/LevelBars.h"
#include "game/ui/widgets/ProgressBar.h"

namespace lumaro {

void JudgementRow::Show(Kind newKind, int newCount, int all) {
  kind = newKind;
  count = newCount;
  ofAll = all;
  Apply();
}

void JudgementRow::Apply() {
  constexpr Ink inks[] = {Ink::Radiant, Ink::Chalk, Ink::Warm, Ink::Dim, Ink::Bad};
  const int worse = static_cast<int>(kind);
  if (pips) {
    pips->SetInk(inks[worse]);
    pips->SetLevel(4 - worse);
  }
  if (bar) {
    bar->SetInk(inks[worse]);
    // A count above zero fills at least 2 %, so 2 of 367 stays visible; std::max(ofAll, 1)
    // prevents a division by zero.
    bar->SetValue(count > 0 ? std::max(0.02f, static_cast<float>(count) / static_cast<float>(std::max(ofAll, 1))) : 0);
  }
  if (number) number->SetText(std::to_string(count));
}

}  // namespace lumaro
