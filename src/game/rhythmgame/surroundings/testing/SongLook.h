#pragma once
#include "art/SongArt.h"
#include "engine/render/Camera.h"
#include "game/rhythmgame/track/TrackSplineData.h"

namespace lumaro {

class SongBox;

// Shows a single moment of a song without any game logic. Artists use it to check the graphics, and benchmarks use it
// to measure drawing.
class SongLook {
 public:
  SongLook(const Ref<Camera>& camera, DiContainer& services, const LightBox& cover);

  void ShowStreak(int streak);  // 1 to 4; lights the box around the song
  void AddTrack();
  // progress is 0 at the far end and 0.85 at the perfect line. Lanes are 0 to 2, from the left.
  SceneObject* AddNote(std::string_view mesh, int lane, float progress);
  // The note changes its lane in the middle. Its length is in lane widths.
  SceneObject* AddRibbon(int fromLane, int toLane, float progress, float length);
  // Sizes are in lane widths.
  SceneObject* AddSprite(std::string_view sprite, float lane, float progress, Vec2 size, int queue, Color tint = {},
                         float height = 0);
  void AddHit(int lane);
  void AddEqualiser(int streak);

  const Ref<TrackSplineData> track = New<TrackSplineData>();

 private:
  SceneObject* Add(std::string name, const Ref<Mesh>& mesh, const Ref<Material>& material, int queue);
  float LaneWidth() const { return track->FullTrackWidth() / 3; }
  void PublishBend();

  Ref<Camera> camera;
  LightBox cover;
  Ref<SongBox> box;
  Ref<SceneObject> bottomGlow;
};

}  // namespace lumaro
