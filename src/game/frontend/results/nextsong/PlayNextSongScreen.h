#pragma once
#include "game/frontend/results/nextsong/PlayNextSongModel.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro::logic {
class CampaignGachaBoxesSystem;
class HardGates;
}  // namespace lumaro::logic

namespace lumaro {

class EngineFactory;
class Face;
class FlowMultiToggle;
class MusicPlayer;
class SongRow;
class SwayText;
class UIButton;

// One of the songs that are offered.
class PlayNextSongScreenSongElement final : public Component {
 public:
  void Setup(const vantor::model::BeatmapTO& song, Callback<PlayNextSongScreenSongElement*> onSelectBeatmap);
  void Select();
  void SetIsSelected(bool selected);
  const Ptr<config::BeatmapTemplate>& Beatmap() const { return beatmap; }

 private:
  Inject<EngineFactory> engineFactory;
  Ref<Face> face;
  Ref<SongRow> row;
  Ref<UIButton> previewButton;
  Ptr<config::BeatmapTemplate> beatmap;
  Callback<PlayNextSongScreenSongElement*> onSelect;

 public:
  using Authored = Fields<Component, &PlayNextSongScreenSongElement::face, &PlayNextSongScreenSongElement::row,
                          &PlayNextSongScreenSongElement::previewButton>;
};

// After a result: a few songs to go on with at once. Who chooses one hears it and sees its colours. It ends in one of
// two ways, and calls back once.
class PlayNextSongScreen final : public UIAnimationScreen {
 public:
  void Setup(Callback<config::BeatmapTemplate*> onPlayBeatmap, Callback<> onReturnToMenu);
  std::string AnalayticsTrackingName() const override { return "PlayNextSongScreen"; }
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  static std::vector<int> CreateViewOrder(int count);  // the best in the middle
  void OfferSongs();
  void ShowReasonToReturnHome();
  void OnNextSongSelected(PlayNextSongScreenSongElement* element);
  void OnPlayButtonPressed();
  void OnMenuButtonPressed();

  Inject<PlayNextSongModel> model;
  Inject<MusicPlayer> musicPlayer;
  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<logic::HardGates> hardGates;
  Inject<logic::IVexorTime> time;

  Ref<PlayNextSongScreenSongElement> playNextSongScreenSongElementPrefab;
  std::vector<Ref<UIButton>> playButtons, menuButtons;
  Ref<SwayText> reasonText;  // why going home is worth it
  int maxNumSongsToShow = 3;
  bool autoSelectSong = true;

  std::vector<Ref<PlayNextSongScreenSongElement>> songElements;  // in the order in which they are seen
  Ref<PlayNextSongScreenSongElement> selected, elementToSelectOnEnable;
  Callback<config::BeatmapTemplate*> onPlayBeatmap;
  Callback<> onReturnToMenu;
  bool playHomeDecisionMade = false;

 public:
  using Authored =
      Fields<UIAnimationScreen, &PlayNextSongScreen::playNextSongScreenSongElementPrefab,
             &PlayNextSongScreen::playButtons, &PlayNextSongScreen::menuButtons, &PlayNextSongScreen::reasonText,
             &PlayNextSongScreen::maxNumSongsToShow, &PlayNextSongScreen::autoSelectSong>;
};

}  // namespace lumaro
