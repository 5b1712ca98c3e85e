#pragma once
#include "engine/render/ValueSet.h"
#include "game/ui/motion/actions/UIAnimMotionAction.h"

namespace lumaro {

// One value of a material, by the name that its shader gives it.
struct MaterialPropertyEntry {
  enum class PropertyType { None, Color, Vector, Float, TexEnv };  // TexEnv: how a texture lies
  std::string PropertyName;
  PropertyType Type = PropertyType::None;
  ChangeModes ChangeMode = ChangeModes::Absolute;
  core::Color Color;  // of these the one counts that the type names
  float Float = 0;
  Vec4 Vector;
  Vec2 Tiling{1, 1}, Offset;

  using Authored =
      Fields<void, &MaterialPropertyEntry::PropertyName, &MaterialPropertyEntry::Type,
             &MaterialPropertyEntry::ChangeMode, &MaterialPropertyEntry::Color, &MaterialPropertyEntry::Float,
             &MaterialPropertyEntry::Vector, &MaterialPropertyEntry::Tiling, &MaterialPropertyEntry::Offset>;
};

// Takes values of the target's material from one state to another, for what shaders do.
class UIAnimMaterialPropertyAction final : public UIAnimMotionAction {
 public:
  bool CreateInstance = true;  // a material of the target's own; else all that share it change
  std::vector<MaterialPropertyEntry> Properties;

  void Cache(ObjectActionMap& resetMap) override;
  void Prepare(ObjectActionMap& preparationMap) override;
  void Perform(float time, Sequence& sequence) override;

 private:
  // Every kind of value as up to four numbers.
  struct Change {
    PropertyId property;
    MaterialPropertyEntry::PropertyType type;
    Vec4 original, start, goal;
  };
  Vec4 Read(PropertyId property, MaterialPropertyEntry::PropertyType type) const;
  void Write(const Change& change, Vec4 value) const;
  void PerformMaterialProperties(float share);

  Ref<Material> material;
  std::vector<Change> changes;  // of what the material has

 public:
  using Authored = Fields<UIAnimMotionAction, &UIAnimMaterialPropertyAction::CreateInstance,
                          &UIAnimMaterialPropertyAction::Properties>;
};

}  // namespace lumaro
