#pragma once
#include "core/tasks/Task.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

class PlaySongScreen;

// A feature's widget on the home screen. The screen finds all that stand in its template, hidden ones too, and tells
// them from top to bottom of its coming and going.
class AbstractPlaySongScreenAddon : public Component {
 public:
  virtual void TransitionIn() {}  // the moment to draw oneself, or to hide
  virtual void OnTransitionInComplete() {}
  virtual void TransitionOut() {}
  // After a song: shows what it has brought for this widget. The screen waits; the song's steps count as seen
  // afterwards.
  virtual Task<> ShowRewards(Ref<PlaySongScreen> playSongScreen);

  using Authored = Fields<Component>;
};

}  // namespace lumaro
