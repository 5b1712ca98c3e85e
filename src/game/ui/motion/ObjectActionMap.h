#pragma once
#include "core/callbacks/Callback.h"

namespace lumaro {

// Stores one action for each animated property of each object. If several steps animate the same property, it keeps the
// action of the step that starts first. Only that step knows the original value.
class ObjectActionMap final {
 public:
  void SetTagAction(const Ref<Object>& object, std::string_view tag, float startTime, Callback<> action);
  void InvokeActions() const;
  void Clear() { actions.clear(); }

 private:
  struct TagAction {
    Ref<Object> object;
    std::string tag;  // the name of the property
    float startTime;  // the start of the step, in seconds
    Callback<> action;
  };
  std::vector<TagAction> actions;  // in the order of registration
};

}  // namespace lumaro
