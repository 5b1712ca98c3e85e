#pragma once
#include "game/frontend/songcollection/SongCollectionEvents.h"
#include "game/frontend/songcollection/SongCollectionFilterModel.h"
#include "game/ui/UIAnimationScreen.h"

namespace lumaro {

class AppMusicSelector;
class CurrencyTotalizerElement;
class PlaySongScreenController;
class SongCollection_SongListFiller;
class SongListSongElement;
class UIButton;
struct FtueTriggerEvent;

// All songs of the game over the home screen: the player's own, to be chosen, and the others, to be heard.
class SongCollectionScreen final : public UIAnimationScreen {
 public:
  bool IsShowingCollection() const { return State() == ScreenState::Active || State() == ScreenState::TransitioningIn; }
  std::string AnalayticsTrackingName() const override { return "SongCollection"; }
  void Close(Callback<> onComplete = {}) override;
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  void OnWish(const ShowSongCollectionEvent& event);
  void OnSongSelected(SongListSongElement* row, int);
  void OnFiltersChanged();
  void MakeFilters();
  void ShowFilters();
  void Tell(bool isVisible);

  Inject<config::GameConfig> gameConfiguration;
  Inject<AppMusicSelector> appMusicSelector;
  Inject<PlaySongScreenController> playSong;
  Inject<SongCollectionFilterController> filterController;
  Inject<SongCollectionFilterModel> filterModel;
  Inject<Signal<SongCollectionFilterChangedSignal>> filterChanged;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::VexorLegacyClient> client;

  Ref<SongCollection_SongListFiller> songs;
  Ref<CurrencyTotalizerElement> coins;
  Ref<Transform> filterRow;
  Ref<UIButton> options;
  std::vector<std::pair<SongCollectionFilterModel::Filter*, Ref<Toggle>>> filters;
  bool showingFilters = false;
  bool isListening = false;  // another song than the chosen one plays

 public:
  using Authored = Fields<UIAnimationScreen, &SongCollectionScreen::songs, &SongCollectionScreen::coins, &SongCollectionScreen::filterRow, &SongCollectionScreen::options>;
};

}  // namespace lumaro
