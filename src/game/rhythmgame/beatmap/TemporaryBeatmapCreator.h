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

// Replaces the notes of a beatmap, for developers and tests:
//   creator->Begin(*beatmap).AddTap(2, 8).AddHold(1, 10, 12).Finalize();
// Lanes start at 1 and beats at 0. The notes can be added in any order. This changes the loaded configuration.
class TemporaryBeatmapCreator final : public Object {
 public:
  struct Point {
    int lane = 1;
    float beat = 0;
  };

  TemporaryBeatmapCreator* Begin();  // replaces the player's first song; returns null if there is none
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
