#include "game/text/BoxNames.h"

#include "game/text/SwayLang.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/boxes.h"
#include "model/config/songs.h"

namespace lumaro {

std::string GetBoxName(const config::GachaBoxTemplate& box) {
  SwayLangTranslator& name = SwayLang::GetTranslator(box.nameLoc());
  config::SongTag* tag = box.BeatmapPicker ? box.BeatmapPicker->SongTag() : nullptr;
  if (const config::SongGenreTemplate* genre = logic::GetGenreTemplate(tag))
    name.Bind("genre", genre->displayStringLoc());
  return name.ToString();
}

}  // namespace lumaro
