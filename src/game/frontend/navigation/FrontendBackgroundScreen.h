#pragma once
#include "data/Ptr.h"
#include "game/ui/images/GradientBlend.h"
#include "game/ui/screens/UIScreen.h"
#include "game/ui/widgets/Theme.h"
#include "logic/Systems.h"

namespace lumaro {

class PlaySongScreenModel;

enum class MainMenuBackgroundMode { Song, SongWithSprial, Darkened, Default };

// Dispatch this signal to change the background of the menus.
struct SetMainMenuBackgroundEvent {
  MainMenuBackgroundMode Mode = MainMenuBackgroundMode::SongWithSprial;
  // The background gets the colours of this song; null: of the chosen song.
  Ptr<config::BeatmapTemplate> BeatmapTemplate{};
  std::optional<float> Duration{};  // seconds
};

// The background of all menu screens: a gradient in dark colours of the selected song, and the song's light box in
// front of it. When another song is selected, the gradient blends to its colours.
class FrontendBackgroundScreen final : public UIScreen, public IThemed {
 public:
  // The gradients of the modes Default and Darkened. Without colours, these modes have the selected song's, too.
  Gradient DefaultGradient{.colors = {}}, DarkenedGradient{.colors = {}};

  // The gradient stays until the next song or SetMainMenuBackgroundEvent.
  void SetGradient(const Gradient& gradient) { LerpTo(gradient, /*duration=*/0); }
  void LerpTo(const Gradient& gradient, float duration = -1);  // seconds; negative: the default
  // Blends to the gradient of any song. The rest of the menus keeps the colours of the selected one.
  void LerpToSongGradient(const config::BeatmapTemplate* beatmap, bool showSpiralGraphic, float duration = -1);
  void ShowSpiralGraphics(bool enabled, float duration = -1);  // fades the light box in or out

  void OnThemeChanged() override { LerpTo(GradientOf(mode)); }
  BackKey OnBackKey() override { return BackKey::NotMine; }
  void OnInjected() override;

 private:
  void OnSetBackground(const SetMainMenuBackgroundEvent& event);
  Gradient GradientOf(MainMenuBackgroundMode wanted) const;
  void TintWaves();

  Inject<ICoroutineRunner> runner;
  Inject<PlaySongScreenModel> playSongScreenModel;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackground;
  Inject<logic::FeatureFlags> featureFlags;
  MainMenuBackgroundMode mode = MainMenuBackgroundMode::Default;
  Ref<GradientCore> gradientCore;  // optional
  Ref<GradientBlend> blend = New<GradientBlend>();
  Ref<Graphic> polyWaveImage;  // optional; its material gets the selected song's dark colour
  Ref<CanvasGroup> box, shade;
  Ref<SceneObject> deluxeAnimationGraphics;  // shown for a deluxe beatmap; can be null
  float defaultTransitionTime = 0.3f;        // seconds

 public:
  using Self = FrontendBackgroundScreen;
  using Authored =
      Fields<UIScreen, &Self::gradientCore, &Self::DefaultGradient, &Self::DarkenedGradient, &Self::box, &Self::shade,
             &Self::deluxeAnimationGraphics, &Self::defaultTransitionTime, &Self::polyWaveImage>;
};

}  // namespace lumaro
