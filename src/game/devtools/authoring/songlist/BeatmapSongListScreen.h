#pragma once
#include "engine/render/Gradient.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/devtools/authoring/songlist/BeatmapSongListScreenSongElement.h"
#include "game/startup/scenes/AuthoringSteps.h"
#include "game/ui/screens/UIAnimationScreen.h"
#include "logic/Systems.h"
#include "model/sharedlang.h"
#include "model/songconfig.h"

namespace engine {
class InputField;
}

namespace lumaro {

class BeatmapSongListSearch;
class ContextScreens;
class DeveloperSettings;
class FindBeatmapFromTrackName;
class GradientCore;
class MusicPlayer;
class IReaperConnection;
class ReaperConnectionStateChangedSignal;
class ReaperService;
struct ReaperConnectionState;
struct RestartEvent;

enum class BeatmapSongListType { Beatmap, MarketingAutoRun, MarketingGacha };

// Lists the beatmaps that authors are writing, or those that are complete. A tap plays a beatmap. The player's profile
// does not change.
// This screen replaces the home screen when the game was started for authors. With the type MarketingAutoRun a tap
// selects songs for a marketing film.
class BeatmapSongListScreen final : public UIAnimationScreen {
 public:
  void Setup(BeatmapSongListType type);
  void Enter(Callback<> onTransitionComplete = {}) override;
  BackKey OnBackKey() override { return BackKey::OffersToQuit; }

 protected:
  void OnDeinitialise() override;

 private:
  void ListenToButtons();
  void PopulateSongs(const std::vector<config::BeatmapVariant*>& variants);
  void SearchTextEntered(std::string text);
  void SongFilterPressed();
  void AspectRatioPressed();
  void RecordPressed();
  void Restart();
  void LangPressed();
  void LangClosed(UIDialog* dialog);
  void SetMarketingLabels();
  void ShowDeviceSwitches();
  void OnSongMenuItemSelected(BeatmapSongListScreenSongElement* element);
  void OnSongMenuItemPreviewSelected(BeatmapSongListScreenSongElement* element);
  void BeatmapSongPress(config::BeatmapTemplate& beatmap);
  void MarketingAutoRunSongPressed(config::BeatmapTemplate& beatmap);
  void UpdateForNewSong(const config::SongTemplate& song);
  Task<> BlendBackground(Gradient target, float duration);
  std::string GetLocalIPAddress() const;
  void ShowWorkstation(ReaperConnectionState state);

  Inject<BeatmapSongListSearch> search;
  Inject<DeveloperSettings> developerSettings;
  Inject<FindBeatmapFromTrackName> findBeatmapFromTrackName;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<MusicPlayer> musicPlayer;
  // These are null when the game was started without a link to a workstation.
  Inject<IReaperConnection> reaperConnection{optional};
  Inject<ReaperConnectionStateChangedSignal> connectionStateChanged{optional};
  Inject<ReaperService> reaperService{optional};
  Inject<Signal<GotoRhythmGame_Event>> gotoRhythmGame;
  Inject<Signal<RestartEvent>> restart;
  Inject<songconfig::SongConfig> songConfig;

  Ref<BeatmapSongListScreenSongListElement> songList;
  Ref<GradientCore> backgroundGradient;
  Ref<InputField> searchInput;
  Ref<SceneObject> songElementPrefab, beatmappingTitle, marketingTitle;
  Ref<UIButton> songFilterButton, restartButton, aspectRatioButton, recordButton, marketingStart, langButton;
  Ref<SwayText> songFilterText, aspectRatioText, recordText, ipAddress, marketingSongCount, langSelected;

  BeatmapSongListType beatmapSongListType{};
  bool allTracks = true;  // true: beatmaps that authors are writing; false: complete ones
  bool listens = false;
  std::vector<Ptr<config::BeatmapTemplate>> marketingTemplates;
  std::vector<Ptr<sharedlang::LanguageConfig>> langConfigs;
  TaskHandle bgCoroutine;

 public:
  using Self = BeatmapSongListScreen;
  using Authored = Fields<
      UIAnimationScreen, &Self::songList, &Self::backgroundGradient, &Self::searchInput, &Self::songElementPrefab,
      &Self::beatmappingTitle, &Self::marketingTitle, &Self::songFilterButton, &Self::restartButton,
      &Self::aspectRatioButton, &Self::recordButton, &Self::marketingStart, &Self::langButton, &Self::songFilterText,
      &Self::aspectRatioText, &Self::recordText, &Self::ipAddress, &Self::marketingSongCount, &Self::langSelected>;
};

// Opens the song list in the menus.
class BeatmapSongList final : public Object, public IBeatmapSongList {
 public:
  Task<> Show() override;

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<ContextScreens> contextScreens;
  Inject<ScreenManager> screenManager;
  bool isDefined = false;
};

}  // namespace lumaro
