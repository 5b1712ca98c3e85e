#pragma once
#include "art/SongArt.h"
#include "engine/render/Camera.h"
#include "game/rhythmgame/track/TrackSplineData.h"

namespace lumaro {

class SongBox;

// A moment of a song, put together from its art without any rules: what artists judge, and what drawing is measured
// with.
class SongLook {
 public:
  SongLook(const Ref<Camera>& camera, DiContainer& services, const LightBox& cover);

  void ShowStreak(int streak);  // 1 to 4: the box around the song
  void AddTrack();
  // Progress: 0 at the far end, 0.85 on the perfect line. Lanes count from the left, 0 to 2.
  SceneObject* AddNote(std::string_view mesh, int lane, float progress);
  // changes lanes half way; length in lanes
  SceneObject* AddRibbon(int fromLane, int toLane, float progress, float length);
  // lengths in lanes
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
