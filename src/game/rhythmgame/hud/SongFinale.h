#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class FlowMotion;
class SwayText;
struct GameControllerStateChangedEvent;

// The words at the end of a song, while its last chord sounds: how well it went, and the longest streak.
class SongFinale final : public Component {
 public:
  void OnInjected() override;

 private:
  void OnStateChanged(const GameControllerStateChangedEvent& event);
  std::string_view Praise() const;  // the key of a text

  Inject<EventBus> eventBus{optional};
  Inject<GameScoring> gameScoring{optional};
  Ref<SceneObject> visuals;
  Ref<SwayText> word, streak;
  Ref<FlowMotion> animation;

 public:
  using Authored =
      Fields<Component, &SongFinale::visuals, &SongFinale::word, &SongFinale::streak, &SongFinale::animation>;
};

}  // namespace lumaro
