#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The name of a position in the drawing order.
struct RenderQueue {
  std::string Name;
  int Value = 0;
  using Authored = Fields<void, &RenderQueue::Name, &RenderQueue::Value>;
};

// The positions that artists can choose, lowest first. Names and values are unique.
class RenderQueueList : public Component {
 public:
  RenderQueueList();
  void Add(std::string name, int value) { Add({std::move(name), value}); }
  void Add(RenderQueue q);
  void AddDefaults();

  std::vector<RenderQueue> Queues;
  using Authored = Fields<Component, &RenderQueueList::Queues>;

 private:
  virtual void Refuse() {}
};

namespace shaders {
class RenderQueues final : public RenderQueueList {
 public:
  using Authored = Fields<RenderQueueList>;

 private:
  void Refuse() override;  // writes a warning for the developer
};
}  // namespace shaders

namespace ubershader {
class RenderQueues final : public RenderQueueList {
 public:
  using Authored = Fields<RenderQueueList>;
};
}  // namespace ubershader

namespace pbr {

enum class SurfaceProperty { None, Smoothness, Metallic, AO, Tint, Mask, Height };

// Describes what each channel of a surface's support texture stores.
struct SupportMapDescription {
  std::string Name;
  bool Visible = false;
  SurfaceProperty Red{}, Green{}, Blue{}, Alpha{};
  bool Contains(SurfaceProperty property) const {
    return Red == property || Green == property || Blue == property || Alpha == property;
  }
  using Self = SupportMapDescription;
  using Authored = Fields<void, &Self::Name, &Self::Visible, &Self::Red, &Self::Green, &Self::Blue, &Self::Alpha>;
};

class SupportMapPresets final : public Component {
 public:
  static constexpr const char *None = "None", *Default = "Default", *Character = "Character",
                              *Environment = "Environment";
  std::vector<SupportMapDescription> Descriptions;
  static bool IsEditable(const SupportMapDescription& desc);  // false for the four built-in descriptions
  void Add(SupportMapDescription desc) { Descriptions.push_back(std::move(desc)); }
  void AddDefaults();
  using Authored = Fields<Component, &SupportMapPresets::Descriptions>;
};

}  // namespace pbr

}  // namespace lumaro
