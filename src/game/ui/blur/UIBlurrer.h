#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {
class CanvasGroup;
}

namespace lumaro {

class FlowBgBlurrer;
class VantorFeatureScaling;

// Blurs what lies behind screens, for four of them at a time. A fifth gets no blur, and neither does a weak device.
class UIBlurrer final : public Component {
 public:
  static constexpr int MaxBlurrers = 4;

  bool UiBlurEnabled() const;
  void StartBlurBehindObject(const Ref<SceneObject>& object);
  void StopBlur(const Ref<SceneObject>& object);
  // to fade it; none when the object has no blur
  CanvasGroup* GetBlurrerCanvasGroup(const Ref<SceneObject>& object) const;
  void RefreshBlurrerPositions();  // after screens have changed their order

  using Authored = Fields<Component>;

 private:
  struct Slot {
    Ref<FlowBgBlurrer> Blurrer;
    Ref<SceneObject> Front;  // none: the slot is free
  };
  Slot* FreeSlot();
  void Release(Slot& slot);

  Inject<VantorFeatureScaling> scaling;
  std::vector<Slot> blurrers;
};

}  // namespace lumaro
