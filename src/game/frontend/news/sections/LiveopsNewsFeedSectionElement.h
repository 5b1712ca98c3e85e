#pragma once
#include "engine/scene/SceneObject.h"
#include "game/frontend/news/sections/NewsfeedElementBehaviourActions.h"
#include "model/newsfeed.h"

namespace lumaro {

// Base class for one section of a story's body. A section ignores content of another kind.
class LiveopsNewsFeedSectionElement : public Component {
 public:
  void SetupForContent(const newsfeed::BaseNewsFeedStoryContent& content, NewsfeedElementBehaviourActions actions) {
    behaviourActions = std::move(actions);
    ShowContent(content);
  }

  Signal<LiveopsNewsFeedSectionElement*> OnSizeUpdated;

  using Authored = Fields<Component>;

 protected:
  virtual void ShowContent(const newsfeed::BaseNewsFeedStoryContent& content) = 0;
  void SizeUpdated() { OnSizeUpdated.Dispatch(this); }

  NewsfeedElementBehaviourActions behaviourActions;
};

}  // namespace lumaro
