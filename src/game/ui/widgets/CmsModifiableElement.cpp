#include "game/ui/widgets/CmsModifiableElement.h"

#include "game/config/values/Colours.h"
#include "game/config/values/Gradients.h"
#include "game/ui/shapes/GradientCore.h"
#include "model/config/interface.h"

namespace lumaro {

void CmsModifiableElement::TryApplyModification(const config::CmsVisualModifier& modifier) {
  if (modifier.tag == elementTag) ApplyModification(modifier);
}

void CmsModifiableGraphicElement::ApplyModification(const config::CmsVisualModifier& modifier) {
  auto* mine = As<const config::CmsGraphicModifier>(&modifier);
  if (mine && graphic) graphic->SetTint(GetColorFromHexString(mine->colour));
}

void CmsModifiableGradientElement::ApplyModification(const config::CmsVisualModifier& modifier) {
  auto* mine = As<const config::CmsGradientModifier>(&modifier);
  if (mine && mine->gradient && backgroundGradient) backgroundGradient->SetGradient(ToGradient(*mine->gradient));
}

}  // namespace lumaro
