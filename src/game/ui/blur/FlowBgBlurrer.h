#pragma once
#include "game/ui/blur/InternalFlowBgBlur.h"

namespace lumaro {

// Blurs what is behind its object, or behind one of the object's parents, while it is enabled.
class FlowBgBlurrer final : public Component {
 public:
  void MoveBehind(const SceneObject& front);                                       // also moves the blurred picture
  RawImage* GetRawImage() const { return blurrer ? &blurrer->Image() : nullptr; }  // null when there is no picture

  void OnEnabled() override;
  void OnDisabled() override;
  void OnAppQuit() override { applicationQuitting = true; }

 private:
  Ref<SceneObject> GetTargetBlurrer() const;

  int parentsToDialog = 0;
  Ref<InternalFlowBgBlur> blurrer;
  bool applicationQuitting = false;

 public:
  using Authored = Fields<Component, &FlowBgBlurrer::parentsToDialog>;
};

}  // namespace lumaro
