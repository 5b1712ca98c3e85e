/*
 * Offers a switch for the visuals and another for the processing of each part of a song, together
 * with presets that set several parts at once. The state lives in the device settings and not in
 * this object. Code that draws or updates a part asks for its state, and can register as a
 * listener to hear of changes. Setting changes and presets both reach the listeners through
 * NotifyAllListeners.
 */
#pragma once
#include "core/callbacks/Listeners.h"
#include "game/config/DeviceSettingValues.h"
#include "game/config/PlayerPrefKeyItem.h"

namespace lumaro {

class DeviceSettings;
class RhythmGameTweakables;

class IRhythmGameTweakablesChangeListener {
 public:
  virtual ~IRhythmGameTweakablesChangeListener() = default;
  // The call does not say which part changed, so a listener has to ask again for each part it
  // depends on.
  virtual void RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) = 0;
};

// Settings that switch parts of a song off. Each part can be invisible, or do no work in each frame. This is used on
// slow devices and by authors of beatmaps.
class RhythmGameTweakables final : public Object, public iPlayerPrefChangedListener<TweakState> {
 public:
  // Each value stands for one setting in DeviceSettings, and Item holds the mapping.
  enum class Tweakable {
    WhizzBangs,
    HUD,
    Track,
    AccuracyFeedback,
    TrackEqualizer,
    WhizzBangEqualizer,
    InteractionVisuals,
    VFX
  };
  enum class TweakablesPreset { AllActive, Beatmapping, BeatmappingNoWhizzbangs };

  // The stored bits mean disabled, so a part is enabled when its bit is missing.
  bool IsTweakableVisualsEnabled(Tweakable tweakable) const { return !Has(tweakable, TweakState::VISUALS_DISABLED); }
  bool IsTweakableProcessingEnabled(Tweakable tweakable) const {
    return !Has(tweakable, TweakState::PROCESSING_DISABLED);
  }
  // Compares the whole state and not a single bit, so a part with only its visuals disabled is not
  // fully active.
  bool IsTweakableFullyActive(Tweakable tweakable) const { return Item(tweakable).Value() == TweakState::FULLY_ACTIVE; }

  void EnableTweakableVisuals(Tweakable tweakable) { Set(tweakable, TweakState::VISUALS_DISABLED, false); }
  void DisableTweakableVisuals(Tweakable tweakable) { Set(tweakable, TweakState::VISUALS_DISABLED, true); }
  void EnableTweakableProcessing(Tweakable tweakable) { Set(tweakable, TweakState::PROCESSING_DISABLED, false); }
  void DisableTweakableProcessing(Tweakable tweakable) { Set(tweakable, TweakState::PROCESSING_DISABLED, true); }
  // Replaces the whole state with one write, where enabling visuals and processing separately
  // would take two.
  void SetTweakableFullyActive(Tweakable tweakable) { Write(tweakable, TweakState::FULLY_ACTIVE); }
  void SelectPreset(TweakablesPreset preset);  // informs the listeners once

  // A null listener is ignored. With notifyImmediately the listener is called before this returns,
  // so it must be ready by then.
  void AddListener(IRhythmGameTweakablesChangeListener* listener, bool notifyImmediately);
  void RemoveListener(IRhythmGameTweakablesChangeListener* listener) { tweakablesChangedListeners.Remove(listener); }

  void PlayerPrefChanged(PlayerPrefKeyItem<TweakState>&) override { NotifyAllListeners(); }
  void OnInjected() override;

 private:
  PlayerPrefKeyItem<TweakState>& Item(Tweakable tweakable) const;
  bool Has(Tweakable tweakable, TweakState bit) const {
    return (static_cast<int>(Item(tweakable).Value()) & static_cast<int>(bit)) != 0;
  }
  void Set(Tweakable tweakable, TweakState bit, bool on);
  void Write(Tweakable tweakable, TweakState state);
  void NotifyAllListeners();

  Inject<DeviceSettings> deviceSettings;
  Listeners<IRhythmGameTweakablesChangeListener> tweakablesChangedListeners;
  // False only while SelectPreset writes its settings.
  bool shouldFireChangeListeners = true;
};

}  // namespace lumaro
