#pragma once
#include "game/ui/blur/InternalFlowBgBlur.h"

namespace lumaro {

// While it is enabled, what lies behind its object is blurred; or behind one of that object's ancestors.
class FlowBgBlurrer final : public Component {
 public:
  void MoveBehind(const SceneObject& front);                                       // with its picture
  RawImage* GetRawImage() const { return blurrer ? &blurrer->Image() : nullptr; }  // none: no picture was to be had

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
