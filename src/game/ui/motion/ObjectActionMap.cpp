/*
 * Keeps at most one action for each pair of object and tag, so the earliest step wins whatever the
 * order of registration.
 */
#include "game/ui/motion/ObjectActionMap.h"

namespace lumaro {

void ObjectActionMap::SetTagAction(const Ref<Object>& object, std::string_view tag, float startTime,
                                   Callback<> action) {
  auto present =
      std::ranges::find_if(actions, [&](const TagAction& each) { return each.object == object && each.tag == tag; });
  if (present != actions.end()) {
    // With 0.5 stored, 0.2 replaces it and moves to the end; an equal time changes nothing.
    if (startTime >= present->startTime) return;
    actions.erase(present);
  }
  actions.push_back({object, std::string(tag), startTime, std::move(action)});
}

void ObjectActionMap::InvokeActions() const {
  for (std::size_t i = 0; i < actions.size(); ++i) actions[i].action();  // an action can add further ones
}

}  // namespace lumaro
