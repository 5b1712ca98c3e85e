#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

struct GameControllerStateChangedEvent;
struct ScoreRecordedEvent;

// How often each judgement was given in the song that is played.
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
