#pragma once
#include "data/Ptr.h"
#include "game/rhythmgame/SongClasses.h"

namespace kestrun::config {
struct BeatmapVariant;
struct InteractionPoint;
}  // namespace kestrun::config
namespace kestrun::vantor::model {
struct BeatmapTO;
}
namespace lumaro::logic {
class UserBeatmaps;
}

namespace lumaro {

// For developers and tests: a beatmap whose notes are written one call at a time, in place of those of an existing one.
//   creator->Begin(*beatmap).AddTap(2, 8).AddHold(1, 10, 12).Finalize();
// Lanes count from 1, beats from 0; notes may come in any order. The loaded configuration is changed.
class TemporaryBeatmapCreator final : public Object {
 public:
  struct Point {
    int lane = 1;
    float beat = 0;
  };

  TemporaryBeatmapCreator* Begin();  // in place of the player's first song; none when there is none
  TemporaryBeatmapCreator* Begin(vantor::model::BeatmapTO* beatmapToReplace);
  TemporaryBeatmapCreator& Begin(config::BeatmapTemplate& beatmap);

  TemporaryBeatmapCreator& AddTap(int lane, float beat) { return AddFlick(lane, beat, FlickDirection{}); }
  TemporaryBeatmapCreator& AddFlick(int lane, float beat, FlickDirection direction);
  TemporaryBeatmapCreator& AddHold(int lane, float startBeat, float endBeat) {
    return AddHoldFlick(lane, startBeat, endBeat, FlickDirection{});
  }
  TemporaryBeatmapCreator& AddHoldFlick(int lane, float startBeat, float endBeat, FlickDirection direction);
  TemporaryBeatmapCreator& AddSwitchHold(const std::vector<Point>& points) {
    return AddSwitchHoldSwipe(points, FlickDirection{});
  }
  TemporaryBeatmapCreator& AddSwitchHoldSwipe(const std::vector<Point>& points, FlickDirection direction);
  Ptr<config::BeatmapTemplate> Finalize();

 private:
  template <class T> Ptr<T> Make() const;
  Ptr<config::InteractionPoint> MakePoint(Point point) const;
  TemporaryBeatmapCreator& Add(Ptr<config::InteractionData> note, int lane);

  Inject<logic::UserBeatmaps> userBeatmaps{optional};
  Ptr<config::BeatmapTemplate> beatmap;
};

}  // namespace lumaro
