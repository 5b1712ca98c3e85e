/*
 * Keeps the state of each part as a set of bits in the device settings and reports changes to the
 * listeners. Set changes one bit, Write stores the whole state, and the watched settings report a
 * change back through PlayerPrefChanged. SelectPreset makes many such writes, so it holds the
 * reports back with a flag and sends a single one at the end.
 */
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"

#include "game/config/DeviceSettings.h"

namespace lumaro {

// The setting for effects can only be changed between songs, so no listener needs to know it at once.
static bool IsWatched(const DeviceSettings& settings, const void* item) { return item != &settings.Tweakable_VFX; }

void RhythmGameTweakables::OnInjected() {
  for (auto* item : deviceSettings->TweakablePlayerPrefs())
    if (IsWatched(*deviceSettings, item)) item->AddListener(this, /*fireImmediately=*/false);
}

// Returns the stored setting itself, so a write through it changes the device settings. A new
// Tweakable needs a case here, or each access to it throws.
PlayerPrefKeyItem<TweakState>& RhythmGameTweakables::Item(Tweakable tweakable) const {
  DeviceSettings& settings = *deviceSettings;
  switch (tweakable) {
    case Tweakable::WhizzBangs: return settings.Tweakable_WhizzBangs;
    case Tweakable::HUD: return settings.Tweakable_HUD;
    case Tweakable::Track: return settings.Tweakable_Track;
    case Tweakable::AccuracyFeedback: return settings.Tweakable_AccuracyFeedback;
    case Tweakable::TrackEqualizer: return settings.Tweakable_TrackEqualizer;
    case Tweakable::WhizzBangEqualizer: return settings.Tweakable_WhizzBangsEqualizer;
    case Tweakable::InteractionVisuals: return settings.Tweakable_InteractionVisuals;
    case Tweakable::VFX: return settings.Tweakable_VFX;
  }
  throw Error("No such tweakable");
}

void RhythmGameTweakables::Set(Tweakable tweakable, TweakState bit, bool on) {
  int state = static_cast<int>(Item(tweakable).Value());
  // The other bit is kept: if both are set and the visuals are enabled again, the processing stays
  // disabled.
  Write(tweakable, static_cast<TweakState>(on ? state | static_cast<int>(bit) : state & ~static_cast<int>(bit)));
}

void RhythmGameTweakables::Write(Tweakable tweakable, TweakState state) {
  Item(tweakable).SetValue(state);
  Logger::LogCh(
      "Tweakables", "Tweakable", EnumName(tweakable), static_cast<int>(state) == 3 ? "ALL_DISABLED" : EnumName(state));
}

void RhythmGameTweakables::SelectPreset(TweakablesPreset preset) {
  // Beatmapping writes five parts twice each, and without the flag the listeners could be called
  // in between with a preset that is half applied.
  shouldFireChangeListeners = false;
  if (preset == TweakablesPreset::AllActive) {
    for (auto* item : deviceSettings->TweakablePlayerPrefs()) item->Reset();
  } else {
    // Track and InteractionVisuals are not listed, so they keep the state they had before. Only
    // AllActive resets them.
    std::vector<Tweakable> hidden{
        Tweakable::AccuracyFeedback, Tweakable::TrackEqualizer, Tweakable::WhizzBangEqualizer, Tweakable::HUD,
        Tweakable::VFX};
    if (preset == TweakablesPreset::BeatmappingNoWhizzbangs) hidden.push_back(Tweakable::WhizzBangs);
    for (Tweakable tweakable : hidden) {
      DisableTweakableVisuals(tweakable);
      DisableTweakableProcessing(tweakable);
    }
  }
  // Must be set before the call below, which otherwise returns without telling anyone.
  shouldFireChangeListeners = true;
  NotifyAllListeners();
}

void RhythmGameTweakables::AddListener(IRhythmGameTweakablesChangeListener* listener, bool notifyImmediately) {
  if (!listener) return;
  tweakablesChangedListeners.Add(listener);
  if (notifyImmediately) listener->RhythmGameTweakablesChanged(*this);
}

void RhythmGameTweakables::NotifyAllListeners() {
  if (!shouldFireChangeListeners) return;
  tweakablesChangedListeners.Tell([this](IRhythmGameTweakablesChangeListener& listener) {
    listener.RhythmGameTweakablesChanged(*this);
  });
}

}  // namespace lumaro
