#pragma once
#include "core/callbacks/Listeners.h"
#include "game/app/IDiUpdater.h"
#include "game/rhythmgame/scoring/StreakColorData.h"

namespace lumaro {

class IGameStreakColorsChangeListener {
 public:
  virtual ~IGameStreakColorsChangeListener() = default;
  virtual void GameStreakColorsChanged(const GameStreakColors& gameStreakColors) = 0;
};

// The current colours of the streak. They fade from one milestone to the next. Until the fade is complete, the
// listeners are called in each frame.
class GameStreakColorController final : public Object, public IUpdatableBehaviour {
 public:
  void SetStreakColor(const StreakColorData& newStreakData, bool instant);
  GameStreakColors CurrentGameStreakColors() const {
    return GameStreakColors::BlendGameStreakColors(
        previousStreakColors, destinationStreakColors, currentPercentOfStreakColor);
  }

  void AddChangeListener(IGameStreakColorsChangeListener* listener, bool notifyImmediately);
  void RemoveChangeListener(IGameStreakColorsChangeListener* listener) { listeners.Remove(listener); }
  void NotifyImmediately(IGameStreakColorsChangeListener& listener) const {
    listener.GameStreakColorsChanged(CurrentGameStreakColors());
  }

  void Update() override;
  void OnInjected() override { updater->AddUpdatable(this); }

 private:
  void NotifyAll();

  Inject<config::GameConfig> gameConfig;
  Inject<IDiUpdater> updater;
  GameStreakColors previousStreakColors, destinationStreakColors;
  float currentPercentOfStreakColor = 0;
  bool moving = false;
  Listeners<IGameStreakColorsChangeListener> listeners;
};

}  // namespace lumaro
