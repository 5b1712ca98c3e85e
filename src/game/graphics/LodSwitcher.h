#pragma once
#include "engine/scene/Component.h"
#include "model/scaling.h"

namespace lumaro {

// For decoration that only stronger devices show: its object is there when the quality level has more detail than its
// own.
class LodSwitcher final : public Component {
 public:
  static void SetDetail(scaling::Lod detail);  // of all scenes, from the quality level

  void OnEnabled() override;
  void OnDestroyed() override;

 private:
  struct Detail;
  void Follow();

  scaling::Lod lod{};

 public:
  using Authored = Fields<Component, &LodSwitcher::lod>;
};

}  // namespace lumaro
