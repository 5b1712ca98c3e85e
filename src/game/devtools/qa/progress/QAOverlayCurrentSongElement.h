#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"

namespace lumaro {

class SongInfoElement;
namespace logic {
class LeaderboardNaming;
struct HighScoreChangedEvent;
}  // namespace logic

// Shows the song on the home screen. It can set the song's best score to a number, to a grade or to the maximum.
class QAOverlayCurrentSongElement final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;
  void Refresh() override;

 private:
  template <class T> T* FromHome() const;  // returns a service of the menus, or null during a song
  vantor::model::BeatmapTO* ActiveBeatmapTO() const;
  Ptr<config::BeatmapTemplate> ActiveBeatmap() const;
  std::optional<int> DisplayMaximum() const;
  int GetActiveBeatmapMaxScore() const { return DisplayMaximum().value_or(0); }
  void HandleSongSet(const PlaySongScreenSetSongEvent& event) { Refresh(); }
  void HandleSetScorePressed();
  void HandleSetMedalPressed(const config::Grade& grade);
  void SetScore(int score);

  Inject<Signal<logic::HighScoreChangedEvent>> highScoreChanged;
  Inject<logic::GradingSystem> gradingSystem;
  Inject<logic::LeaderboardNaming> leaderboardNaming;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserTransactions> userTransactions;

  Ref<SceneObject> songInfoTemplate;
  std::vector<std::string> grades;  // labels of the grades; each has a button

  Ref<SongInfoElement> songInfo;
  Ref<InputField> scoreInputField;
  Weak<Signal<PlaySongScreenSetSongEvent>> songSet;  // the signal that this panel listens to

 public:
  using Self = QAOverlayCurrentSongElement;
  using Authored = Fields<QAOverlayElement, &Self::songInfoTemplate, &Self::grades>;
};

}  // namespace lumaro
