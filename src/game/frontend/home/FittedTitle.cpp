#include "game/frontend/home/FittedTitle.h"

#include "engine/scene/RectTransform.h"
#include "engine/ui/Label.h"
#include "game/ui/widgets/Words.h"

namespace lumaro {

void FittedTitle::OnLateUpdate() {
  auto* label = GetComponent<Label>();
  const float width = As<RectTransform>(Placement())->Rect().width;
  if (label->Text() == fittedText && std::abs(width - fittedWidth) < 1) return;
  fittedText = label->Text();
  fittedWidth = width;
  auto* words = GetComponent<Words>();
  words->Set(TextRole::Score, Ink::Chalk);
  if (label->PreferredSize().x > width) words->Set(TextRole::Title, Ink::Chalk);
}

}  // namespace lumaro
