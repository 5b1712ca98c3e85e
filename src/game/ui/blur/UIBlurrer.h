#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {
class CanvasGroup;
}

namespace lumaro {

class FlowBgBlurrer;
class VantorFeatureScaling;

// Blurs what is behind screens. It can do this for four screens at the same time. Further screens get no blur, and weak
// devices have none.
class UIBlurrer final : public Component {
 public:
  static constexpr int MaxBlurrers = 4;

  bool UiBlurEnabled() const;
  void StartBlurBehindObject(const Ref<SceneObject>& object);
  void StopBlur(const Ref<SceneObject>& object);
  // Used to fade the blur. Returns null when the object has no blur.
  CanvasGroup* GetBlurrerCanvasGroup(const Ref<SceneObject>& object) const;
  void RefreshBlurrerPositions();  // call this after the order of screens has changed

  using Authored = Fields<Component>;

 private:
  struct Slot {
    Ref<FlowBgBlurrer> Blurrer;
    Ref<SceneObject> Front;  // null: the slot is free
  };
  Slot* FreeSlot();
  void Release(Slot& slot);

  Inject<VantorFeatureScaling> scaling;
  std::vector<Slot> blurrers;
};

}  // namespace lumaro
