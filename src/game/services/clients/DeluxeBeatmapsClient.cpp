#include "game/services/clients/DeluxeBeatmapsClient.h"

#include "logic/campaign/DeluxeBeatmaps.h"

namespace lumaro {

SwayLangTranslator& DeluxeBeatmapsClient::GetUnlockText() const {
  SwayLangTranslator& text = SwayLang::GetTranslator("song-collection-deluxe-unlocks-info");
  // A text may show the grade as a picture, or call it by its name.
  if (const config::Grade* grade = deluxeBeatmaps->GradeToAddSongToBox())
    text.Bind("sprite", Concat("<sprite=", grade->richTextSpriteIndex, ">")).Bind("grade", grade->nameLoc());
  return text;
}

}  // namespace lumaro
