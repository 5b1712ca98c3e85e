#pragma once
#include "core/injection/DiInjector.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/TutorialOverlayUse.h"

namespace lumaro {

class DeveloperSettings;

struct InteractionSnapshotData {
  float DeltaTime = 0;  // seconds; 0 while the song is not playing
  double SongTime = 0;
};

// The base class of tutorials during a song. An object exists for one attempt. If one behaviour blocks the others, they
// do nothing.
class IGameBehaviour : public Object {
 public:
  virtual void Initialise(bool softFailEnabled) {}  // called when all behaviours were created
  virtual void StateChanged(const GameControllerStateChangedEvent& event, bool isBlockedByOtherBehaviour) = 0;
  virtual void ScoreRecorded(const ScoreRecordedEvent& event, bool isBlockedByOtherBehaviour) {}
  virtual void Tick(const InteractionSnapshotData& data, bool isBlockedByOtherBehaviour) = 0;
  virtual bool BlockOtherBehaviours() const { return false; }
  virtual void Debug_PrintOutState() const = 0;
  virtual std::string_view Name() const = 0;
  void Dispose() { overlay.Release(); }  // called at the end of the attempt

 protected:
  TutorialOverlayUse overlay;
};

// The tutorials that songs can have, in the order of their events. The SongTutorialsFeature binds it.
struct GameBehaviourKinds final : Object {
  struct Kind {
    config::RequirementTemplate* (config::FtueConfig::*requirement)() const;  // of the players who need it
    Ref<IGameBehaviour> (*create)(DiInjector& injector);
  };
  std::vector<Kind> all;
};

// Creates the tutorials that the player still needs, and passes the events of the song on to them.
class GameBehaviourController final : public Object {
 public:
  void SetupGameBehaviours();
  bool SoftFailEnabled() const;  // true: a miss never ends the song
  template <class T> T* GetGameBehaviour() const {
    for (const Ref<IGameBehaviour>& behaviour : behaviours)
      if (T* found = As<T>(behaviour)) return found;
    return nullptr;
  }
  void Tick(const InteractionSnapshotData& data);
  void Debug_PrintOutStates() const;

  void OnInjected() override;

 private:
  template <class Event> void ForEach(void (IGameBehaviour::*tell)(const Event&, bool), const Event& event);
  void OnStateChanged(const GameControllerStateChangedEvent& event);
  void OnScoreRecorded(const ScoreRecordedEvent& event);

  Inject<config::GameConfig> gameConfig;
  Inject<DeveloperSettings> developerSettings;
  Inject<logic::Requirements> requirements;
  Inject<GameBehaviourKinds> kinds;
  Inject<GameBehaviourOptions> gameBehaviourOptions;
  Inject<DiInjector> injector;
  Inject<EventBus> eventBus;
  std::vector<Ref<IGameBehaviour>> behaviours;
};

}  // namespace lumaro
