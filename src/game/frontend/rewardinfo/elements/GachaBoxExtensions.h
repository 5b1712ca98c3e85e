#pragma once
#include "engine/render/Gradient.h"
#include "game/text/SwayLang.h"
#include "logic/RuleRecords.h"
#include "model/assets.fwd.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/boxes.fwd.h"
#include "model/config/songs.fwd.h"
#include "model/imagestreaming.fwd.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

// Returns pictures, colours and names of boxes. What a box itself does not define comes from the genre of its songs, or
// else from their difficulty.
struct GachaBoxExtensions {
  using Box = config::GachaBoxTemplate;
  using BoxTO = vantor::model::GachaBoxTO;

  static assets::EngineAsset* GetGachaBoxBakedImage(const Box& box);  // logs a warning if there is none
  // Logs an error if there is none, because the player owns the box.
  static assets::EngineAsset* GetGachaBoxBakedImage(const BoxTO& box);
  // If `songTag` or `boxDifficulty` is null, those of the box's BeatmapPicker are used.
  static std::optional<Gradient> GetGachaBoxBackedImageBackgroundGradient(
      const Box* box, config::SongTag* songTag = nullptr, config::SongDifficulty* boxDifficulty = nullptr);
  static std::optional<Gradient> GetGachaBoxBackedImageBackgroundGradient(const BoxTO& box);
  static config::BoxOpeningVisual* GetOpeningVisual(const Box* box);

  static std::string GetBoxName(const Box& box);
  static std::string GetGachaBoxContentInfo(const BoxTO& box);  // "2 Folk songs"

  static config::SongTag* GetSongTag(const Box& box);
  static config::SongGenreTemplate* GetSongGenreTag(const Box& box);
  static std::vector<config::BeatmapTemplate*> GetCuratedBeatmaps(const Box* box);  // every song once

  // A box has its decal in one of two forms, so one of these two returns null.
  static assets::EngineAsset* GetDecalEngineAsset(const config::BoxOpeningVisual* visual);
  static imagestreaming::StreamableImage* GetDecalStreamableImage(const config::BoxOpeningVisual* visual);
};

}  // namespace lumaro
