#pragma once
#include "game/frontend/results/nextsong/PlayNextSongModel.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/UIAnimationScreen.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro::logic {
class HardGates;
}

namespace lumaro {

class AppMusicSelector;
class BaseChainStep;
class GradeDisplayElement;
class MultiChainStep;
class PlayNextSongScreenReasonToReturnHomeElement;
class SongBestScoreElement;
class SongInfoElement;
class SongRow;
class UIButton;
struct ShowPopupWithButtonsEvent;

struct PlayNextSongScreenStates {
  enum class State { HasSongSelected, HasMessageForMenuButton };
};
class PlayNextSongScreenState final
    : public TypedFlowMultiToggle<PlayNextSongScreenStates::State>,
      public PlayNextSongScreenStates {
 public:
  using Authored = Fields<FlowMultiToggle>;
};

// One of the offered songs.
class PlayNextSongScreenSongElement final : public Component {
 public:
  void Setup(const vantor::model::BeatmapTO& song, Callback<PlayNextSongScreenSongElement*> onSelectBeatmap);
  void Select();
  void SetIsSelected(bool selected);
  const Ptr<config::BeatmapTemplate>& Beatmap() const { return beatmap; }
  const Ref<BaseChainStep>& AppearAnimationStep() const { return appearAnimationStep; }

 private:
  Ref<SongInfoElement> songInfoElement;
  Ref<SongBestScoreElement> scoreElement;
  Ref<BaseChainStep> appearAnimationStep;
  Ref<SongRow> row;
  Ref<UIButton> previewButton;
  Ptr<config::BeatmapTemplate> beatmap;
  Callback<PlayNextSongScreenSongElement*> onSelect;

 public:
  using Self = PlayNextSongScreenSongElement;
  using Authored = Fields<Component, &Self::songInfoElement, &Self::scoreElement, &Self::appearAnimationStep,
                          &Self::row, &Self::previewButton>;
};

// Offers a few songs to play next. The music of the selected song plays, and the screen takes its colours. Exactly one
// of the two callbacks is called, once.
class PlayNextSongScreen final : public UIAnimationScreen {
 public:
  void Setup(const config::BeatmapTemplate& previousPlayedBeatmap, Callback<config::BeatmapTemplate*> onPlayBeatmap,
             Callback<> onReturnToMenu);
  std::string AnalayticsTrackingName() const override { return "PlayNextSongScreen"; }
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  static std::vector<int> CreateViewOrder(int count);  // puts the best choice in the middle
  void OfferSongs();
  void SetNextSongSelected(bool isSelected, const config::BeatmapTemplate& beatmap);
  void ShowHardGatedPopup();
  void OnNextSongSelected(PlayNextSongScreenSongElement* element);
  void OnPlayButtonPressed();
  void OnMenuButtonPressed();

  Inject<AppMusicSelector> appMusicSelector;
  Inject<PlayNextSongModel> model;
  Inject<logic::HardGates> hardGates;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;

  Ref<PlayNextSongScreenSongElement> playNextSongScreenSongElementPrefab;
  std::vector<Ref<UIButton>> playButtons, menuButtons;
  Ref<PlayNextSongScreenReasonToReturnHomeElement> playNextSongScreenReasonToReturnHomeElement;
  Ref<SongInfoElement> activeSongInfoElement;
  Ref<GradeDisplayElement> activeSongGrade;
  Ref<PlayNextSongScreenState> state;
  Ref<BaseChainStep> transitionInChainStep;
  Ref<MultiChainStep> songMultiChainStep;  // contains the animation steps of the songs
  std::string hardgatedPopupTitleLocId, hardgatedPopupDescriptionLocId, hardgatedPopupOKButtonLocId;
  int maxNumSongsToShow = 3;
  bool autoSelectSong = true;

  std::vector<Ref<PlayNextSongScreenSongElement>> songElements;  // from left to right
  Ref<PlayNextSongScreenSongElement> selected, elementToSelectOnEnable;
  Callback<config::BeatmapTemplate*> onPlayBeatmap;
  Callback<> onReturnToMenu;
  bool playHomeDecisionMade = false;

 public:
  using Self = PlayNextSongScreen;
  using Authored =
      Fields<UIAnimationScreen, &Self::playNextSongScreenSongElementPrefab, &Self::playButtons, &Self::menuButtons,
             &Self::playNextSongScreenReasonToReturnHomeElement, &Self::activeSongInfoElement, &Self::activeSongGrade,
             &Self::state, &Self::transitionInChainStep, &Self::songMultiChainStep, &Self::hardgatedPopupTitleLocId,
             &Self::hardgatedPopupDescriptionLocId, &Self::hardgatedPopupOKButtonLocId, &Self::maxNumSongsToShow,
             &Self::autoSelectSong>;
};

}  // namespace lumaro
