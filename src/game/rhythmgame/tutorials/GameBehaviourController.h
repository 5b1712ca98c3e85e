#pragma once
#include "core/injection/DiInjector.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/tutorials/TutorialOverlayUse.h"

namespace lumaro {

struct InteractionSnapshotData {
  float DeltaTime = 0;  // seconds; 0 unless the song plays
  double SongTime = 0;
};

// A lesson that changes how a song is played. It lives for one attempt. While one behaviour blocks, the others do not
// act.
class IGameBehaviour : public Object {
 public:
  virtual void Initialise(bool softFailEnabled) {}  // all behaviours of the song exist
  virtual void StateChanged(const GameControllerStateChangedEvent& event, bool isBlockedByOtherBehaviour) = 0;
  virtual void ScoreRecorded(const ScoreRecordedEvent& event, bool isBlockedByOtherBehaviour) {}
  virtual void Tick(const InteractionSnapshotData& data, bool isBlockedByOtherBehaviour) = 0;
  virtual bool BlockOtherBehaviours() const { return false; }
  virtual void Debug_PrintOutState() const = 0;
  virtual std::string_view Name() const = 0;
  void Dispose() { overlay.Release(); }  // the attempt is over

 protected:
  TutorialOverlayUse overlay;
};

// Chooses the behaviours of a song by what the player has still to learn, and keeps them informed.
class GameBehaviourController final : public Object, public IDiDestroyedHandler {
 public:
  void SetupGameBehaviours();
  bool SoftFailEnabled() const;  // a miss never ends the song
  template <class T> T* GetGameBehaviour() const {
    for (const Ref<IGameBehaviour>& behaviour : behaviours)
      if (T* found = As<T>(behaviour)) return found;
    return nullptr;
  }
  void Tick(const InteractionSnapshotData& data);
  void Debug_PrintOutStates() const;

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  template <class T> void AddWhenNeeded(config::RequirementTemplate* requirement);
  template <class Event> void ForEach(void (IGameBehaviour::*tell)(const Event&, bool), const Event& event);
  void OnStateChanged(const GameControllerStateChangedEvent& event);
  void OnScoreRecorded(const ScoreRecordedEvent& event);

  Inject<config::GameConfig> gameConfig;
  Inject<DeviceSettings> deviceSettings;
  Inject<logic::Requirements> requirements;
  Inject<GameBehaviourOptions> gameBehaviourOptions;
  Inject<DiInjector> injector;
  Inject<EventBus> eventBus;
  std::vector<Ref<IGameBehaviour>> behaviours;
};

}  // namespace lumaro
