#pragma once
#include "engine/scene/Component.h"
#include "model/scaling.h"

namespace lumaro {

// For decoration that only stronger devices show: its object is there when the quality level has more detail than its
// own.
class LodSwitcher final : public Component {
 public:
  void OnEnabled() override;
  void OnDestroyed() override;

 private:
  void Follow(scaling::Lod detail);

  scaling::Lod lod{};
  bool isSubscribed = false;

 public:
  using Authored = Fields<Component, &LodSwitcher::lod>;
};

}  // namespace lumaro
