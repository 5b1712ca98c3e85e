#include "game/ui/motion/EaseSettings.h"

#include "game/ui/motion/CurveStore.h"

namespace lumaro {

void EaseSettings::ApplyTo(Tween& tween, const std::string& curveStore) const {
  if (Ease != EaseKind::Custom) {
    tween.Ease(Ease);
  } else if (CustomCurveId == 0) {
    tween.Curve(Curve);
  } else if (const CurveStore::CurveSetting* shared = CurveStore::Find(CustomCurveId, curveStore)) {
    tween.Curve(shared->Curve);
  }
}

}  // namespace lumaro
