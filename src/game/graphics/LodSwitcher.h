#pragma once
#include "engine/scene/Component.h"
#include "model/scaling.h"

namespace lumaro {

// Shows its object only on stronger devices: when the level of detail of the device is higher than `lod`.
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
