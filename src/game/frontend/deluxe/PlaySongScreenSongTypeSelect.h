#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro {

class Face;
class PlaySongScreenController;
class PlaySongScreenModel;
class SongTypeSelectElement;
class UIButton;

// The usual chart of the song at home, or its deluxe one. It closes by itself a moment after the choice.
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
  std::uint32_t standardReleaseSound = 0, deluxeReleaseSound = 0;  // audio events; 0: the usual sound
  float autoCloseDelay = 0.35f;                                    // seconds

 public:
  using Self = PlaySongScreenSongTypeSelect;
  using Authored = Fields<UIDialog, &Self::face, &Self::standard, &Self::deluxe, &Self::backButton,
                          &Self::autoCloseDelay, &Self::standardReleaseSound, &Self::deluxeReleaseSound>;
};

}  // namespace lumaro
