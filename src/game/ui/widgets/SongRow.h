#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class Face;
class GradeLight;
class LevelBars;
class Surface;
class Words;

// A song in a list. It shows the cover, title, artist and difficulty. On the right, it shows the grade, the text "new",
// or what unlocks the song.
class SongRow final : public Component {
 public:
  enum class State { Normal, Selected, Locked };
  void SetState(State state);
  void SetLevel(int level);                 // 1 to 3
  void SetGrade(int grade);                 // 0: not played yet
  void SetNew(bool isNew);                  // shown instead of the grade
  void SetLockText(std::string_view text);  // a price, or where the song can be unlocked
  const Ref<RawImage>& Art() const { return art; }

  void OnAuthored() override { Apply(); }
  void OnCreated() override { Apply(); }

 private:
  void Apply();
  State state = State::Normal;
  int level = 1, grade = 0;
  bool isNew = false;
  bool showsLock = true;  // false if the screen shows something else on the right
  std::string lockText;
  Ref<Surface> surface;
  Ref<RawImage> art;
  Ref<LevelBars> bars;
  Ref<GradeLight> gradeLight;
  Ref<Face> news, lock;
  Ref<Words> detail;

 public:
  using Authored =
      Fields<Component, &SongRow::state, &SongRow::level, &SongRow::grade, &SongRow::lockText, &SongRow::showsLock,
             &SongRow::surface, &SongRow::art, &SongRow::bars, &SongRow::gradeLight, &SongRow::news, &SongRow::lock,
             &SongRow::detail>;
};

}  // namespace lumaro
