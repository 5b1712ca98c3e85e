#pragma once
#include "engine/render/ValueSet.h"
#include "game/ui/motion/actions/UIAnimMotionAction.h"

namespace lumaro {

// One property of a material. PropertyName is its name in the shader.
struct MaterialPropertyEntry {
  enum class PropertyType { None, Color, Vector, Float, TexEnv };  // TexEnv: the tiling and offset of a texture
  std::string PropertyName;
  PropertyType Type = PropertyType::None;
  ChangeModes ChangeMode = ChangeModes::Absolute;
  core::Color Color;  // only the field for the Type is used
  float Float = 0;
  Vec4 Vector;
  Vec2 Tiling{1, 1}, Offset;

  using Authored =
      Fields<void, &MaterialPropertyEntry::PropertyName, &MaterialPropertyEntry::Type,
             &MaterialPropertyEntry::ChangeMode, &MaterialPropertyEntry::Color, &MaterialPropertyEntry::Float,
             &MaterialPropertyEntry::Vector, &MaterialPropertyEntry::Tiling, &MaterialPropertyEntry::Offset>;
};

// Animates properties of the target's material.
class UIAnimMaterialPropertyAction final : public UIAnimMotionAction {
 public:
  bool CreateInstance = true;  // false: the change affects all objects that share the material
  std::vector<MaterialPropertyEntry> Properties;

  void Cache(ObjectActionMap& resetMap) override;
  void Prepare(ObjectActionMap& preparationMap) override;
  void Perform(float time, Sequence& sequence) override;

 private:
  // A property with its values. Every type is stored in up to four numbers.
  struct Change {
    PropertyId property;
    MaterialPropertyEntry::PropertyType type;
    Vec4 original, start, goal;
  };
  Vec4 Read(PropertyId property, MaterialPropertyEntry::PropertyType type) const;
  void Write(const Change& change, Vec4 value) const;
  void PerformMaterialProperties(float share);

  Ref<Material> material;
  std::vector<Change> changes;  // only properties that the material has

 public:
  using Authored = Fields<UIAnimMotionAction, &UIAnimMaterialPropertyAction::CreateInstance,
                          &UIAnimMaterialPropertyAction::Properties>;
};

}  // namespace lumaro
