/*
 * Combines a table of intensity levels, a tweener and a renderer into one effect. The notifier
 * supplies the level, the table turns it into on or off, and the tweener reports the alpha values
 * in between through the listener methods.
 */
#pragma once
#include "engine/render/Renderer.h"
#include "game/rhythmgame/music/VisualIntensityChangeNotifier.h"
#include "game/rhythmgame/visuals/TimeBasedTweener.h"

namespace kestrun::config {
struct GameConfig;
}
namespace lumaro::logic {
class GameSetup;
}

namespace lumaro {

class RhythmGameTrackSkinProvider;

// A vortex behind deluxe songs. It appears at the highest visual intensity, in the colour of the highest streak.
class PlasmaVortexVfx final
    : public Component,
      public IVisualIntensityChangeListener,
      public ITimeBasedTweenerChangeListener {
 public:
  // Its state is valid from this level up to the level of the next entry.
  struct InteractionDataForVisualIntensityLevel {
    int VisualIntensityLevel = 0;
    bool VfxEnabled = false;
    using Authored = Fields<void, &InteractionDataForVisualIntensityLevel::VisualIntensityLevel,
                            &InteractionDataForVisualIntensityLevel::VfxEnabled>;
  };
  static constexpr float TIME_TO_TWEEN_ALPHA = 0.75f;  // seconds

  // Must be called with true before intensity changes or the prewarm methods have an effect.
  void Setup(bool shouldShow);
  // Level 100 is above every level in the default table, so its last entry applies, without a
  // fade.
  void EnableForPrewarm() { VisualIntensityChanged(100, /*instant=*/true); }
  void DisableForPrewarm() { VisualIntensityChanged(0, /*instant=*/true); }

  void VisualIntensityChanged(int intensityLevel, bool instant) override;
  // The tweened value is used directly as the alpha.
  void TimeBasedTweenerChanged(TimeBasedTweener&, float, float value) override { SetAlpha(value); }
  void TimeBasedTweenerComplete(TimeBasedTweener&) override;
  void OnInjected() override;
  // Ticks the fade at each update; its result comes back through the two tweener callbacks.
  void OnUpdate() override { vfxFadeTweener.Tick(0); }

 private:
  void SetAlpha(float alpha);
  void Show(bool shown);

  Inject<logic::GameSetup> gameSetup{optional};
  Inject<RhythmGameTrackSkinProvider> skinProvider{optional};
  Inject<VisualIntensityChangeNotifier> visualIntensityChangeNotifier;

  Ref<Renderer> renderer;
  // Must stay sorted by level, because the lookup stops at the first entry above the current
  // level.
  std::vector<InteractionDataForVisualIntensityLevel> visualIntensityData{
      {0, false}, {1, false}, {2, false}, {3, true}};
  // The first is set by Setup, the second by the table. Setup applies the second again, so it also
  // serves as the remembered state.
  bool shouldShow = false, vfxEnabled = false;
  Color tint;
  // The value written last, from which a new fade starts.
  float alpha = 0;
  TimeBasedTweener vfxFadeTweener{*this};

 public:
  using Authored = Fields<Component, &PlasmaVortexVfx::renderer, &PlasmaVortexVfx::visualIntensityData>;
};

}  // namespace lumaro
