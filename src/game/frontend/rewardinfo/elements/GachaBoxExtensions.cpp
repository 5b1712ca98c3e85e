#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"

#include "game/config/values/Gradients.h"
#include "game/text/BoxNames.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "model/config/interface.h"
#include "model/config/songs.h"
#include "model/sharedlang.h"

namespace lumaro {

namespace {

constexpr const char* kChannel = "CampaignGachaBoxes";
constexpr int kLookIsMissing = 1005;

config::SongDifficultyGameTemplate* DifficultyOf(const config::GachaBoxTemplate& box) {
  return box.BeatmapPicker ? logic::GetGameDifficultyTemplate(box.BeatmapPicker->Difficulty()) : nullptr;
}

assets::EngineAsset* FindPicture(const config::GachaBoxTemplate& box) {
  if (box.boxVisualBakedImage()) return box.boxVisualBakedImage();
  const config::SongGenreTemplate* genre = GachaBoxExtensions::GetSongGenreTag(box);
  if (genre && genre->boxVisualBakedImage()) return genre->boxVisualBakedImage();
  return DifficultyOf(box) ? DifficultyOf(box)->boxVisualBakedImage() : nullptr;
}

// The genre sets the colour. The difficulty's name replaces the genre's name, if it has one.
void BindKindOfSongs(SwayLangTranslator& text, const config::GachaBoxTemplate& box) {
  const config::SongGenreTemplate* genre = GachaBoxExtensions::GetSongGenreTag(box);
  const config::SongDifficultyGameTemplate* difficulty = DifficultyOf(box);
  text.Bind("color", genre ? genre->colour : difficulty ? difficulty->iconColour : std::string("ffffff"));

  const Translation* name = genre ? genre->displayStringLoc() : nullptr;
  if (difficulty && difficulty->nameLoc() && Lang::HasTran(difficulty->nameLoc()->id)) name = difficulty->nameLoc();
  // German joins the words: "Pop-Song".
  const std::string space = Lang::Tran("gacha-box-content-info-space", " ");
  text.Bind("name", name ? Lang::Tran(name) : "").Bind("optionalSpace", name ? space : "");
}

}  // namespace

assets::EngineAsset* GachaBoxExtensions::GetGachaBoxBakedImage(const Box& box) {
  assets::EngineAsset* picture = FindPicture(box);
  if (!picture && !DifficultyOf(box))
    Logger::WarnCh(kChannel, "Box doesn't have baked image specified - ", box.idLabel);
  return picture;
}

assets::EngineAsset* GachaBoxExtensions::GetGachaBoxBakedImage(const BoxTO& box) {
  if (!box.box()) return nullptr;
  assets::EngineAsset* picture = FindPicture(*box.box());
  if (!picture)
    Logger::ErrorCh(kChannel, kLookIsMissing, "Box doesn't have baked image specified - ", box.box()->idLabel);
  return picture;
}

std::optional<Gradient> GachaBoxExtensions::GetGachaBoxBackedImageBackgroundGradient(
    const Box* box, config::SongTag* songTag, config::SongDifficulty* boxDifficulty) {
  if (!box) return {};
  if (box->boxVisualBackgroundGradient) return ToGradient(*box->boxVisualBackgroundGradient);
  const auto* genre = songTag ? logic::GetGenreTemplate(songTag) : GetSongGenreTag(*box);
  if (genre && genre->boxVisualBackgroundGradient) return ToGradient(*genre->boxVisualBackgroundGradient);
  const auto* level = boxDifficulty ? logic::GetGameDifficultyTemplate(boxDifficulty) : DifficultyOf(*box);
  if (level && level->boxVisualBackgroundGradient) return ToGradient(*level->boxVisualBackgroundGradient);
  Logger::ErrorCh(kChannel, kLookIsMissing, "Box doesn't have BackgroundGradient specified - ", box->idLabel);
  return {};
}

std::optional<Gradient> GachaBoxExtensions::GetGachaBoxBackedImageBackgroundGradient(const BoxTO& box) {
  if (!box.box()) return {};
  std::optional<Gradient> gradient = GetGachaBoxBackedImageBackgroundGradient(box.box());
  if (!gradient)
    Logger::ErrorCh(kChannel, kLookIsMissing, "BoxTO doesn't have BackgroundGradient specified - ", box.box()->idLabel);
  return gradient;
}

config::BoxOpeningVisual* GachaBoxExtensions::GetOpeningVisual(const Box* box) {
  return box && box->boxOpeningVisualRef() ? box->boxOpeningVisualRef()->OpeningVisual.get() : nullptr;
}

std::string GachaBoxExtensions::GetBoxName(const Box& box) { return lumaro::GetBoxName(box); }

std::string GachaBoxExtensions::GetGachaBoxContentInfo(const BoxTO& box) {
  if (!box.box()) return {};
  const Box& kind = *box.box();
  if (logic::BoxTests::TestIsWishlistBox(&kind))
    return SwayLang::GetTranslator("gacha-box-content-info-wish-list")
        .Bind("pullCount", kind.BeatmapPicker->PullCount)
        .ToString();

  const int songs = box.beatmapSelection ? static_cast<int>(box.beatmapSelection->beatmaps().size()) : 0;
  const char* id =
      songs > 1 && box.beatmapSelection->beatmapsAreOptions ? "gacha-box-content-info-options"
      : songs > 0                                           ? "gacha-box-content-info-num-songs"
      : kind.DropCards                                      ? "gacha-box-content-info-cards"
                                                            : "gacha-box-content-info";
  const bool isDeluxe =
      songs > 0 && logic::GetBeatmapType(box.beatmapSelection->beatmaps()[0]) == config::BeatmapVariantType::Promode;
  const char* one = isDeluxe ? "box-deluxe-chart" : "gacha-box-content-info-cards-songLoc";
  const char* several = isDeluxe ? "box-deluxe-charts" : "gacha-box-content-info-cards-songsLoc";
  const std::string word = songs == 0 ? "" : Lang::Tran(songs == 1 ? one : several);
  SwayLangTranslator& text = SwayLang::GetTranslator(id).Bind("numSongs", songs).Bind("song", word);
  BindKindOfSongs(text, kind);
  return text.Bind("fallbackDescription", "").Bind("optionalSpace2", "").ToString();
}

config::SongTag* GachaBoxExtensions::GetSongTag(const Box& box) {
  return box.BeatmapPicker ? box.BeatmapPicker->SongTag() : nullptr;
}
config::SongGenreTemplate* GachaBoxExtensions::GetSongGenreTag(const Box& box) {
  return logic::GetGenreTemplate(GetSongTag(box));
}

std::vector<config::BeatmapTemplate*> GachaBoxExtensions::GetCuratedBeatmaps(const Box* box) {
  std::vector<config::BeatmapTemplate*> curated;
  if (!box || !box->BeatmapPicker) return curated;
  for (const config::BeatmapPickerSelectionGroupTemplate& group : box->BeatmapPicker->SelectionGroups)
    for (config::BeatmapTemplate* song : group.CuratedSongs())
      if (!std::ranges::count(curated, song)) curated.push_back(song);
  return curated;
}

assets::EngineAsset* GachaBoxExtensions::GetDecalEngineAsset(const config::BoxOpeningVisual* visual) {
  auto* decal = visual ? As<config::EngineAssetImageAsset>(visual->Decal.get()) : nullptr;
  return decal ? decal->TextureAsset() : nullptr;
}

imagestreaming::StreamableImage* GachaBoxExtensions::GetDecalStreamableImage(const config::BoxOpeningVisual* visual) {
  auto* decal = visual ? As<config::StreamableImageImageAsset>(visual->Decal.get()) : nullptr;
  return decal ? decal->StreamableImage.get() : nullptr;
}

}  // namespace lumaro
