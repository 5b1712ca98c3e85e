#pragma once
#include "core/callbacks/Callback.h"

namespace lumaro {

// What has to be done to the objects of an animation, once for each of their properties. Where several steps animate
// the same property, the step that starts first knows it as it was before.
class ObjectActionMap final {
 public:
  void SetTagAction(const Ref<Object>& object, std::string_view tag, float startTime, Callback<> action);
  void InvokeActions() const;
  void Clear() { actions.clear(); }

 private:
  struct TagAction {
    Ref<Object> object;
    std::string tag;  // the property
    float startTime;  // seconds, of the step
    Callback<> action;
  };
  std::vector<TagAction> actions;  // in the order of registration
};

}  // namespace lumaro
