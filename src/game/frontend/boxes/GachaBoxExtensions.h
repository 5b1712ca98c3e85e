#pragma once
#include "engine/render/Gradient.h"
#include "game/text/SwayLang.h"
#include "logic/RuleRecords.h"
#include "model/assets.fwd.h"
#include "model/config.fwd.h"
#include "model/imagestreaming.fwd.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

// How a box is shown and named. What it lacks it takes from the genre of its songs, then from their difficulty.
struct GachaBoxExtensions {
  using Box = config::GachaBoxTemplate;
  using BoxTO = logic::model::GachaBoxTO;

  static assets::EngineAsset* GetGachaBoxBakedImage(const Box& box);    // its flat picture; a warning without one
  static assets::EngineAsset* GetGachaBoxBakedImage(const BoxTO& box);  // an error without one: the player holds it
  // Without a song tag or a difficulty, those of the box's picker count.
  static std::optional<Gradient> GetGachaBoxBackedImageBackgroundGradient(
      const Box* box, config::SongTag* songTag = nullptr, config::SongDifficulty* boxDifficulty = nullptr);
  static std::optional<Gradient> GetGachaBoxBackedImageBackgroundGradient(const BoxTO& box);
  static config::BoxOpeningVisual* GetOpeningVisual(const Box* box);

  static std::string GetBoxName(const Box& box);
  static std::string GetGachaBoxContentInfo(const BoxTO& box);  // "2 Folk songs"

  static config::SongTag* GetSongTag(const Box& box);
  static config::SongGenreTemplate* GetSongGenreTag(const Box& box);
  static std::vector<config::BeatmapTemplate*> GetCuratedBeatmaps(const Box* box);  // each once

  // The sign on a box that opens is one or the other.
  static assets::EngineAsset* GetDecalEngineAsset(const config::BoxOpeningVisual* visual);
  static imagestreaming::StreamableImage* GetDecalStreamableImage(const config::BoxOpeningVisual* visual);
};

}  // namespace lumaro
