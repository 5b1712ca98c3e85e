#pragma once
#include "core/tasks/Task.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

class PlaySongScreen;

// Base class for a feature's part of the home screen. PlaySongScreen finds all addons in its template, including hidden
// ones. It calls these functions in the order from top to bottom.
class AbstractPlaySongScreenAddon : public Component {
 public:
  virtual void TransitionIn() {}  // update the display here, or hide it
  virtual void OnTransitionInComplete() {}
  virtual void TransitionOut() {}
  // Called after a song, to present the rewards that this addon shows. The screen waits for it. Afterwards the song's
  // transaction steps are marked as seen.
  virtual Task<> ShowRewards(Ref<PlaySongScreen> playSongScreen);

  using Authored = Fields<Component>;
};

}  // namespace lumaro
