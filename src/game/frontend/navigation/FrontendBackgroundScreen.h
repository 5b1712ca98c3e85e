#pragma once
#include "data/Ptr.h"
#include "game/ui/screens/UIScreen.h"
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

// The background of all menu screens: the light box of the song, or only an area in the song's colours.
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
  Ref<SceneObject> deluxeAnimationGraphics;  // shown for a deluxe beatmap; can be null
  float defaultTransitionTime = 0.3f;        // seconds

 public:
  using Authored =
      Fields<UIScreen, &FrontendBackgroundScreen::box, &FrontendBackgroundScreen::shade,
             &FrontendBackgroundScreen::deluxeAnimationGraphics, &FrontendBackgroundScreen::defaultTransitionTime>;
};

}  // namespace lumaro
