#pragma once
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"

namespace lumaro {

class LevelBars;
class SwayText;

// How hard a song is: rising bars and a word. Hidden for a difficulty that the designers keep quiet about.
class SongDifficultyElement final : public UIElement {
 public:
  void Setup(const config::BeatmapVariant* variant);
  void Setup(const config::SongDifficulty* difficultyTag, bool forceShow);

 private:
  Ref<SceneObject> visuals;
  Ref<LevelBars> bars;
  Ref<SwayText> label;

 public:
  using Authored =
      Fields<Component, &SongDifficultyElement::visuals, &SongDifficultyElement::bars, &SongDifficultyElement::label>;
};

}  // namespace lumaro
