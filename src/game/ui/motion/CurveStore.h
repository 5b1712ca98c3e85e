#pragma once
#include "engine/render/AnimationCurve.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Curves that several animations share. Each curve has an id. A store is a template with this component. Animations use
// the template "CurveStore" unless they name another one.
class CurveStore final : public Component {
 public:
  struct CurveSetting {
    int Id = 0;
    std::string Name;
    AnimationCurve Curve;
    using Authored = Fields<void, &CurveSetting::Id, &CurveSetting::Name, &CurveSetting::Curve>;
  };

  // returns null when the store or the curve is missing
  static const CurveSetting* Find(int customCurveId, const std::string& storeName);
  void OnAuthored() override;  // throws an Error if an id occurs twice

 private:
  std::vector<CurveSetting> CurveSettings;

 public:
  using Authored = Fields<Component, &CurveStore::CurveSettings>;
};

}  // namespace lumaro
