#pragma once
#include "engine/render/AnimationCurve.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Curves that many animations share, each known by its number. A store is a template of the app's resources with this
// component; animations that name none use "CurveStore".
class CurveStore final : public Component {
 public:
  struct CurveSetting {
    int Id = 0;
    std::string Name;
    AnimationCurve Curve;
    using Authored = Fields<void, &CurveSetting::Id, &CurveSetting::Name, &CurveSetting::Curve>;
  };

  // none when store or curve is missing
  static const CurveSetting* Find(int customCurveId, const std::string& storeName);
  void OnAuthored() override;  // an id may stand only once

 private:
  std::vector<CurveSetting> CurveSettings;

 public:
  using Authored = Fields<Component, &CurveStore::CurveSettings>;
};

}  // namespace lumaro
