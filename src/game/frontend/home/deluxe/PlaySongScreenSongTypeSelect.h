#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro {

class Face;
class PlaySongScreenController;
class PlaySongScreenModel;
class SongTypeSelectElement;
class UIButton;

// Lets the player choose between the standard and the deluxe beatmap of the home screen's song. It closes shortly after
// the choice.
class PlaySongScreenSongTypeSelect final : public UIDialog {
 public:
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  void Setup();
  void OnSelected(config::BeatmapTemplate* beatmap);
  Task<> CloseInAMoment();

  Inject<PlaySongScreenController> controller;
  Inject<PlaySongScreenModel> model;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Ref<Face> face;
  Ref<SongTypeSelectElement> standard, deluxe;
  Ref<UIButton> backButton;
  std::uint32_t standardReleaseSound = 0, deluxeReleaseSound = 0;  // audio events; 0: the default sound
  float autoCloseDelay = 0.35f;                                    // seconds

 public:
  using Self = PlaySongScreenSongTypeSelect;
  using Authored = Fields<UIDialog, &Self::face, &Self::standard, &Self::deluxe, &Self::backButton,
                          &Self::autoCloseDelay, &Self::standardReleaseSound, &Self::deluxeReleaseSound>;
};

}  // namespace lumaro
