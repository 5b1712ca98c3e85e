#include "game/frontend/profile/starroad/celebration/StarMilestonesVFXSizer.h"

#include "engine/scene/RectTransform.h"

namespace lumaro {

void StarMilestonesVFXSizer::Capture() { scaleRatio = sourceRect->Rect().width / toScaleTransform->LocalScale().x; }

void StarMilestonesVFXSizer::OnLateUpdate() {
  if (scaleRatio <= 0) return;
  const float scale = sourceRect->Rect().width / scaleRatio;
  toScaleTransform->SetLocalScale({scale, scale, scale});
}

}  // namespace lumaro
