#pragma once
#include "engine/render/AnimationCurve.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Curves that several animations share. Each curve has an id. A store is a template with this component. Animations use
// the template "CurveStore" unless they name another one.
class CurveStore final : public Component {
 public:
  struct CurveSetting {
    CurveSetting() = default;
    CurveSetting(int id, std::string name, AnimationCurve curve)
        : Id(id), Name(std::move(name)), Curve(std::move(curve)) {}
    CurveSetting(int id, const CurveSetting& other) : CurveSetting(id, "Copy of " + other.Name, other.Curve) {}

    int Id = 0;
    std::string Name;
    AnimationCurve Curve;
    bool IsRenaming = false;  // only for authoring tools
    using Authored =
        Fields<void, &CurveSetting::Id, &CurveSetting::Name, &CurveSetting::Curve, &CurveSetting::IsRenaming>;
  };

  // returns null when the store or the curve is missing
  static const CurveSetting* Find(int customCurveId, const std::string& storeName);
  void OnAuthored() override;  // throws an Error if an id occurs twice

  // For authoring tools: `store->CurveSettings.push_back({store->GetNextFreeId(), "Bounce", curve});`
  int GetNextFreeId() { return NextFreeId++; }
  std::vector<CurveSetting> CurveSettings;

 private:
  int NextFreeId = 1;

 public:
  using Authored = Fields<Component, &CurveStore::CurveSettings, &CurveStore::NextFreeId>;
};

}  // namespace lumaro
