#pragma once
#include "data/Ptr.h"
#include "game/ui/screens/UIScreen.h"
#include "logic/Systems.h"

namespace lumaro {

class PlaySongScreenModel;

enum class MainMenuBackgroundMode { Song, SongWithSprial, Darkened, Default };

// Asks for what shall lie behind the menus.
struct SetMainMenuBackgroundEvent {
  MainMenuBackgroundMode Mode = MainMenuBackgroundMode::SongWithSprial;
  Ptr<config::BeatmapTemplate> BeatmapTemplate{};  // in its song's colours; none: the chosen one's
  std::optional<float> Duration{};                 // seconds
};

// Lies behind all places of the menus: the song's box of light, or only paper in its colours.
class FrontendBackgroundScreen final : public UIScreen {
 public:
  BackKey OnBackKey() override { return BackKey::NotMine; }
  void OnInjected() override;

 private:
  void OnSetBackground(const SetMainMenuBackgroundEvent& event);

  Inject<PlaySongScreenModel> playSongScreenModel;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackground;
  Inject<logic::FeatureFlags> featureFlags;
  Ref<CanvasGroup> box, shade;
  Ref<SceneObject> deluxeAnimationGraphics;  // shown for a deluxe chart; may be missing
  float defaultTransitionTime = 0.3f;        // seconds

 public:
  using Authored =
      Fields<UIScreen, &FrontendBackgroundScreen::box, &FrontendBackgroundScreen::shade,
             &FrontendBackgroundScreen::deluxeAnimationGraphics, &FrontendBackgroundScreen::defaultTransitionTime>;
};

}  // namespace lumaro
