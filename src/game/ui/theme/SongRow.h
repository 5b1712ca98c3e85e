#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class Face;
class GradeRings;
class LevelBars;
class Surface;
class Words;

// A song in a list: its box, title and artist, how hard it is, and one thing at the right: its grade, that it is new,
// or what opens it.
class SongRow final : public Component {
 public:
  enum class State { Normal, Selected, Locked };
  void SetState(State state);
  void SetLevel(int level);                 // 1 to 3
  void SetGrade(int grade);                 // 0: none yet
  void SetNew(bool isNew);                  // said in place of the grade
  void SetLockText(std::string_view text);  // a price or a place
  const Ref<RawImage>& Art() const { return art; }

  void OnAuthored() override { Apply(); }
  void OnCreated() override { Apply(); }

 private:
  void Apply();
  State state = State::Normal;
  int level = 1, grade = 0;
  bool isNew = false;
  bool showsLock = true;  // off where something else stands at the right
  std::string lockText;
  Ref<Surface> surface;
  Ref<RawImage> art;
  Ref<LevelBars> bars;
  Ref<GradeRings> rings;
  Ref<Face> news, lock;
  Ref<Words> detail;

 public:
  using Authored =
      Fields<Component, &SongRow::state, &SongRow::level, &SongRow::grade, &SongRow::lockText, &SongRow::showsLock,
             &SongRow::surface, &SongRow::art, &SongRow::bars, &SongRow::rings, &SongRow::news, &SongRow::lock,
             &SongRow::detail>;
};

}  // namespace lumaro
