#pragma once
#include "core/callbacks/EventBus.h"
#include "engine/scene/SceneObject.h"
#include "model/config/game.fwd.h"

namespace lumaro {

class UIButton;

// Covers something that is locked. A tap opens a popup that explains why it is locked.
class LockedElement final : public Component {
 public:
  void Initialise(std::uint32_t popupTextId);  // 0: there is no explanation
  void OnInjected() override;

 private:
  void LockedTapped();
  Inject<EventBus> eventBus;
  Inject<config::GameConfig> gameConfig;
  Ref<UIButton> button;
  std::uint32_t popuptextId = 0;

 public:
  using Authored = Fields<Component, &LockedElement::button, &LockedElement::popuptextId>;
};

}  // namespace lumaro
