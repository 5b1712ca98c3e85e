#include "engine/ui/LayoutElement.h"

namespace engine {

void LayoutElement::Mark() {
  seen = Now();
  if (auto* rect = As<RectTransform>(Placement())) Layout::MarkForRebuild(*rect);
}

void LayoutElement::OnLateUpdate() {
  if (seen != Now()) Mark();
}

}  // namespace engine
