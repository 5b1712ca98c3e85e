/*
 * Tries the Label, Body and Small roles in turn and keeps the first whose unwrapped text fits the
 * width; failing that, Small wraps.
 */
#include "game/ui/theme/FittedLine.h"

#include "engine/scene/RectTransform.h"
#include "engine/ui/Label.h"
#include "game/ui/theme/Words.h"

namespace lumaro {

void FittedLine::OnLateUpdate() {
  auto* label = GetComponent<Label>();
  const float width = As<RectTransform>(Placement())->Rect().width;
  // Only a new text or a width change of at least one unit starts the search again.
  if (label->Text() == fittedText && std::abs(width - fittedWidth) < 1) return;
  fittedText = label->Text();
  fittedWidth = width;
  label->SetWraps(false);
  for (TextRole role : {TextRole::Label, TextRole::Body, TextRole::Small}) {
    GetComponent<Words>()->Set(role, Ink::Chalk);
    if (label->PreferredSize().x <= width) return;
  }
  label->SetWraps(true);
}

}  // namespace lumaro
