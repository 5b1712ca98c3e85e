#include "game/componentlibrary/motion/UIAnimMaterialPropertyAction.h"

#include "engine/render/Material.h"
#include "engine/tween/Along.h"
#include "game/ui/motion/PropertyHelpers.h"

namespace lumaro {

using PropertyType = MaterialPropertyEntry::PropertyType;

static Vec4 Changed(ChangeModes mode, Vec4 value, Vec4 original) {
  return {Changed(mode, value.x, original.x), Changed(mode, value.y, original.y), Changed(mode, value.z, original.z),
          Changed(mode, value.w, original.w)};
}

static std::string TagOf(PropertyId property) { return "MatProp." + PropertyName(property); }

static Vec4 ValueOf(const MaterialPropertyEntry& entry) {
  switch (entry.Type) {
    case PropertyType::Color: return {entry.Color.r, entry.Color.g, entry.Color.b, entry.Color.a};
    case PropertyType::Vector: return entry.Vector;
    case PropertyType::TexEnv: return {entry.Tiling.x, entry.Tiling.y, entry.Offset.x, entry.Offset.y};
    default: return {entry.Float, 0, 0, 0};
  }
}

Vec4 UIAnimMaterialPropertyAction::Read(PropertyId property, PropertyType type) const {
  switch (type) {
    case PropertyType::Color: {
      const core::Color color = material->values.Get<core::Color>(property);
      return {color.r, color.g, color.b, color.a};
    }
    case PropertyType::Vector: return material->values.Get<Vec4>(property);
    case PropertyType::TexEnv: {
      const Vec2 tiling = material->TextureScale(property), offset = material->TextureOffset(property);
      return {tiling.x, tiling.y, offset.x, offset.y};
    }
    default: return {material->values.Get<float>(property), 0, 0, 0};
  }
}

void UIAnimMaterialPropertyAction::Write(const Change& change, Vec4 value) const {
  const PropertyId property = change.property;
  switch (change.type) {
    case PropertyType::Color: return material->values.Set(property, core::Color{value.x, value.y, value.z, value.w});
    case PropertyType::Vector: return material->values.Set(property, value);
    case PropertyType::TexEnv:
      material->SetTextureScale(property, {value.x, value.y});
      return material->SetTextureOffset(property, {value.z, value.w});
    default: return material->values.Set(property, value.x);
  }
}

void UIAnimMaterialPropertyAction::Cache(ObjectActionMap& resetMap) {
  changes.clear();
  material = Target() ? PropertyHelperFactory::Instance->CreateMaterialHelper(*Target())->GetMaterial(CreateInstance)
                      : nullptr;
  if (!material) return;
  for (const MaterialPropertyEntry& entry : Properties) {
    const PropertyId property = Property(entry.PropertyName);
    if (entry.Type == PropertyType::None || !material->HasProperty(property)) continue;
    const Vec4 original = Read(property, entry.Type), changed = Changed(entry.ChangeMode, ValueOf(entry), original);
    // FromCurrent works like InFrom here: it starts with the authored value
    const bool goesOut = Direction == StepDirections::OutTo;
    const Change change{property, entry.Type, original, goesOut ? original : changed, goesOut ? changed : original};
    changes.push_back(change);
    Register(resetMap, TagOf(property), {this, [this, change] { Write(change, change.original); }});
  }
}

void UIAnimMaterialPropertyAction::Prepare(ObjectActionMap& preparationMap) {
  for (const Change& change : changes)
    Register(preparationMap, TagOf(change.property), {this, [this, change] { Write(change, change.start); }});
}

void UIAnimMaterialPropertyAction::Perform(float time, Sequence& sequence) {
  if (changes.empty()) return;
  Tween tween = Progress({this, &UIAnimMaterialPropertyAction::PerformMaterialProperties});
  sequence.Insert(time, SetStepSettings(tween, Ease));
}

void UIAnimMaterialPropertyAction::PerformMaterialProperties(float share) {
  for (const Change& change : changes) {
    const Vec4 &from = change.start, &to = change.goal;
    Write(change, {Along(from.x, to.x, share), Along(from.y, to.y, share), Along(from.z, to.z, share),
                   Along(from.w, to.w, share)});
  }
}

}  // namespace lumaro
