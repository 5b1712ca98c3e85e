#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

struct GameControllerStateChangedEvent;
struct ScoreRecordedEvent;

// Shows how often the player got each score type in the current song.
class QAOverlayGameScoringElement final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;

 private:
  std::string TitleOf(ScoreType type) const;
  void OnGameControllerChangedEvent(const GameControllerStateChangedEvent& event);
  void OnScoreRecordedEvent(const ScoreRecordedEvent& event);

  OrderedMap<ScoreType, Ref<Label>> amounts;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
